namespace rna.map;

public sealed partial class Set
{
    public OrderedDictionary<uint, Block>? block_selected;

    /// <summary>Raised whenever a block is selected or deselected, even when that changes nothing.</summary>
    public event Action<Block>? SelectedBlockEvent;

    public bool SetSelectBlock(bool selected, Block? block)
    {
        if (block?.Valid() != true || block_selected == null) return false;
        if (selected && block_selected.TryAdd(block.id, block)) block.state |= Block.States.Selected;
        if (!selected && block_selected.Remove(block.id)) block.state &= ~Block.States.Selected;
        SelectedBlockEvent?.Invoke(block);
        return true;
    }

    /// <summary>Toggles the selection of a block.</summary>
    public bool CalcSelectBlock(Block? block) => block != null && SetSelectBlock(!block.state.HasFlag(Block.States.Selected), block);

    /// <summary>Inverts the selection.</summary>
    public bool AllSelectedBlocks()
    {
        foreach (var block in GetValidBlocks()) CalcSelectBlock(block);
        return true;
    }

    public bool SelectedBlocks(IReadOnlyDictionary<uint, Block>? blocks) => SelectedBlocks(blocks?.Values);

    /// <summary>Adds the blocks to the selection.</summary>
    public bool SelectedBlocks(IEnumerable<Block?>? blocks)
    {
        if (blocks == null || block_selected == null) return false;
        foreach (var block in blocks) SetSelectBlock(true, block);
        return true;
    }

    /// <summary>Raises the event for every block, and then once more for each that was selected.</summary>
    public bool ClearSelectedBlocks()
    {
        if (block_selected == null) return false;
        foreach (var block in GetValidBlocks().Concat(block_selected.Values.Where(block => block.Valid())))
        {
            block.state &= ~Block.States.Selected;
            SelectedBlockEvent?.Invoke(block);
        }
        block_selected.Clear();
        return true;
    }

    /// <summary>Whether any block is selected.</summary>
    public bool IsBlockSelected(out bool selected)
    {
        selected = block_selected?.Count > 0;
        return block_selected != null;
    }

    public int GetSelectedBlockCound() => GetValidBlocks().Count(block => block.state.HasFlag(Block.States.Selected));
}
