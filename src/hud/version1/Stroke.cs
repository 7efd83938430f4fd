/*
 * Shows the active user's count of played strokes plus one, so after 2 strokes it reads 3. The
 * number is refreshed when aiming starts and when the initial state is set.
 */
using Zarvo.Engine;
using Triggers = com.tessarunvald.ui.game.hud00.AnimatorController.Triggers;

namespace com.tessarunvald.ui.game.hud01;

/// <summary>The number of the stroke that is about to be played.</summary>
public sealed class Stroke : hud00.Component
{
    Text? _count;

    public void NotifyStartAiming()
    {
        // Without a valid active ball or a count, the old text stays.
        if (ball is { } balls && balls.IsValidActiveBall() && balls.GetStrokeCountForActiveUser(out var played)) SetCount(played + 1);
    }

    public void SetCount(int count) => SetCount(count.ToString());
    /// <summary>
    /// Before setup has found the text node, this does nothing.
    /// </summary>
    public void SetCount(string text) => _count?.Content = text;

    public override bool InitialState()
    {
        NotifyStartAiming();
        return true;
    }

    protected override bool InternalSetupPhase() => AddSetup(() =>
        SetAnimationInfo("shot_count", Triggers.AbilityUiIn, Triggers.AbilityUiOut) && Find<Text>("shotcount/shotcount_root/number", out _count));
}
