using Zarvo.Engine;

namespace kx.frontend.gui.scroll;

/// <summary>A cell of the recycling list <see cref="Base"/>.</summary>
public class CellBase : Behaviour
{
    /// <summary>Fills the cell for this row.</summary>
    public virtual void UpdateCell(int count) { }
    public virtual void Term() { }
}
