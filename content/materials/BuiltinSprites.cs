using kx.frontend.gui.dynamic;
using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>The plain pictures of widgets that are built in code: 32 × 32 with a border of 10.</summary>
static class BuiltinSprites
{
    [Template(Builtin.BUILTIN_PATH_BACKGROUND, 6)]
    [Template(Builtin.BUILTIN_PATH_UISPRITE, 10)]
    [Template(Builtin.BUILTIN_PATH_KNOB, 16)]
    public static Material Make(int corner) => new(Shader.Flat)
    {
        Texture = Shapes.Draw(Shapes.Box(0, 0, 32, 32, corner, Palette.Edge) + Shapes.Box(1, 1, 30, 29, corner - 1, Colour.White), 32, 32).Texture,
    };
}
