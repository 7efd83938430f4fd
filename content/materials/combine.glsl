// Puts a finished picture somewhere else: what is seen through it is black.

void main() { Pixel = vec4(texture(_MainTex, uv).rgb, 1.0); }
