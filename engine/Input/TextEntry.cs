namespace Zarvo.Engine;

/// <summary>Typed text without a widget. One at a time has the keyboard.</summary>
public sealed class TextEntry
{
    public event Action<string>? Changed;

    public string Content { get; set; } = "";
    public int Limit { get; set; }
    public bool DigitsOnly { get; set; }
    public bool IsOpen => throw new NotImplementedException();
    /// <summary>Closed with Escape.</summary>
    public bool WasCanceled => throw new NotImplementedException();

    public void Open() => throw new NotImplementedException();
    public void Close() => throw new NotImplementedException();
}
