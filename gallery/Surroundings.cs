using Zarvo.Engine;

namespace Zarvo.Gallery;

/// <summary>Sea and sky around a course, as long as it is looked at alone.</summary>
static class Surroundings
{
    public static void Place()
    {
        var sea = new Node("sea") { Layer = gpu.Layers.game, Position = new(48, 0.02f, 48), Scale = new(900, 1, 900) };
        World.Add(sea).Add(new MeshDrawer { Mesh = Toys.Floor(), Material = Assets.LoadNow<Material>("Material/tessarunvald/fix/waterhazard") });
    }
}
