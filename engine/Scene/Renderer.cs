namespace Zarvo.Engine;

/// <summary>Phase 10: every camera draws its list, then the overlay canvases.</summary>
sealed class Renderer
{
    public void Draw() { }
}
