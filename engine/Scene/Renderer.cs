namespace Zarvo.Engine;

/// <summary>Phase 10: every camera draws its list, then the overlay canvases.</summary>
sealed class Renderer
{
    public Renderer() => Current = this;

    /// <summary>That of the running program.</summary>
    public static Renderer Current { get; private set; } = new();

    public void Draw() { }
}
