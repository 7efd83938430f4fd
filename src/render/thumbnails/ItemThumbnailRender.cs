using Zarvo.Engine;
using static com.cache.File.CacheType;
using static dna.Thumbnail;

namespace com.item;

/// <summary>Requests the thumbnails of items.</summary>
public sealed class ThumbnailRender : thumbnail.Requester
{
    /// <param name="finishedTaking">Gets success and the picture, which stays the factory's.</param>
    public bool RequestCreatingThumbnail(uint itemId, Action<bool, Texture?>? finishedTaking) => Request<ThumbnailRenderScene>(
        kWidthForItem, kHeightForItem, kThumbnailItem, scene => scene.InitializeItem((int)itemId), finishedTaking);
}
