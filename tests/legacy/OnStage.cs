using Zarvo.Content;
using Zarvo.Engine;
using Zarvo.Gallery;

namespace Zarvo.Tests.legacy;

/// <summary>Tests with a running app and an owner for the older objects. An error in the log fails the test, unless the test has taken it.</summary>
public abstract class OnStage : IDisposable
{
    protected readonly App app;
    protected readonly LegacyStage stage;
    readonly LogLines log = new();

    protected OnStage()
    {
        app = App.WithoutWindow(GameContent.Add);
        gpu.Layers.Init();
        stage = LegacyStage.Open();
    }

    public void Dispose()
    {
        app.Dispose();
        log.Dispose();
        Assert.Empty(TakeErrors());
        GC.SuppressFinalize(this);
    }

    protected string[] TakeErrors() => [.. log.Take().Where(line => !line.StartsWith("Info"))];

    protected void Until(Func<bool> condition)
    {
        for (var step = 0; step < 300 && !condition(); step++) app.Step();
        Assert.True(condition());
    }

    protected void WaitUntilReady() => Until(() => stage.IsReady);

    protected void Tap(params string[] widgets)
    {
        foreach (var widget in widgets) app.Tap(widget);
    }

    /// <summary>Puts a finger on the middle of a widget, or lifts it there.</summary>
    protected void Touch(TouchPhase phase, string widget) => Touch(phase, Pointer.MiddleOf(widget)!.Value);

    protected void Touch(TouchPhase phase, Vec2 point, int finger = 0)
    {
        app.Touch(finger, phase, point);
        app.Step();
    }

    /// <summary>Drags from the middle of a widget, along these offsets.</summary>
    protected void Drag(string widget, params Vec2[] offsets)
    {
        var middle = Pointer.MiddleOf(widget)!.Value;
        foreach (var (i, offset) in offsets.Index()) Touch(i == 0 ? TouchPhase.Began : TouchPhase.Moved, middle + offset);
        Touch(TouchPhase.Ended, middle + offsets[^1]);
    }

    protected static T Named<T>(string name) where T : class =>
        World.Roots.Select(root => root.TryFindAny<T>(name, out var found) ? found : null).First(found => found != null)!;

    /// <summary>The values of a function after each of the next steps.</summary>
    protected List<T> Watch<T>(int steps, Func<T> value)
    {
        List<T> seen = [];
        while (seen.Count < steps)
        {
            app.Step();
            seen.Add(value());
        }
        return seen;
    }

    protected static Vec2 TextureOffset(Node model) => model.All<MeshDrawer>()[0].Material!.Textures[0].Offset;
}
