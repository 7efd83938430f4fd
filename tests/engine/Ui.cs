using Zarvo.Engine;

namespace Zarvo.Tests.engine;

/// <summary>Builds small screens to test widgets.</summary>
static class Ui
{
    /// <summary>The middle of the screen, where a <see cref="Box"/> is placed unless another point is given.</summary>
    public static readonly Vec2 Middle = new(320, 568);

    public static RectNode Screenful(params Node[] children) => World.Add(new RectNode("screen").With(new Canvas()).WithChildren(children));

    public static RectNode Box(string name, float x = 0, float y = 0, float width = 100, float height = 100) =>
        new RectNode(name, width, height) { Anchored = new(x, y) }.With(new Image());
}
