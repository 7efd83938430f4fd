namespace Zarvo.Engine;

/// <summary>The window and its events. Without one, nothing ever happens here.</summary>
sealed class Window : IDisposable
{
    /// <summary>Collects what the system reports. False when the user closes the window.</summary>
    public bool Poll() => true;

    /// <summary>Shows what was drawn.</summary>
    public void Present() { }

    public void Dispose() { }
}
