using Zarvo.Engine;
using static dna.Thumbnail;

namespace com.character;

/// <summary>Requests the thumbnails of characters.</summary>
public sealed class ThumbnailRender : thumbnail.Requester
{
    /// <param name="finishedTaking">Gets success and the picture, which stays the factory's.</param>
    public bool RequestCreatingThumbnail(int characterId, Action<bool, Texture?>? finishedTaking) => Request<ThumbnailScene>(
        kWidthForCharacter, kHeightForCharacter, cache.File.CacheType.kThumbnailCharacter, scene => scene.InitializeCharacter(characterId), finishedTaking);
}
