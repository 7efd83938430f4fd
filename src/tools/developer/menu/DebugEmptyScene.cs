using Zarvo.Engine;

namespace scene;

/// <summary>A scene with nothing in it, in which the pages of the developer menu stand.</summary>
public class DebugEmpty : kx.gameplay.scene.Scene
{
    public static readonly Colour kBackground = "#CDEBFA";

    /// <summary>Drops the assets that nobody holds, and collects garbage.</summary>
    public void OptimizeMemory()
    {
        Assets.Collect();
        GC.Collect();
    }

    protected override bool BeforeLoad()
    {
        camera?.Background = kBackground;
        return true;
    }
}
