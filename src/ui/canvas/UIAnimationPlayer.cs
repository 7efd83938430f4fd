/*
 * Wraps an AnimationPlayer with a shown flag; the public play methods all lead to the private
 * Play. Initialize has to succeed first: without it Play only logs an error and runs neither
 * action. A request for the state already held skips the animation unless force_play is set;
 * otherwise the trigger goes to the player.
 */
using com.gui;
using Zarvo.Engine;

namespace com.outgame.gui;

/// <summary>Plays a widget in and out and remembers whether it is shown, so that a repeated request replays nothing.</summary>
public class UIAnimationPlayer : Component
{
    public const string TriggerNameIn = "ui_in", TriggerNameOut = "ui_out", TriggerNameNormal = "ui_normal";

    AnimationPlayer? _animation_player;
    /// <summary>
    /// Starts as false, so a first PlayOut or PlayStandby without force_play plays nothing and runs
    /// its actions at once.
    /// </summary>
    bool _is_visible;

    public bool Initialize(Animator? animator)
    {
        var player = new AnimationPlayer();
        // A second call returns false and keeps the first player.
        if (_animation_player != null || !player.SetAnimator(animator)) return false;
        _animation_player = player;
        return true;
    }

    // When there is nothing to play, both actions run at once. Otherwise a clip event calls play_next_animation.
    public void PlayIn(Action? on_completed = null, Action? play_next_animation = null, bool force_play = false) =>
        Play(TriggerNameIn, true, on_completed, play_next_animation, force_play);

    public void PlayOut(Action? on_completed = null, Action? play_next_animation = null, bool force_play = false) =>
        Play(TriggerNameOut, false, on_completed, play_next_animation, force_play);

    /// <summary>
    /// Counts as not shown: after PlayIn it plays "ui_normal", and a PlayOut after that is skipped
    /// unless forced.
    /// </summary>
    public void PlayStandby(Action? on_completed = null, Action? play_next_animation = null, bool force_play = false) =>
        Play(TriggerNameNormal, false, on_completed, play_next_animation, force_play);

    public void Play(bool is_in, Action? on_completed = null, Action? play_next_animation = null, bool force_play = false) =>
        Play(is_in ? TriggerNameIn : TriggerNameOut, is_in, on_completed, play_next_animation, force_play);

    public AnimationPlayer? GetAnimationPlayer() => _animation_player;

    protected override void Term()
    {
        _animation_player?.Shutdown();
        _animation_player = null;
    }

    void Play(string trigger, bool is_visible, Action? on_completed, Action? play_next_animation, bool force_play)
    {
        if (_animation_player == null) UiLog.Error("初期化されていない");
        else if (is_visible == _is_visible && !force_play)
        {
            on_completed?.Invoke();
            play_next_animation?.Invoke();
        }
        else
        {
            // Set as the animation starts, not when it ends, so an equal request made meanwhile
            // runs its actions without waiting for it.
            _is_visible = is_visible;
            _animation_player.Play(trigger, on_completed);
            if (play_next_animation != null) _animation_player.SetAnimationEventVoid(play_next_animation);
        }
    }
}
