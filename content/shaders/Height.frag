// For shadow maps (the depth alone counts) and for the soft shadow below: white on the floor, black from 0.7 upward.
in vec3 place;
out vec4 result;

void main() { result = vec4(vec3(clamp(1.0 - place.y / 0.7, 0.0, 1.0)), 1); }
