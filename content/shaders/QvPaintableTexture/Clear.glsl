// A plain copy, in a colour.
uniform sampler2D _Texture;
uniform vec4 _Color;

vec4 Paint() { return texture(_Texture, uv) * _Color; }
