void main()
{
    Pixel = MainTexture(uv) * colour;
}
