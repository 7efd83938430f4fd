namespace Zarvo.Engine;

public enum TouchPhase { Began, Moved, Stationary, Ended, Canceled }

/// <param name="Id">The lowest free number.</param>
/// <param name="Delta">Movement since the last step.</param>
/// <param name="SinceChange">Seconds since its last change.</param>
/// <param name="FromWheel">One of the two fingers that the mouse wheel makes.</param>
public readonly record struct Touch(
    int Id, TouchPhase Phase, Vec2 Position, Vec2 Delta, float SinceChange, int TapCount, bool FromWheel);

/// <summary>Fingers, in order of landing. The mouse is one; its right button, wheel and Ctrl make two.</summary>
public static class Touches
{
    public static IReadOnlyList<Touch> All => App.Current.Touches.All;
}
