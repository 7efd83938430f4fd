using Zarvo.Engine;
using static com.cache.File.CacheType;
using static dna.Thumbnail;

namespace com.reward;

/// <summary>Requests the thumbnails of coins, gems and lives.</summary>
public sealed class CommonRewardThumbnailRender : thumbnail.Requester
{
    /// <param name="finishedTaking">Gets success and the picture, which stays the factory's.</param>
    public bool RequestCreatingThumbnail(CommonRewardType type, Action<bool, Texture?>? finishedTaking) =>
        Request<CommonRewardThumbnailRenderScene>(
            kWidthForCommonReward, kHeightForCommonReward, kThumbnailCommonReward, scene => scene.InitializeReward(type), finishedTaking);
}
