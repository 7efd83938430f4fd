using Zarvo.Engine;
using Effect = com.tessarunvald.renderer.effect.Capture;

namespace com.tessarunvald.game;

/// <summary>Records the screen from the start of a game, and keeps a screenshot and the last frames of its end for sharing.</summary>
public class Capture : COM
{
    /// <summary>Seconds of game time for which the recording runs on after the end.</summary>
    const double kAfterTime = 1.5;

    double? _timeToStopTime;
    Texture? _screenshot;
    RenderTarget[]? _frames;

    Effect? effect => IsInitialized() && coms.TryGet(COMs.RenderFramework, out renderer.Framework? framework) && framework.IsSupportCapture() &&
        framework.GetEffect(out Effect? found) ? found : null;

    public void NotifyStartGame() => effect?.StartCapture();
    public void NotifyCompletedShare() => effect?.StartCapture();
    public void NotifyCancelShare() => effect?.StartCapture();
    public void NotifyCupIn() => RequestCapture();
    public void NotifyGameOver() => RequestCapture();
    public void NotifyRetire() => RequestCapture();

    public void RequestCapture()
    {
        _timeToStopTime = kAfterTime;
        effect?.TakeScreenshot(out _screenshot);
    }

    public void NotifyPlayShare()
    {
        StopCapture();
        effect?.TakeScreenshot(out _screenshot);
    }

    /// <summary>False on a device that cannot record.</summary>
    public bool GetCapture(out bool support, out Texture? screenshot, out RenderTarget[]? frames)
    {
        support = effect != null;
        (screenshot, frames) = support ? (_screenshot, _frames) : (null, null);
        return support;
    }

    /// <summary>The game's result has taken the pictures, and releases them.</summary>
    public void NotifyTakenByResult() => effect?.HandOver();

    public override void NotifyLowMemoryWarning()
    {
        _screenshot = null;
        _frames = null;
    }

    public override bool InitialState()
    {
        StopCapture();
        return true;
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.RealtimeUpdate, CapturePhase);

    protected override void Shutdown()
    {
        _screenshot = null;
        _frames = null;
    }

    bool CapturePhase(double time_step, out bool completed)
    {
        _timeToStopTime -= time_step;
        if (_timeToStopTime <= 0) StopCapture();
        return completed = true;
    }

    void StopCapture()
    {
        _timeToStopTime = null;
        effect?.StopCapture();
        effect?.CreateFrames(out _frames);
    }
}
