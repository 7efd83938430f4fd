// One flat colour, wherever something stands in front.

void main() { Pixel = _Color; }
