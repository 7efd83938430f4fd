/*
 * Lists the items brought by the play's users and requests their pictures through the base class.
 */
using Zarvo.Engine;
using static dna.Thumbnail;

namespace com.tessarunvald.renderer.thumbnail;

/// <summary>The thumbnails of the items that the users have brought.</summary>
public sealed class Item() : PlayThumbnails<int, item.ThumbnailRender>(kWidthForItem, kHeightForItem)
{
    /// <summary>
    /// With a user_count of 2, the lists [5, 0], null and [7] give 5 alone.
    /// </summary>
    protected override IEnumerable<int> CollectIds() =>
        (gameplay_parameter.user.taken_item_ids ?? []).Take(gameplay_parameter.user.user_count).SelectMany(ids => ids ?? []).Where(id => id != 0);

    protected override bool Request(item.ThumbnailRender renderer, int id, Action<bool, Texture?> finished) =>
        renderer.RequestCreatingThumbnail((uint)id, finished);
}
