using com.gui;
using com.outgame.share;
using com.outgame.tour.top.cutin;
using Zarvo.Engine;

namespace com.outgame.tour.stagelist.cutin;

/// <summary>Plays the cut-ins that follow one stage of a tour, one after the other.</summary>
public class ResultPlayer : Component
{
    public enum CutInKind { NewRecord, CourseClear, StageClear, StageFailed, NextStage, DayFinish, Max }

    readonly kx.gameplay.com.Set<CutInKind> _cut_in_set = new();
    Camera? _camera;
    bool _is_playing;

    public void SetCamera(Camera? camera) => _camera = camera;

    /// <summary>Only the first call counts.</summary>
    /// <param name="is_played_day_finish">The end of this day has been shown already, and is left out.</param>
    /// <param name="on_finished">Called once for every outcome, after the last cut-in.</param>
    /// <param name="on_play_day_finish">Called as the end of the day begins to show.</param>
    public void Play(
        StageClear.ResultInfo result_info, int days, bool is_stage_cleared, bool is_course_cleared, bool is_new_record, bool is_played_day_finish,
        ShareManager? share_manager, Action on_finished, Action on_play_day_finish)
    {
        if (_is_playing) return;
        _is_playing = true;
        _cut_in_set.Init((int)CutInKind.Max);
        if (is_stage_cleared)
        {
            var panel = Add<StageClear>(CutInKind.StageClear);
            panel.SetResult(result_info, share_manager, is_course_cleared);
            panel.InAfterCompletedLoad(AfterStageResult);
        }
        else Add<StageFailed>(CutInKind.StageFailed).PlayAfterCompletedLoad(AfterStageResult);

        void AfterStageResult()
        {
            kernel.SceneManager.ResetButtonControl();
            if (is_course_cleared) Add<CourseClear>(CutInKind.CourseClear).PlayAfterCompletedLoad(AfterCourseClear);
            else Add<NextStage>(CutInKind.NextStage).PlayAfterCompletedLoad(on_finished);
        }

        void AfterCourseClear()
        {
            if (is_new_record) Add<NewRecord>(CutInKind.NewRecord).PlayAfterCompletedLoad(FinishDay);
            else FinishDay();
        }

        void FinishDay()
        {
            if (is_played_day_finish)
            {
                on_finished();
                return;
            }
            var cutIn = Add<TourDayFinish>(CutInKind.DayFinish);
            cutIn.SetDays(days);
            cutIn.PlayAfterCompletedLoad(on_finished);
            on_play_day_finish();
        }
    }

    protected override void Process() => _cut_in_set.Process();
    protected override void Term() => _cut_in_set.Term();

    T Add<T>(CutInKind kind) where T : CutInBase, new()
    {
        var cutIn = _cut_in_set.Add<T>(kind, true)!;
        cutIn.SetCamera(_camera);
        return cutIn;
    }
}
