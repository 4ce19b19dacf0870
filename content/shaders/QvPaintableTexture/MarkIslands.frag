// Marks what belongs to a shape.
out vec4 result;
uniform vec4 _Color;

void main() { result = _Color; }
