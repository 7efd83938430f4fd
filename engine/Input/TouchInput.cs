namespace Zarvo.Engine;

/// <summary>Phase 2: touches, keys and typed text of this step, from the window, a script or a test.</summary>
sealed class TouchInput
{
    public void Step() { }
}
