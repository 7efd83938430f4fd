namespace Zarvo.Engine;

public enum TouchPhase { Began, Moved, Stationary, Ended, Canceled }

/// <param name="Id">The finger's number: the lowest that was free when it landed.</param>
/// <param name="Delta">How far it has moved since the last step.</param>
/// <param name="SinceChange">Seconds since its last change.</param>
/// <param name="FromWheel">Whether it is one of the two fingers that the mouse wheel makes.</param>
/// <param name="IsEmulated">Whether the mouse makes it up for a gesture with two fingers. Then the pointer may be elsewhere.</param>
public readonly record struct Touch(
    int Id, TouchPhase Phase, Vec2 Position, Vec2 Delta, float SinceChange, int TapCount, bool FromWheel, bool IsEmulated);

/// <summary>The fingers that touch the screen, in order of landing. The mouse makes one; its right button, its wheel and Ctrl make two.</summary>
public static class Touches
{
    /// <summary>By how much a notch of the mouse wheel moves its two fingers apart, as a share of the distance at which they land.</summary>
    public const float WheelNotch = 0.12f;

    public static IReadOnlyList<Touch> All => App.Current.Touches.All;

    /// <summary>Whether the mouse touches the screen. Its pointer hides nothing, as a finger does.</summary>
    public static bool HasMouse => App.Current.Touches.Fingers.Exists(static finger => finger.IsOfMouse);
}
