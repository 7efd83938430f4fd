using Zarvo.Engine;
using static com.cache.File.CacheType;
using static dna.Thumbnail;

namespace com.ability;

/// <summary>Requests the thumbnails of abilities.</summary>
public sealed class ThumbnailRender : thumbnail.Requester
{
    /// <param name="finishedTaking">Gets success and the picture, which stays the factory's.</param>
    public bool RequestCreatingThumbnail(uint abilityId, Action<bool, Texture?>? finishedTaking) => Request<ThumbnailScene>(
        kWidthForAbility, kHeightForAbility, kThumbnailAbility, scene => scene.InitializeAbility(abilityId), finishedTaking);
}
