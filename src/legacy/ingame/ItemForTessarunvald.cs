using rna.tessarunvald;

namespace com.ingame;

/// <summary>The items of a game, read from its own configuration instead of the session's.</summary>
public sealed class ItemForTessarunvald : Item
{
    GameplayParameter? gameplay_parameter_;

    /// <summary>A second call begins anew.</summary>
    public bool InitializeForTessarunvald(GameplayParameter? gameplay_parameter, item.Factory? item_factory)
    {
        if (gameplay_parameter == null || item_factory == null) return false;
        gameplay_parameter_ = gameplay_parameter;
        return InitializeItem(item_factory);
    }

    public override bool GetCapacityUser(out int capacity_user)
    {
        capacity_user = gameplay_parameter_?.user.user_count ?? 0;
        return gameplay_parameter_ != null;
    }

    public override bool GetUserTakenItemIds([NotNullWhen(true)] out int[]?[]? item_ids) =>
        (item_ids = gameplay_parameter_?.user.taken_item_ids) != null;
}
