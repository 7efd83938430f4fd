using static com.character.Render.Motions;
using Flags = state.ingame.Character.States;
using Motions = com.character.Render.Motions;
using Render = com.character.Render;
using UserStates = state.ingame.User.States;

namespace com.ingame;

// An action plays the character's sequences, or the named motions of its model when one of those sequences is missing. All characters
// share one pending action and one timer. A stamina of 1 is very tired, and one of 2 a little.
public sealed partial class CharacterRender
{
    const string kIdleMotion = "idle00_loop";
    // How long these actions last, in seconds.
    const float kGuideTurnTime = 0.47f, kGuideJumpTime = 0.6f, kYaleTime = 0.6f, kDamageTime = 0.3f;

    EndActions end_action_;
    float play_time_, end_time_;
    /// <summary>While it is set, the ends of named motions are ignored.</summary>
    bool play_with_asm_;

    public enum EndActions { Unknown, Appear, Return, Skipped, WakeUp, Lose, GuideTurn, GuideJump, Yale, Damage }

    // Each carries the character index.
    public event Action<int>? EndAppearEvent, EndReturnEvent, EndSkippedEvent, EndWakeUpEvent, EndLoseEvent, EndGuideTurnEvent, EndGuideJumpEvent;
    /// <summary>No action raises it.</summary>
    public event Action<int>? EndAbilityCancelEvent { add { } remove { } }

    public void PlayAppear(int character_index)
    {
        if (!Show(character_index)) return;
        play_with_asm_ = PlayMotions(character_index, [Appearance, Idle], ["appearance", kIdleMotion]);
        end_action_ = EndActions.Appear;
    }

    public void PlaySkipped(int character_index)
    {
        if (!Show(character_index)) return;
        play_with_asm_ = PlayMotions(character_index, [SkippedStart, SkippedIdle], ["skiped_start", "skiped_loop"]);
        end_action_ = EndActions.Skipped;
    }

    /// <summary>Raises its event at once, and again at the end of the named motions.</summary>
    public void PlayWakeUp(int character_index, int stamina)
    {
        if (!Show(character_index)) return;
        play_with_asm_ = PlayMotions(character_index, GetASMMotionsWithIdle(WakeUp, stamina), GetMotionsWithIdle("wake_up", stamina));
        end_action_ = EndActions.WakeUp;
        EndWakeUpEvent?.Invoke(character_index);
    }

    /// <summary>Raises its event at once, and again at the end of the motion.</summary>
    public void PlayLose(int character_index)
    {
        if (!Show(character_index)) return;
        PlayMotions(character_index, [Lose], ["lose_loop"]);
        EndLoseEvent?.Invoke(character_index);
        end_action_ = EndActions.Lose;
    }

    public void PlayReturn(int character_index, int stamina)
    {
        if (!Show(character_index)) return;
        PlayMotions(character_index, [Appearance, Idle], GetMotionsWithIdle("appearance", stamina));
        end_action_ = EndActions.Return;
    }

    public void PlayGuideTurn(int character_index, bool left, int stamina)
    {
        if (HasFlag(character_index, Flags.GuideMotion) || !Show(character_index)) return;
        PlayMotions(character_index, [left ? GuideLeft : GuideRight, Idle], GetMotionsWithIdle(left ? "guide_l_loop" : "guide_r_loop", stamina));
        Begin(character_index, EndActions.GuideTurn, Flags.GuideMotion, kGuideTurnTime);
    }

    /// <summary>Does nothing while any action is pending.</summary>
    public void PlayGuideJump(int character_index)
    {
        if (HasFlag(character_index, Flags.GuideMotion) || end_action_ != EndActions.Unknown || !Show(character_index)) return;
        var is_sequence = PlayMotions(character_index, [GuideJump, Idle], ["guide_jump", kIdleMotion]);
        Begin(character_index, EndActions.GuideJump, Flags.GuideMotion, is_sequence ? null : kGuideJumpTime);
    }

    public void PlayBall(int character_index, UserStates user_state, sbyte horizontal_spin)
    {
        var (motion, name) = GetBallIdleMotion(user_state, horizontal_spin);
        if (Show(character_index)) PlayMotions(character_index, [motion], [name]);
    }

    public void PlayIdle(int character_index)
    {
        if (Show(character_index)) PlayMotions(character_index, [Idle], [kIdleMotion]);
    }

    public void PlayReady(int character_index)
    {
        if (Show(character_index)) PlayMotions(character_index, [Ready], ["ready_loop"]);
    }

    /// <summary>Moves the motion that plays to a point between 0 and 1.</summary>
    public void SetReadyTime(int character_index, float normalized_time)
    {
        if (Show(character_index)) characters_[character_index].render.motion!.SetMotionNormalizedTime(normalized_time);
    }

