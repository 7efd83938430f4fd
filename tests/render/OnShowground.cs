using com.tessarunvald;
using Zarvo.Content;
using Zarvo.Engine;
using Zarvo.Gallery;

namespace Zarvo.Tests.render;

/// <summary>Tests of renderers on a small course, in a program without a window.</summary>
public abstract class OnShowground : IDisposable
{
    protected const int Height = 4;

    readonly App app = App.WithoutWindow(GameContent.Add);

    protected OnShowground() => gpu.Layers.Init();

    protected Showground Stage { get; private set; } = null!;

    public void Dispose() => app.Dispose();

    /// <summary>Turf around the tile (24, 24), whose middle is the point (48, 2, 48).</summary>
    protected static Ground Lawn(Ground ground) => ground.Flat(20, 20, 28, 28, Height);

    protected void Open(Action<Ground>? build = null, Action<Showground>? prepare = null, int motif = 1)
    {
        Stage = Showground.Open(build ?? (ground => Lawn(ground)), motif, prepare);
        Until(() => Stage.IsReady);
    }

    protected T Get<T>(COMs key) where T : COM => Stage.Get<T>(key);

    protected void Step(int steps = 1) => app.Step(steps);

    /// <summary>Steps until the condition holds. Returns the number of steps.</summary>
    protected int Until(Func<bool> reached)
    {
        var steps = 0;
        for (; !reached(); steps++)
        {
            Assert.True(steps < 300, "It never happened.");
            app.Step();
        }
        return steps;
    }

    protected static bool IsComplaint(string line) => !line.StartsWith("Info");

    protected static bool IsDrawn(Node node) => node.ActiveInTree && node.All<MeshDrawer>(activeOnly: true).Exists(drawer => drawer.Enabled);

    /// <summary>All copies of a template in the world, whether or not they are active.</summary>
    protected static List<Node> Copies(string name) =>
        [.. World.Roots.SelectMany(root => root.All<Node>()).Where(node => node.Name == name + "(Clone)")];
}
