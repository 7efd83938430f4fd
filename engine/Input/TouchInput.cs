namespace Zarvo.Engine;

/// <summary>Phase 2: touches, keys and typed text of this step, from the window, a script or a test.</summary>
sealed class TouchInput
{
    public void Step() { }

    /// <summary>From code: counts in the next step.</summary>
    public void Put(int finger, TouchPhase phase, Vec2 position) => throw new NotImplementedException();

    /// <summary>A finger on the middle of a widget, by name or path: down in one step, up in the next.</summary>
    public void Tap(string widget) => throw new NotImplementedException();
}
