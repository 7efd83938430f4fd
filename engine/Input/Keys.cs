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
    public static bool Down(KeyCode key) => throw new NotImplementedException();
    /// <summary>True in one step.</summary>
    public static bool Pressed(KeyCode key) => throw new NotImplementedException();
    /// <summary>True in one step. Escape is the back key.</summary>
    public static bool Released(KeyCode key) => throw new NotImplementedException();
}
