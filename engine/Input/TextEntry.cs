using System.Text;

namespace Zarvo.Engine;

/// <summary>Text that is being typed, without a widget of its own. Only one entry at a time has the keyboard.</summary>
public sealed class TextEntry
{
    static TextEntry? open;

    /// <summary>Raised after each change by the user.</summary>
    public event Action<string>? Changed;
    /// <summary>Raised when Enter has ended the typing.</summary>
    public event Action? Entered;
    /// <summary>Raised when typing ends: by Enter, Escape or code.</summary>
    internal event Action? Closed;

    public string Content { get; set; } = "";
    public int Limit { get; set; }
    public bool DigitsOnly { get; set; }
    /// <summary>Whether Escape does not only end the typing, but also what it does when nothing is typed.</summary>
    public bool SharesEscape { get; init; }
    public bool IsOpen => open == this;
    /// <summary>Whether typing ended with Escape.</summary>
    public bool WasCanceled { get; private set; }

    internal static TextEntry? Current => open;

    public void Open()
    {
        if (IsOpen) return;
        open?.Close();
        open = this;
        WasCanceled = false;
        if (Window.Current is { } window) window.TakesText = true;
    }

    public void Close()
    {
        if (!IsOpen) return;
        open = null;
        if (Window.Current is { } window) window.TakesText = false;
        Guard.Raise(Closed);
    }

    /// <summary>Called at the end of the program.</summary>
    internal static void Forget() => open = null;

    internal void Type(string text)
    {
        var content = new StringBuilder(Content);
        foreach (var letter in text.EnumerateRunes())
        {
            if (Rune.IsControl(letter) || DigitsOnly && letter.Value is < '0' or > '9') continue;
            if (Limit > 0 && content.Length + letter.Utf16SequenceLength > Limit) break;
            content.Append(letter.ToString());
        }
        Change(content.ToString());
    }

    internal void Press(KeyCode key, bool control)
    {
        switch (key)
        {
            case KeyCode.Backspace when Content.Length > 0:
                Rune.DecodeLastFromUtf16(Content, out _, out var length);
                Change(Content[..^length]);
                break;
            case KeyCode.V when control:
                Type(Platform.Clipboard);
                break;
            case KeyCode.Enter:
                Close();
                Guard.Raise(Entered);
                break;
            case KeyCode.Escape:
                WasCanceled = true;
                Close();
                break;
        }
    }

    void Change(string content)
    {
        if (content == Content) return;
        Content = content;
        Guard.Raise(Changed, content);
    }
}
