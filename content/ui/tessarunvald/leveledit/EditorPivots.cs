using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>The pins that mark the ends of a bumper, a conveyor or a way while it is reshaped.</summary>
static class EditorPivots
{
    [Template("model/tessarunvald/bumper_pivot")]
    public static Node Bumper() => Pin(Palette.Stop);

    [Template("model/tessarunvald/conveyor_pivot")]
    public static Node Conveyor() => Pin(Palette.Attention);

    [Template("model/tessarunvald/way_pivot")]
    public static Node Way() => Pin(Palette.Gem);

    static Node Pin(Colour colour) => new Node().With(new MeshDrawer
    {
        Mesh = new Shaper().Disc(0.3f, 0, 0.06f, Colour.White).Rod(Vec3.Zero, Vec3.Up, 0.05f, Colour.White).At(0, 1, 0).Ball(0.25f, colour).Build(),
        Material = new(Shader.Lit),
    });
}
