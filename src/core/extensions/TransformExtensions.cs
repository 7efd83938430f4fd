using Zarvo.Engine;

namespace kx.engineextensions;

public static class TransformExtensions
{
    public static void SetPositionX(this Node tr, float x) => tr.Position = tr.Position with { X = x };
    public static void SetPositionY(this Node tr, float y) => tr.Position = tr.Position with { Y = y };
    public static void SetPositionZ(this Node tr, float z) => tr.Position = tr.Position with { Z = z };

    public static void SetEulerAngleX(this Node tr, float x) => tr.Angles = tr.Angles with { X = x };
    public static void SetEulerAngleY(this Node tr, float y) => tr.Angles = tr.Angles with { Y = y };
    public static void SetEulerAngleZ(this Node tr, float z) => tr.Angles = tr.Angles with { Z = z };

    /// <summary>
    /// The first node of this name below, depth first. <paramref name="isActive"/> only counts for the first level: deeper down
    /// a node and all on the way to it must be active in any case.
    /// </summary>
    public static Node? SearchRecursively(this Node? checkTF, string searchName, bool isActive)
    {
        if (!checkTF.Exists()) return null;
        if (checkTF.Find(searchName) is { } found && (!isActive || found.Active)) return found;
        foreach (var child in checkTF.Children)
            if ((!isActive || child.Active) && child.SearchRecursively(searchName, true) is { } deeper) return deeper;
        return null;
    }

    public static void DestroyChildren(this Node? tr)
    {
        if (!tr.Exists()) return;
        foreach (var child in tr.Children) child.Destroy();
    }

    public static bool SafeSetParent(this Node? child, Node? parent, bool worldPositionStays)
    {
        if (!child.Exists() || !parent.Exists()) return false;
        child.SetParent(parent, worldPositionStays);
        return true;
    }

    public static void Initialize(this Node t)
    {
        t.Position = Vec3.Zero;
        t.Angles = Vec3.Zero;
        t.Scale = Vec3.One;
    }
}
