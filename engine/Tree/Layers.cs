namespace Zarvo.Engine;

/// <summary>Names for the layers 0 to 31 of nodes.</summary>
public static class Layers
{
    public const int All = -1;

    static string[] names = ["Default"];

    /// <summary>The names in order; the first is layer 0. An empty name leaves a number free.</summary>
    public static void Define(params ReadOnlySpan<string> names)
    {
        if (names.Length > 32) throw new ArgumentException("There are only 32 layers.");
        Layers.names = names.ToArray();
    }

    /// <summary>−1 for an unknown name.</summary>
    public static int Find(string name) => name == "" ? -1 : Array.IndexOf(names, name);

    /// <summary>Empty for a number without a name.</summary>
    public static string NameOf(int layer) => layer >= 0 && layer < names.Length ? names[layer] : "";

    /// <summary>The bits of these layers, for cameras and lights. An unknown name sets bit 31, as a shift by −1 does.</summary>
    public static int Mask(params ReadOnlySpan<string> names)
    {
        var mask = 0;
        foreach (var name in names) mask |= 1 << Find(name);
        return mask;
    }
}
