/*
 * Looks up the model path of an item by its id; the base's loading waits until SetItemId has
 * supplied one.
 */
using database.table;

namespace com.tessarunvald.renderer;

/// <summary>The model of one item.</summary>
public sealed class Item() : reward.renderer.RewardModel("Material/item/item_vc", gpu.Layers.game)
{
    public bool SetItemId(int item_id)
    {
        id = item_id;
        return true;
    }

    protected override string? GetModelPath() => AssetPath.FromFilename(MItemData.GetMItemData().GetDNAInfo(new(id))?.resourcePath);
}
