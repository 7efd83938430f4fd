/*
 * Adds two separately loaded star sequences and a coin row to the cleared-stage panel. The stars
 * are created before the template loads, advanced while the panel waits, and attached to their
 * anchors once it is there. Stars from an earlier result are lit before the panel comes in; after
 * that the new ones play one by one, and the hint to tap follows the last. SetResult and the other
 * settings have to come before loading ends, because the panel is filled then.
 */
using apinetwork;
using com.applicationtext;
using com.outgame.result;
using kx.frontend.asm;
using Zarvo.Engine;

namespace com.outgame.single.stageselect.cutin;

/// <summary>The panel after a cleared single-player stage, with its two stars and the coins earned.</summary>
public class StageClear : ClearPanel
{
    public const string LeftStarName = "ui/popup/result/result_star_l", RightStarName = "ui/popup/result/result_star_r";
    public const string LeftStarAnchor = "star_L", RightStarAnchor = "star_R", TextRewardCoin = "common_main_reward_coin_number";
    public const string TextUnsentNote = "unsent_note";

    public enum COMType { LeftStar, RightStar, Max }

    public record struct ResultInfo(
        int ShotCount, int TechnicalPoint, int PrevStarCount, int NewStarCount, int RewardCoin,
        List<dna.ingame.Result.TechnicalPointInfo>? TechnicalPointInfos, dna.ingame.Result? IngameResult);

    readonly kx.gameplay.com.Set<COMType> _comSet = new();
    StageClearStar[] _stars = [];
    ResultInfo _result_info;

    /// <summary>Whether the roulette may be recommended: not during a tutorial, nor while another popup has the player's attention.</summary>
    public bool CanRecommend { get; set; }

    /// <summary>Says what becomes of a play that the server has not taken. It stands in place of the coins.</summary>
    public ApplicationText.TextMessage? UnsentNote { get; set; }

    /// <summary>
    /// A star that fails to load lets ResultCutIn skip the panel at once instead of waiting for its
    /// time limit.
    /// </summary>
    protected override bool HasFailedPart => _comSet.IsFailed(out _);

    public void SetResult(ResultInfo result_info) => _result_info = result_info;

    protected override bool BeforeLoad()
    {
        _comSet.Init((int)COMType.Max);
        _stars = [_comSet.Add<StageClearStar>(COMType.LeftStar, true)!, _comSet.Add<StageClearStar>(COMType.RightStar, true)!];
        // The paths have to be set before the set is first processed, since a star without one
        // fails its loading phase.
        return _stars[0].Initialize(LeftStarName) && _stars[1].Initialize(RightStarName);
    }

    protected override bool CanvasWaitLoading()
    {
        _comSet.Process();
        return _comSet.IsAllComponentsInitialized();
    }

    protected override bool CutInBaseAfterLoad()
    {
        if (!ShowResult(_result_info.ShotCount, _result_info.TechnicalPoint, _result_info.TechnicalPointInfos)
            || !_stars[0].SetLocale(FindAnchor(LeftStarAnchor)) || !_stars[1].SetLocale(FindAnchor(RightStarAnchor))) return false;
        OfferShare(_result_info.IngameResult, _result_info.ShotCount, _result_info.TechnicalPoint);
        canvas_base_canvas_!.SetText(TextRewardCoin, $"{_result_info.RewardCoin}");
        // If the template has no such label, the coin row stays visible.
        if (UnsentNote is { } note && canvas_base_instance_!.TryFindAny<ApplicationText>(TextUnsentNote, out var label))
        {
            label.SetText(note);
            label.Node.Active = true;
            canvas_base_canvas_.GetRectTransform(RewardRoot)?.Active = false;
        }
        foreach (var star in _stars.Take(_result_info.PrevStarCount)) star.PlayWait();
        return true;
    }

    protected override void OnPlayedIn()
    {
        PlayStarsFrom(_result_info.PrevStarCount);
        PlayCellsIn();
        // Coins earned while no recommendation is allowed are still added to the user's count.
        if (CanRecommend) popup.RouletteRecommendController.Current?.CheckAndOpenRouletteRecommend(_result_info.RewardCoin);
        else ActiveSession.User.IncrementRouletteRecommendCheckCoins(_result_info.RewardCoin);
    }

    protected override void CanvasTerm()
    {
        _comSet.Term();
        base.CanvasTerm();
    }

    /// <summary>
    /// Gives null when the anchor is missing; SetLocale then returns false and the panel is not
    /// shown.
    /// </summary>
    Node? FindAnchor(string name) => _asm?.sources?[SourceType.kNode].FindLast(source => source.GetName() == name)?.GetRoot();

    void PlayStarsFrom(int index)
    {
        // With 0 stars before and 2 now, star 0 plays, its end starts star 1, and index 2 brings
        // the hint. With 2 before and 1 now the hint comes at once. It also comes when a star
        // cannot play, so the player is not left without it.
        if (index >= Math.Min(_result_info.NewStarCount, _stars.Length) || !_stars[index].PlayIn(() => PlayStarsFrom(index + 1))) PlayHintIn();
    }
}
