// The distance from the light as grey: black at the light, white at the far end of its view.

void main() { Pixel = vec4(vec3(length(place - _CameraPosition) / 200.0), 1.0); }
