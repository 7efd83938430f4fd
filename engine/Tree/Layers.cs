namespace Zarvo.Engine;

/// <summary>The names of the layers 0 to 31, to which nodes belong.</summary>
public static class Layers
{
    public const int All = -1;

    static string[] names = ["Default"];

    /// <summary>Sets the names in order, from layer 0 on. An empty name leaves a number free.</summary>
    public static void Define(params ReadOnlySpan<string> names)
    {
        if (names.Length > 32) throw new ArgumentException("There are only 32 layers.");
        Layers.names = names.ToArray();
    }

    /// <summary>The number of a layer; −1 for an unknown name.</summary>
    public static int Find(string name) => name == "" ? -1 : Array.IndexOf(names, name);

    /// <summary>The name of a layer; empty when it has none.</summary>
    public static string NameOf(int layer) => layer >= 0 && layer < names.Length ? names[layer] : "";

    /// <summary>The bits of these layers, for the masks of cameras and lights. An unknown name sets bit 31, as a shift by −1 does.</summary>
    public static int Mask(params ReadOnlySpan<string> names)
    {
        var mask = 0;
        foreach (var name in names) mask |= 1 << Find(name);
        return mask;
    }
}
