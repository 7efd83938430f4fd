/*
 * Turns score increments into a running number on screen. CountUp stores a start and an end and
 * restarts the clock; Count, registered as an update during setup, moves the shown number between
 * them, and Show writes the text. Restoring the latest turn takes the same path with equal ends,
 * so the number doesn't climb.
 */
using Zarvo.Engine;
using Triggers = com.tessarunvald.ui.game.hud00.AnimatorController.Triggers;

namespace com.tessarunvald.ui.game.hud;

/// <summary>The player's points, which count up to each new total in one second.</summary>
public abstract class Score : hud00.Component
{
    Text _score_text = null!;
    double _calculate_time;
    /// <summary>
    /// _shown_score starts at -1, which Count never yields, so the first Show(0) does write the
    /// text.
    /// </summary>
    int _start_score, _end_score, _shown_score = -1;

    /// <summary>Adds up the increments of the player's own ball; the total is not used.</summary>
    public void NotifyUpdateBallScore(int ball_index, int score, int add_score)
    {
        // Starting from _end_score keeps the sum right when points arrive mid-count: the display
        // jumps to the old target and climbs from there.
        if (IsInitialized() && (!IsBattle || ball_index == gameplay_parameter.user.mine_user_index)) CountUp(_end_score, _end_score + add_score);
    }

    public override bool InitialState()
    {
        _calculate_time = 0;
        _start_score = 0;
        _end_score = 0;
        if (IsInitialized()) Show(0);
        return true;
    }

    public override bool ResetLatestTurnState()
    {
        if (!IsInitialized() || ball is not { } balls || !balls.GetActiveBallIndex(out var index) ||
            Ready<tessarunvald.game.Score>(COMs.GameScore) is not { } scores || !scores.GetScore(index, out var score)) return false;
        CountUp(score, score);
        return true;
    }

    protected abstract bool GetNumberObject(out Node number_object);

    protected override bool InternalSetupPhase() =>
        AddSetup(() => SetAnimationInfo("tp_bar", Triggers.ScoreIn, Triggers.ScoreOut) && GetNumberObject(out var number) &&
            Find(number, "", out _score_text)) &&
        AddUpdate(PhaseCategories.TurnbaseIndependentLateUpdate, Count);

    void CountUp(int from, int to)
    {
        _calculate_time = 0;
        _start_score = from;
        _end_score = to;
        _main_animator.Play("ui_in", _main_animator.LayerOf("tp_update"));
    }

    void Count(double time_step)
    {
        _calculate_time = Math.Min(1, _calculate_time + time_step);
        // From 100 to 250, half a second gives 100 + 0.5 * 150 = 175; the cast drops any fraction.
        Show(Math.Max(0, (int)(_start_score + _calculate_time * (_end_score - _start_score))));
    }

    void Show(int score)
    {
        if (score != _shown_score) _score_text.Content = (_shown_score = score).ToString();
    }
}
