// Green for what belongs to a shape, red as far as it is painted.
in vec2 uv;
out vec4 result;
uniform sampler2D _Texture;

void main() { result = vec4(texelFetch(_Texture, ivec2(uv * vec2(textureSize(_Texture, 0))), 0).r, 1, 0, 1); }
