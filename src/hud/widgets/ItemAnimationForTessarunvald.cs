using com.item;
using rna.tessarunvald;

namespace com.ingame;

/// <summary>Takes the players and their items from the configuration of a game instead of from the session.</summary>
public sealed class ItemAnimationForTessarunvald : ItemAnimation
{
    GameplayParameter? gameplay_parameter_;

    public bool InitializeForTessarunvald(GameplayParameter? gameplay_parameter, Factory? item_factory)
    {
        gameplay_parameter_ = gameplay_parameter;
        return gameplay_parameter != null && item_factory != null && CreateAnimations(item_factory);
    }

    protected override int GetCapacityUser() => gameplay_parameter_?.user.user_count ?? 0;
    protected override int[]?[]? GetUserTakenItemIds() => gameplay_parameter_?.user.taken_item_ids;
}
