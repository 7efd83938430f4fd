namespace Zarvo.Engine;

/// <summary>Phase 2, after the touches: turns fingers into events of widgets.</summary>
sealed class PointerInput
{
    public void Step() { }
}
