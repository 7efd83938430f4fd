/*
 * Turns one single-player result into a chain of cut-ins, where each step hands the next one on as
 * the callback for its end. A cleared stage starts with the result panel, a failed one with the
 * possible offer of the example play. A completed course then leads through its celebration, a new
 * course record and the rewards; any other cleared stage goes on to the rewards and the next
 * stage's announcement. Each cut-in joins the shared set when its turn comes, and Process advances
 * that set, so the chain moves while this component is processed.
 */
using apinetwork;
using apinetwork.enums;
using apinetwork.rules;
using com.gui;
using com.outgame.popup.mission;
using com.outgame.share;
using com.popup;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static state.Single;

namespace com.outgame.single.stageselect.cutin;

/// <summary>Plays the cut-ins that one single-player result has earned, one after the other.</summary>
public class ResultPlayer : Component
{
    /// <summary>
    /// Keys of the set, not the order of play. Max gives the set its size, so it has to stay last.
    /// </summary>
    public enum CutInKind { NewRecord, CourseClear, StageClear, StageFailed, NextStage, AreaReward, Max }

    readonly kx.gameplay.com.Set<CutInKind> _cutInSet = new();
    GiftThumbnailStore? _giftThumbnailStore;
    Camera? _camera;
    bool _iSplaying, _enableRecommendation;

    public void SetCamera(Camera? camera) => _camera = camera;
    public void SetGiftThumbnailStore(GiftThumbnailStore? store) => _giftThumbnailStore = store;
    public void SetEnableRecommendation(bool enableRecommendation) => _enableRecommendation = enableRecommendation;

    /// <summary>Only the first call counts. Keep processing it after the end: the last cut-in may still be playing.</summary>
    /// <param name="onFinished">Called once for every outcome; after a failure from within this call.</param>
    public void Play(ResultInfo? resultInfo, ShareManager? shareManager, bool isReviewPopupShow, Action onFinished)
    {
        if (_iSplaying) return;
        if (resultInfo is not { networkInfo: { } play, recordInfo: { } record } result)
        {
            // _iSplaying is still false here, so a later call with a complete result can still
            // play.
            UiLog.Error("Invalid result info.");
            onFinished();
            return;
        }
        _iSplaying = true;
        _cutInSet.Init((int)CutInKind.Max);
        var isStageClear = play.playResultType == (int)PlayResultType.eSuccess;
        if (isStageClear)
        {
            // Comes before the panel, so that the pictures can load while the player looks at it.
            DrawRewards(result);
            PlayStageClear(result, shareManager, isReviewPopupShow, AfterStageResult);
        }
        else
        {
            OfferModelPlay(play.soloStageId);
            AfterStageResult();
        }

        void AfterStageResult()
        {
            // The completed course is tested first: its chain ends in onFinished and announces no
            // next stage. A failed stage that completes no course finishes at once.
            if (result.courseClear) Add<CourseClear>(CutInKind.CourseClear).PlayAfterCompletedLoad(AfterCourseClear);
            else if (isStageClear) PlayAreaReward(result, AnnounceNextStage);
            else onFinished();
        }

        void AfterCourseClear()
        {
            if (record.updateCourseRecourd) Add<NewRecord>(CutInKind.NewRecord).PlayAfterCompletedLoad(() => PlayAreaReward(result, onFinished));
            else PlayAreaReward(result, onFinished);
        }

        void AnnounceNextStage()
        {
            // Clearing a stage again announces nothing. The cut-in gets no callback because
            // onFinished follows at once, while it still loads or plays; handing it over as well
            // would report the end twice.
            if (result.openStageInfo != null && !SoloRules.IsCleared(record.prevStageResult))
                Add<NextStage>(CutInKind.NextStage).PlayAfterCompletedLoad(null);
            onFinished();
        }
    }

    protected override void Process() => _cutInSet.Process();
    protected override void Term() => _cutInSet.Term();

