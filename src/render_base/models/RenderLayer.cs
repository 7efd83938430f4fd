using Zarvo.Engine;

namespace kx.lowlevelrender;

public static class Layer
{
    /// <summary>The node and all below it.</summary>
    public static void SetLayer(Node? gameobject, int layer) => gameobject?.SetLayer(layer, all: true);
}
