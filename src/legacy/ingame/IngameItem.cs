namespace com.ingame;

/// <summary>
/// The items that the users took into a game. It marks them as used, and announces those of one request one after the other, each
/// when the one before has been played.
/// </summary>
public class Item : Component
{
    const int kUnused = -1;

    state.ingame.GamePlay? state_gameplay_;
    item.Factory? item_factory_;
    List<List<item.Item>>? item_;
    // By the place of an id among the taken ones. An id that yields no item has a place here but none in the list of items.
    int[][] used_turn_ = [];
    Queue<UserItem>? queue_;

    /// <summary>The user's index and the item's id. Whoever plays it calls <see cref="NotifyFinishedUseItem"/> afterwards.</summary>
    public event Action<int, int>? UseItemEvent;
    public event Action? FinishedUseAllItemEvent;

    public readonly record struct UserItem(int user_index, item.Item item);

    public bool Initialize(state.ingame.GamePlay? state_gameplay, item.Factory? item_factory)
    {
        if (state_gameplay == null || item_factory == null || IsCompletedInitialization()) return false;
        state_gameplay_ = state_gameplay;
        return InitializeItem(item_factory);
    }

    [MemberNotNullWhen(true, nameof(item_), nameof(queue_))]
    public bool IsCompletedInitialization() => item_factory_ != null && item_ != null && queue_ != null;

    public virtual bool GetCapacityUser(out int capacity_user)
    {
        capacity_user = state_gameplay_?.user_capacity ?? 0;
        return state_gameplay_ != null;
    }

    public virtual bool GetUserTakenItemIds([NotNullWhen(true)] out int[]?[]? item_ids) => (item_ids = state_gameplay_?.user_taken_item_id) != null;

    public bool GetUserItems(int user_index, [NotNullWhen(true)] out List<item.Item>? items)
    {
        items = null;
        if (!IsCompletedInitialization()) return false;
        if ((uint)user_index >= item_.Count) return Error("out of range");
        items = item_[user_index];
        return true;
    }

    public bool GetUserItem(int user_index, int item_index, [NotNullWhen(true)] out item.Item? item) =>
        (item = GetUserItems(user_index, out var items) ? items.ElementAtOrDefault(item_index) : null) != null;

    /// <summary>Turns count from 1, so a use in turn 0 does not count.</summary>
    public bool IsUsed(int user_index, int item_index) => used_turn_.ElementAtOrDefault(user_index)?.ElementAtOrDefault(item_index) > 0;

    /// <summary>False for a used item, and when another of its kind was used in this turn.</summary>
    public bool CanUse(int user_index, int item_index, int turn) =>
        (uint)user_index < used_turn_.Length && !IsUsed(user_index, item_index) && GetUserItem(user_index, item_index, out var wanted) &&
        !item_![user_index].Where((other, i) => i != item_index && other.GetId() == wanted.GetId() && used_turn_[user_index][i] == turn).Any();

    /// <summary>Marks the items and announces the first. At a bad index it stops; those before it stay marked and queued.</summary>
    public bool UseItem(int user_index, IEnumerable<int>? item_indices, int turn)
    {
        if (!IsCompletedInitialization() || item_indices == null) return false;
        foreach (var item_index in item_indices)
        {
            if (!GetUserItem(user_index, item_index, out var item)) return false;
            if (SetUsed(user_index, item_index, turn)) queue_.Enqueue(new(user_index, item));
        }
        return NotifyFinishedUseItem() || Error("failed to use item");
    }

    /// <summary>Announces the next item, or that there is none.</summary>
    public bool NotifyFinishedUseItem()
    {
        if (!IsCompletedInitialization()) return false;
        if (queue_.TryDequeue(out var next)) UseItemEvent?.Invoke(next.user_index, next.item.GetId());
        else FinishedUseAllItemEvent?.Invoke();
        return true;
    }

    protected bool InitializeItem(item.Factory item_factory)
    {
        if (!GetCapacityUser(out var count) || !GetUserTakenItemIds(out var taken) || taken.Length < count) return Error("failed to init");
        item_factory_ = item_factory;
        queue_ = [];
        item_ = [];
        used_turn_ = new int[count][];
        for (var user = 0; user < count; user++)
        {
            var ids = taken[user] ?? [];
            used_turn_[user] = [.. ids.Select(_ => kUnused)];
            item_.Add([.. ids.Select(id => item_factory.CreateItem(id, out var made) ? made : null).OfType<item.Item>()]);
        }
        return true;
    }

    protected override void Term()
    {
        queue_ = null;
        state_gameplay_ = null;
        item_factory_ = null;
        item_ = null;
    }

    bool SetUsed(int user_index, int item_index, int turn)
    {
        if (IsUsed(user_index, item_index)) return Error("this item already used");
        used_turn_[user_index][item_index] = turn;
        return true;
    }
}
