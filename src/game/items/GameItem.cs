using Record = rna.tessarunvald.game.Item;

namespace com.tessarunvald.game;

/// <summary>Knows which items each user has brought and when they were used. Items chosen together are handed out one at a time.</summary>
public class Item : COM
{
    const int kUnused = -1;

    readonly Queue<UserItem> _queue = [];
    /// <summary>The items of each user, in the order of the ids that were brought. An id that is no item leaves its place empty.</summary>
    List<item.Item?>[] _items = [];
    Record _rna_item = new() { usedTurns = [] };

    readonly record struct UserItem(int user_index, item.Item item, int turn);

    /// <summary>The next item is to be used: the index of its user, its id and the turn.</summary>
    public event Action<int, int, int>? UseItemEvent;
    public event Action? FinishedUseAllItemEvent;

    public bool GetUserItems(int user_index, [NotNullWhen(true)] out List<item.Item?>? items) =>
        (items = _items.ElementAtOrDefault(user_index)) != null;

    public bool GetUserItem(int user_index, int item_index, [NotNullWhen(true)] out item.Item? item) =>
        (item = _items.ElementAtOrDefault(user_index)?.ElementAtOrDefault(item_index)) != null;

    public bool IsUsed(int user_index, int item_index) => _rna_item.usedTurns.ElementAtOrDefault(user_index)?.ElementAtOrDefault(item_index) > 0;

    /// <summary>Whether the item is still there, and no other of its kind has been used in this turn.</summary>
    public bool CanUse(int user_index, int item_index, int turn) =>
        GetUserItem(user_index, item_index, out var item) && !IsUsed(user_index, item_index) &&
        !_items[user_index].Where((other, i) => other?.GetId() == item.GetId() && _rna_item.usedTurns[user_index][i] == turn).Any();

    /// <summary>Marks the items as used and hands out the first. False when the user has not brought one of them; the others are used.</summary>
    public bool UseItem(int user_index, int item_count, int[]? item_indices, int turn)
    {
        if (!IsInitialized() || item_indices == null) return false;
        var all_brought = true;
        foreach (var index in item_indices.Take(item_count))
        {
            if (!GetUserItem(user_index, index, out var item)) all_brought = false;
            else if (IsUsed(user_index, index)) kx.Log.Error(dna.LogChannel.kCOM, "this item already used");
            else
            {
                _rna_item.usedTurns[user_index][index] = turn;
                _queue.Enqueue(new(user_index, item, turn));
            }
        }
        // Needed after a bad index too: the HUD stays locked until the end of the use is reported.
        UseStockedItem();
        return all_brought;
    }

    /// <summary>Hands out the next item, or reports that there is none.</summary>
    public bool NotifyFinishedUseItem()
    {
        if (IsInitialized()) UseStockedItem();
        return IsInitialized();
    }

    public bool CreateItemBinary(out byte[]? binary)
    {
        binary = null;
        return IsInitialized() && _rna_item.ToBinary(Record.kVersion, out binary);
    }

    /// <summary>Marks every item as unused.</summary>
    public override bool InitialState()
    {
        _queue.Clear();
        _rna_item.usedTurns = Array.ConvertAll(_items, items => items.Select(item => item != null ? kUnused : 0).ToArray());
        return true;
    }

    public override bool InitialLatestTurnState()
    {
        var read = new Record();
        if (!Record.FromBinary(gameplay_parameter.dna_rajoin?.latest_turn.item, ref read) ||
            !read.usedTurns.Select(row => row.Length).SequenceEqual(_items.Select(items => items.Count))) return false;
        _rna_item = read;
        return true;
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, InitializePhase);

    protected override void Shutdown()
    {
        UseItemEvent = null;
        FinishedUseAllItemEvent = null;
        _items = [];
    }

    bool InitializePhase(double time_step, out bool completed)
    {
        completed = coms.TryGet(COMs.GameItemFactory, out ItemFactory? factory) && factory.IsInitialized();
        if (!completed) return true;
        var user = gameplay_parameter.user;
        _items = new List<item.Item?>[user.user_count];
        for (var i = 0; i < _items.Length; i++)
            _items[i] = [.. (user.taken_item_ids?.ElementAtOrDefault(i) ?? []).Select(id => factory!.CreateItem(id, out var item) ? item : null)];
        return InitialState();
    }

    void UseStockedItem()
    {
        if (_queue.TryDequeue(out var next)) UseItemEvent?.Invoke(next.user_index, next.item.GetId(), next.turn);
        else FinishedUseAllItemEvent?.Invoke();
    }
}
