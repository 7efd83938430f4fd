/*
 * Maps a reward's type and number to one of three thumbnail requesters and turns their single
 * callback into a success and a failure callback. CreateOrGetTexture picks the kind, the other
 * Create methods name the requester and its call, and Request joins both. BeforeLoad creates the
 * requesters and gives them the factory, Process keeps them running, and Term ends them. A request
 * that comes before its requester is ready ends in on_failed instead of waiting.
 */
using com.reward;
using kx.gameplay.com;
using Zarvo.Engine;
using GiftType = apinetwork.APIGiftListGet.GiftType;

namespace com.outgame.popup.mission;

/// <summary>Gives the picture of any reward. Every request ends in exactly one of its two callbacks.</summary>
public sealed class GiftThumbnailStore : Component
{
    readonly Set<COM> _com_set = new();

    public enum COM { ItemThumbnailRender, CharaThumbnailRender, CommonRewardThumbnailRender, Max }

    /// <param name="gift_id">The item or the character; lives, coins and gems have none.</param>
    public void CreateOrGetTexture(int gift_type, int gift_id, Action<Texture>? on_success, Action? on_failed)
    {
        switch ((GiftType)gift_type)
        {
            case GiftType.kLife: CreateCommonRewardTexture(CommonRewardType.Life, on_success, on_failed); break;
            case GiftType.kCoin: CreateCommonRewardTexture(CommonRewardType.Coin, on_success, on_failed); break;
            case GiftType.kGem: CreateCommonRewardTexture(CommonRewardType.Gem, on_success, on_failed); break;
            case GiftType.kItem: CreateItemTexture(gift_id, on_success, on_failed); break;
            case GiftType.kAvatar: CreateCharaTexture(gift_id, on_success, on_failed); break;
            // A type without a picture still calls on_failed, so a caller that waits for an answer
            // gets one.
            default:
                Log.Error($"{(GiftType)gift_type}は、未実装です。");
                on_failed?.Invoke();
                break;
        }
    }

    public void CreateItemTexture(int item_id, Action<Texture>? on_completed, Action? on_failed) => Request<item.ThumbnailRender>(
        COM.ItemThumbnailRender, (render, finished) => render.RequestCreatingThumbnail((uint)item_id, finished), on_completed, on_failed);

    public void CreateCharaTexture(int chara_id, Action<Texture>? on_completed, Action? on_failed) => Request<character.ThumbnailRender>(
        COM.CharaThumbnailRender, (render, finished) => render.RequestCreatingThumbnail(chara_id, finished), on_completed, on_failed);

    public void CreateCommonRewardTexture(CommonRewardType reward_type, Action<Texture>? on_completed, Action? on_failed) =>
        Request<CommonRewardThumbnailRender>(
            COM.CommonRewardThumbnailRender, (render, finished) => render.RequestCreatingThumbnail(reward_type, finished), on_completed, on_failed);

    protected override bool BeforeLoad()
    {
        // Without the factory nothing is created and the load step fails, since the requesters
        // wait in their start until they have one.
        if (!kernel.COM.TryGetCOM<thumbnail.Factory>(rna.GlobalCOM.Type.ThumbnailFactory, out var factory)) return false;
        _com_set.Init((int)COM.Max);
        _com_set.Add<item.ThumbnailRender>(COM.ItemThumbnailRender, true)?.SetThumbnailFactory(factory);
        _com_set.Add<character.ThumbnailRender>(COM.CharaThumbnailRender, true)?.SetThumbnailFactory(factory);
        _com_set.Add<CommonRewardThumbnailRender>(COM.CommonRewardThumbnailRender, true)?.SetThumbnailFactory(factory);
        return true;
    }

    protected override void Process() => _com_set.Process();
    protected override void Term() => _com_set.Term();

    void Request<T>(COM key, Func<T, Action<bool, Texture?>, bool> request, Action<Texture>? on_completed, Action? on_failed)
    {
        // A missing requester or a refused request is answered here at once; the requester does
        // not call Finish after answering false, so on_failed runs once.
        if (_com_set.coms.GetValueOrDefault(key) is not T render || !request(render, Finish)) on_failed?.Invoke();

        void Finish(bool is_success, Texture? texture)
        {
            // Success with a null texture goes to on_failed, because on_completed promises a
            // texture.
            if (is_success && texture != null) on_completed?.Invoke(texture);
            else on_failed?.Invoke();
        }
    }
}
