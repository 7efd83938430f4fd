using Zarvo.Engine;
using static com.cache.File.CacheType;
using static dna.Thumbnail;

namespace com.character;

/// <summary>Requests the thumbnails of characters.</summary>
public sealed class ThumbnailRender : thumbnail.Requester
{
    /// <param name="finishedTaking">Gets success and the picture, which stays the factory's.</param>
    public bool RequestCreatingThumbnail(int characterId, Action<bool, Texture?>? finishedTaking) => Request<ThumbnailScene>(
        kWidthForCharacter, kHeightForCharacter, kThumbnailCharacter, scene => scene.InitializeCharacter(characterId), finishedTaking);
}
