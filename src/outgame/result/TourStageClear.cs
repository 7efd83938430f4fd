using com.outgame.result;
using com.outgame.share;

namespace com.outgame.tour.stagelist.cutin;

/// <summary>The panel after a cleared stage of a tour, which has neither stars nor coins.</summary>
public class StageClear : ClearPanel
{
    public const string TourBGMName = bgm.Transition.kTourBGM;

    public record struct ResultInfo(
        int ShotCount, int TechnicalPoint, IEnumerable<dna.ingame.Result.TechnicalPointInfo>? TechnicalPointInfos, dna.ingame.Result? IngameResult);

    ResultInfo _result_info;
    bool _is_course_cleared;

    /// <summary>Call it before the panel has loaded.</summary>
    /// <param name="is_course_cleared">The capture then outlives a post, since the end of the day offers it once more.</param>
    public void SetResult(ResultInfo result_info, ShareManager? share_manager, bool is_course_cleared)
    {
        _result_info = result_info;
        _is_course_cleared = is_course_cleared;
        SetShareManager(share_manager);
    }

    protected override bool CutInBaseAfterLoad()
    {
        if (!ShowResult(_result_info.ShotCount, _result_info.TechnicalPoint, _result_info.TechnicalPointInfos)) return false;
        foreach (var name in (string[])[StarRoot, RewardRoot]) canvas_base_canvas_!.GetRectTransform(name)?.Active = false;
        OfferShare(_result_info.IngameResult, _result_info.ShotCount, _result_info.TechnicalPoint, keepsCapture: _is_course_cleared);
        return true;
    }

    protected override void Close()
    {
        if (!IsSharing)
        {
            OnPressedShare = null;
            base.Close();
            kernel.Global.soundmanager?.BGM.Play(TourBGMName, stopOther: true);
        }
        ResetButtonControl();
    }
}
