namespace Zarvo.Engine;

public enum KeyCode
{
    Escape, Enter, Space, Backspace, Tab, Left, Right, Up, Down, Shift, Control, Alt,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
}

public static class Keys
{
    public static bool Down(KeyCode key) => App.Current.Touches.Keys.IsDown(key);
    /// <summary>True in the step in which the key goes down.</summary>
    public static bool Pressed(KeyCode key) => App.Current.Touches.Keys.IsPressed(key);
    /// <summary>True in the step in which the key comes up. Escape serves as the back key.</summary>
    public static bool Released(KeyCode key) => App.Current.Touches.Keys.IsReleased(key);
}

/// <summary>A key that is pressed and released between two steps is shown pressed in one and released in the next.</summary>
sealed class KeyState
{
    const int Count = (int)KeyCode.F12 + 1;

    readonly bool[] isDown = new bool[Count], isHeld = new bool[Count];
    /// <summary>The text that was being entered when a held key went down.</summary>
    readonly TextEntry?[] pressedIn = new TextEntry?[Count];
    readonly long[] changedIn = new long[Count];
    readonly List<(KeyCode Key, bool Down)> waiting = [];

    /// <summary>Whether the key is held by the latest event, which a step may not have shown yet.</summary>
    public bool IsHeld(KeyCode key) => isHeld[(int)key];
    public bool IsDown(KeyCode key) => isDown[(int)key];
    public bool IsPressed(KeyCode key) => isDown[(int)key] && changedIn[(int)key] == Time.Steps;
    public bool IsReleased(KeyCode key) => !isDown[(int)key] && changedIn[(int)key] == Time.Steps;

    /// <summary>Takes a key event. While text is being entered, pressed keys go to the text instead.</summary>
    public void Put(KeyCode key, bool down)
    {
        var entry = down ? TextEntry.Current : null;
        // The system presses a held key again and again. That is only meant for where it was pressed first.
        if (down && IsHeld(key) && pressedIn[(int)key] != entry) return;
        isHeld[(int)key] = down;
        pressedIn[(int)key] = entry;
        entry?.Press(key, IsHeld(KeyCode.Control));
        if (entry == null || key == KeyCode.Control || key == KeyCode.Escape && entry.SharesEscape) waiting.Add((key, down));
    }

    public void Step()
    {
        for (var i = 0; i < waiting.Count;)
        {
            var (key, down) = waiting[i];
            if (changedIn[(int)key] == Time.Steps)
            {
                i++;
                continue;
            }
            waiting.RemoveAt(i);
            if (isDown[(int)key] == down) continue;
            isDown[(int)key] = down;
            changedIn[(int)key] = Time.Steps;
        }
    }
}
