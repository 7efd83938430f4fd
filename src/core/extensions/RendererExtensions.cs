using Zarvo.Engine;

namespace kx.engineextensions;

/// <summary>Finds a node's renderers, and changes visibility, layer and materials of the node and all below it. A missing node is ignored.</summary>
public static class RendererExtensions
{
    public static bool GetRenderer(this Node? gameobject, [NotNullWhen(true)] out MeshDrawer? renderer)
    {
        renderer = null;
        return gameobject.Exists() && gameobject.TryGet(out renderer);
    }

    public static bool GetImage(this Node? gameobject, [NotNullWhen(true)] out Image? image)
    {
        image = null;
        return gameobject.Exists() && gameobject.TryGet(out image);
    }

    public static void SetVisible(this Node? gameobject, bool visible)
    {
        if (!gameobject.Exists()) return;
        if (gameobject.GetRenderer(out var renderer)) renderer.Enabled = visible;
        if (gameobject.GetImage(out var image)) image.Enabled = visible;
        foreach (var child in gameobject.Children) child.SetVisible(visible);
    }

    public static void SetLayer(Node? gameobject, int layer)
    {
        if (gameobject.Exists()) gameobject.SetLayer(layer, all: true);
    }

    public static void SetSharedMaterial(this Node? gameobject, Material sharedMaterial)
    {
        if (!gameobject.Exists()) return;
        foreach (var renderer in gameobject.All<MeshDrawer>()) renderer.Material = sharedMaterial;
    }

    /// <summary>Sets a value of the shader, on the first material of each renderer. Shared materials do not change.</summary>
    public static void SetUniformWithVector3(this Node? gameobject, string uniformName, Vec3 vector)
    {
        if (!gameobject.Exists()) return;
        foreach (var renderer in gameobject.All<MeshDrawer>()) renderer.OwnMaterial?.Set(uniformName, new Vec4(vector, 0));
    }
}
