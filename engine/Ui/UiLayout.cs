namespace Zarvo.Engine;

/// <summary>Phase 10, before drawing: places canvases, columns and what depends on them.</summary>
sealed class UiLayout
{
    public void Settle() { }
}
