// Green for what belongs to a shape, red as far as it is painted.
in vec2 uv;
out vec4 result;
uniform sampler2D _Texture;

void main() { result = vec4(texture(_Texture, uv).r, 1, 0, 1); }
