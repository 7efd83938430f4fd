using Zarvo.Engine;

namespace kx.lowlevelrender;

public static class Layer
{
    /// <summary>Moves the node and all below it to a layer.</summary>
    public static void SetLayer(Node? gameobject, int layer) => gameobject?.SetLayer(layer, all: true);
}