    public void PlayYale(int character_index, UserStates user_state, sbyte horizontal_spin)
    {
        if (HasFlag(character_index, Flags.YaleMotion)) return;
        var (motion, name) = GetBallIdleMotion(user_state, horizontal_spin);
        play_with_asm_ = PlayMotions(character_index, [Yale, motion], ["001_yell", name]);
        Begin(character_index, EndActions.Yale, Flags.YaleMotion, kYaleTime);
    }

    public void PlayDamage(int character_index, UserStates user_state, sbyte horizontal_spin)
    {
        PlayNamedMotions(character_index, ["damage_very", GetBallIdleMotion(user_state, horizontal_spin).Name]);
        Begin(character_index, EndActions.Damage, Flags.DamageMotion, kDamageTime);
    }

    public void PlayMovingPoint(int character_index)
    {
        if (characters_?.ElementAtOrDefault(character_index) != null && Show(character_index))
            PlayNamedMotions(character_index, ["guide_jump", "ball_loop"]);
    }

    protected override void FixedProcess()
    {
        const Flags timed = Flags.GuideMotion | Flags.YaleMotion;
        for (var i = 0; i < characters_?.Count; i++)
        {
            characters_[i].render.motion!.Process();
            if (!HasFlag(i, timed)) continue;
            play_time_ += kFPS;
            if (play_time_ < end_time_) continue;
            state_character_![i].state &= ~timed;
            EndGuideTurnEvent?.Invoke(i);
            PlayIdle(i);
        }
    }

    /// <summary>A tired character pants in place of the motion.</summary>
    static Motions[] GetASMMotionsWithIdle(Motions motion, int stamina) =>
        [stamina switch { 1 => FatigueVery, 2 => FatigueLittle, _ => motion }, Idle];

    /// <summary>A tired character pants before the motion.</summary>
    static string[] GetMotionsWithIdle(string name, int stamina) => stamina switch
    {
        1 => ["fatigue_very", name, kIdleMotion],
        2 => ["fatigue_little", name, kIdleMotion],
        _ => [name, kIdleMotion],
    };

    static (Motions Motion, string Name) GetBallIdleMotion(UserStates user_state, sbyte horizontal_spin) =>
        !user_state.HasFlag(UserStates.HasGroundSpin) || horizontal_spin == 0 ? (Ball, "ball_loop")
        : horizontal_spin > 0 ? (SpinLeft, "spin_l_loop") : (SpinRight, "spin_r_loop");

    bool HasFlag(int character_index, Flags flags) => state_character_ != null && (state_character_[character_index].state & flags) != 0;

    /// <summary>False before the characters are created.</summary>
    [MemberNotNullWhen(true, nameof(characters_))]
    bool Show(int character_index)
    {
        SetVisible(character_index, true);
        return characters_ != null;
    }

    /// <summary>True when the sequences play, false when the named motions do.</summary>
    bool PlayMotions(int character_index, Motions[] sequences, string[] names)
    {
        Morsk.Assert(characters_ != null, "not initialized");
        if (characters_[character_index].render.PlayMotions(sequences)) return true;
        PlayNamedMotions(character_index, names);
        return false;
    }

    void PlayNamedMotions(int character_index, string[] names)
    {
        Morsk.Assert(characters_ != null, "not initialized");
        play_with_asm_ = false;
        var motion = characters_[character_index].render.motion!;
        if (names is [var single]) motion.PlayMotion(single);
        else motion.PlayMotions(names);
    }

    /// <param name="seconds">Null leaves the timer as it is.</param>
    void Begin(int character_index, EndActions action, Flags flag, float? seconds)
    {
        end_action_ = action;
        state_character_![character_index].state |= flag;
        if (seconds != null)
        {
            play_time_ = 0;
            end_time_ = seconds.Value;
        }
    }

    void OnEndMotion(Render render, string name)
    {
        if (!play_with_asm_) EndAction(render.character_index, end_action_ == EndActions.WakeUp ? EndWakeUpEvent : null);
    }

    void OnEndASMMotion(Render render, kx.frontend.asm.ASM sequence)
    {
        if (end_action_ is EndActions.GuideTurn or EndActions.GuideJump) state_character_![render.character_index].state &= ~Flags.GuideMotion;
        EndAction(render.character_index, end_action_ switch
        {
            EndActions.GuideTurn => EndGuideTurnEvent,
            EndActions.GuideJump => EndGuideJumpEvent,
            _ => null,
        });
    }

    /// <param name="otherwise">The event of an action whose end is told for only one of the two ways to play it.</param>
    void EndAction(int character_index, Action<int>? otherwise)
    {
        var ended = end_action_ switch
        {
            EndActions.Appear => EndAppearEvent,
            EndActions.Return => EndReturnEvent,
            EndActions.Skipped => EndSkippedEvent,
            EndActions.Lose or EndActions.Damage => EndLoseEvent,
            _ => otherwise,
        };
        ended?.Invoke(character_index);
        end_action_ = EndActions.Unknown;
    }
}
