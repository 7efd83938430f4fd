namespace Zarvo.Engine;

/// <summary>Names for the layers 0 to 31 of nodes.</summary>
public static class Layers
{
    public const int All = -1;

    /// <summary>The names in order; the first is layer 0.</summary>
    public static void Define(params ReadOnlySpan<string> names) => throw new NotImplementedException();

    /// <summary>−1 for an unknown name.</summary>
    public static int Find(string name) => throw new NotImplementedException();

    public static string NameOf(int layer) => throw new NotImplementedException();

    /// <summary>The bits of these layers, for cameras and lights.</summary>
    public static int Mask(params ReadOnlySpan<string> names) => throw new NotImplementedException();
}