    /// <summary>Counts failures, and at the configured one offers the example play: once in a player's life.</summary>
    static void OfferModelPlay(int soloStageId)
    {
        // Taken before the count goes up. With 3 configured, the first failure finds 3 left, the
        // second 2 and the third 1, which makes the offer; after that 0 are left and the count
        // stays at 3.
        var failuresLeft = ActiveSession.Config.GetFailureCountForWatchModelPlay() - ActiveSession.User.GetWatchPopupModelPlayCount();
        if (failuresLeft >= 1) ActiveSession.User.IncrementWatchPopupModelPlayCount();
        if (failuresLeft == 1) PopupOpener.Simple<ModelPlay>(TypeSingle.e_ModelPlayTitle, (_, offer) => offer.SetPlayStageId(soloStageId));
    }

    T Add<T>(CutInKind kind) where T : CutInBase, new()
    {
        var cutIn = _cutInSet.Add<T>(kind, true)!;
        cutIn.SetCamera(_camera);
        return cutIn;
    }

    void PlayStageClear(ResultInfo result, ShareManager? shareManager, bool isReviewPopupShow, Action next)
    {
        var game = result.ingameResult;
        var rewards = result.response?.rewardResultInfo;
        var coins = rewards == null ? 0 : rewards.stageCoinReward != 0 ? rewards.stageCoinReward : rewards.baseStageCoinReward;
        var panel = Add<StageClear>(CutInKind.StageClear);
        // Without an earlier result the previous stars are 0. The new count is the whole of this
        // play, 2 or 1, not what it adds to the earlier one.
        panel.SetResult(new(
            game?.shotCount ?? 0, game?.technicalPoint.GetComposite() ?? 0, result.recordInfo!.prevStageResult?.starCount ?? 0,
            result.clearDefaultShotCount ? 2 : 1, coins, result.technicalPointInfos?.ToList(), game));
        if (result.response == null)
            panel.UnsentNote = data.SoloResultStore.LoadPlayData() != null ? TypeSingle.e_ResultKeptUnsent : TypeSingle.e_ResultNotCounted;
        panel.SetShareManager(shareManager);
        panel.CanRecommend = _enableRecommendation && !isReviewPopupShow;
        panel.InAfterCompletedLoad(next);
    }

    // The server lists earlier rewards too; those of this play carry its time.
    static (List<SoloAreaRewardInfo> OfArea, List<SoloCourseRewardInfo> OfCourse) GetRewards(ResultInfo result)
    {
        // Without a new course result no rewards count. Missing lists become empty ones, so the
        // callers can count and join them without null checks.
        var rewards = result.recordInfo!.newCourseResult == null ? null : result.response?.rewardResultInfo;
        var time = result.networkInfo!.playDateTime;
        return (rewards?.areaRewardInfoList?.FindAll(row => row.acquiredPlayDataTime == time) ?? [],
            rewards?.courseRewardInfoList?.FindAll(row => row.acquiredPlayDataTime == time) ?? []);
    }

    /// <summary>Asks for the pictures of the rewards. Without them, the list below would show before the rewards do.</summary>
    void DrawRewards(ResultInfo result)
    {
        var (ofArea, ofCourse) = GetRewards(result);
        List<int> rewards = [.. ofArea.Select(row => row.commonRewardId), .. ofCourse.Select(row => row.commonRewardId)];
        foreach (var gift in data.Reward.GetPaidGifts(rewards, result.charactersBefore))
            _giftThumbnailStore?.CreateOrGetTexture(gift.giftType, gift.giftId, null, null);
    }

    void PlayAreaReward(ResultInfo result, Action next)
    {
        var (ofArea, ofCourse) = GetRewards(result);
        if (ofArea.Count + ofCourse.Count == 0)
        {
            // With nothing earned no cut-in is added, and the chain goes on within this call.
            next();
            return;
        }
        var cutIn = Add<AreaReward>(CutInKind.AreaReward);
        cutIn.SetGiftThumbnailStore(_giftThumbnailStore);
        cutIn.SetCharactersBefore(result.charactersBefore);
        cutIn.SetAreaRewardInfos(ofArea);
        cutIn.SetCourseRewardInfos(ofCourse);
        cutIn.PlayAfterCompletedLoad(next);
    }
}
