using Zarvo.Engine;

namespace com.tessarunvald.renderer
{
    /// <summary>Where the sequence of an item plays.</summary>
    public enum ItemCoordinates { Unknown, Follow, Equipment }
}

/// <summary>Stands on the root of an item's sequence. Without it the sequence follows the ball.</summary>
public sealed class COMTessarunvaldRendererItemCoordinate : Behaviour
{
    public com.tessarunvald.renderer.ItemCoordinates coordinate { get; set; }
}
