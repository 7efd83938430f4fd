using Zarvo.Engine;

namespace com.debug;

/// <summary>
/// Taps random points of the screen by itself. It clicks every widget under a point, covered ones too, and so buys and deletes
/// whatever it finds: it refuses to play against a server on another machine.
/// </summary>
public sealed class AutoHID : kx.gameplay.com.Component
{
    /// <summary>Seconds between two taps; less than one step.</summary>
    const float kTouchInterval = 0.03f;

    // A generator of its own, so that the random draws of the game stay as they are.
    Random random_ = new(0);

    public sealed class Parameter
    {
        public bool enabled;
        /// <summary>Seconds since the last tap.</summary>
        public float interval = 1;
    }

    /// <summary>Null until the component has started.</summary>
    public Parameter? parameter { get; private set; }

    /// <summary>The same seed gives the same points; at first it is 0.</summary>
    public void SetSeed(int seed) => random_ = new(seed);

    /// <summary>Clicks every widget under a point of the screen, the top one first.</summary>
    public static void PlayTouch(int x, int y)
    {
        if (!Pointer.Enabled) return;
        Vec2 point = new(x, y);
        foreach (var hit in Pointer.HitAll(point))
        {
            PointerEvent click = new(0, PointerButton.Left, point, point, Vec2.Zero, false, hit.Node, null);
            Pointer.Send<IPointerClick>(hit.Node, click, static (taker, e) => taker.OnPointerClick(e));
        }
    }

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, SetupParameterPhase) && AddPhase(PhaseCategories.RealtimeUpdate, SampleTouchPhase);

    static bool IsServerOnThisMachine() => Uri.TryCreate(apinetwork.Define.ServerAddress, UriKind.Absolute, out var server) && server.IsLoopback;

    bool SetupParameterPhase(float time_step, out bool completed)
    {
        parameter = new();
        return completed = true;
    }

    bool SampleTouchPhase(float time_step, out bool completed)
    {
        completed = false;
        if (!parameter!.enabled || !CalculateTouchInterval(time_step)) return true;
        if (IsServerOnThisMachine()) PlayTouch(random_.Next(Screen.Width), random_.Next(Screen.Height));
        else
        {
            parameter.enabled = false;
            kx.Log.Error(dna.LogChannel.kCOM, "Automatic touches are switched off: the server is not on this machine");
        }
        return true;
    }

    /// <summary>Counts the time; true when a tap is due.</summary>
    bool CalculateTouchInterval(float time_step)
    {
        var is_due = parameter!.interval >= kTouchInterval;
        parameter.interval = (is_due ? 0 : parameter.interval) + time_step;
        return is_due;
    }
}
