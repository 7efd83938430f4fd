using kx.core.math;
using M = com.character.Render.Motions;

namespace com.tessarunvald.renderer;

// What the characters do: their motions, and the pose in which they lean back while the player pulls.
public sealed partial class RenderBall
{
    public enum RenderMotions
    {
        Idle, Ball, SpinLeft, SpinRight, Appear, GuideLeftTurn, GuideRightTurn, GuideJump, Return, Lose, Skip, WakeupLifeLow, WakeupLifeMid,
        Wakeup, Damage, ReadyShoot, Yale, Max,
    }

    // In the order of RenderMotions. The second entry of the three guide lists follows the player's lives.
    readonly M[][] render_motions_ =
    [
        [M.Idle], [M.Ball], [M.SpinLeft], [M.SpinRight], [M.Appearance, M.Idle],
        [M.GuideLeft, M.Idle, M.Idle], [M.GuideRight, M.Idle, M.Idle], [M.GuideLeft, M.Idle, M.Idle],
        [M.Appearance, M.Idle], [M.Lose], [M.SkippedStart, M.SkippedIdle], [M.FatigueVery, M.Idle], [M.FatigueLittle, M.Idle],
        [M.WakeUp, M.Idle], [M.DamageVery, M.Idle], [M.Ready], [M.Yale, M.Ball],
    ];

    /// <summary>The pull pose. A pull goes from 0 to 0.5, which is the time in the motion "ready_loop".</summary>
    struct ReadyLoop
    {
        public bool running;
        public double elapsed_time;
        public float pull, target_pull;
    }

    public bool AppearBall(int ball_index) => ShowAndPlay(ball_index, RenderMotions.Appear);
    public bool WakeupBall(int ball_index) => ShowAndPlay(ball_index, RenderMotions.Wakeup);
    /// <summary>Shows the ball and stops its motions. Always false: there is no sequence for losing.</summary>
    public bool LoseBall(int ball_index) => ShowAndPlay(ball_index, RenderMotions.Lose);

    public bool Damage(int ball_index) => PlayMotion(ball_index, RenderMotions.Damage);
    public bool Yale(int ball_index) => PlayMotion(ball_index, RenderMotions.Yale);
    public bool Shoot(int ball_index) => PlayMotion(ball_index, RenderMotions.Ball);

    /// <summary>Lets the character step to the side, and pant afterwards when few lives are left.</summary>
    public bool GuideTurnBall(int ball_index, Quat orientation, bool jump, bool left, int life)
    {
        if (!ValidCharacterIndex(ball_index)) return false;
        var motion = jump ? RenderMotions.GuideJump : left ? RenderMotions.GuideLeftTurn : RenderMotions.GuideRightTurn;
        render_motions_[(int)motion][1] = life switch { 1 => M.FatigueVery, 2 => M.FatigueLittle, _ => M.Idle };
        return PlayMotion(ball_index, motion);
    }

    public void NotifyPlayContinue(int ball_id, int add_life)
    {
        if (FindUser(ball_id) is { } ball) PlayMotion(ball.index, add_life < 2 ? RenderMotions.WakeupLifeLow : RenderMotions.WakeupLifeMid);
    }

    /// <summary>Called when the player begins to pull. From now on only the pull moves the active ball's pose.</summary>
    public void NotifyPreStartShoot()
    {
        if (ActiveBall is not { render: { } render } ball) return;
        ball.ready.running = true;
        ball.ready.target_pull = 0;
        render.StopMotions();
        render.SetMotionSpeed(0);
    }

    public void NotifyCancelPreStartShoot()
    {
        if (ActiveBall is not { } ball) return;
        StopReadyLoop(ball);
        PlayMotion(ball.index, RenderMotions.Idle);
    }

    /// <param name="power">From 0 to 1.</param>
    public void NotifyUpdateAimingDirection(int ball_index, Vector3 direction, double power, bool jump, bool left, int life)
    {
        if (IsInitialized() && Find(ball_index) is { render: not null } ball)
        {
            ball.ready.running = true;
            ball.ready.target_pull = (float)power * 0.5f;
        }
    }

    Character? ActiveBall => IsInitialized() && simulation_ball_!.GetActiveBallIndex(out var index) ? Find(index) : null;

    bool ShowAndPlay(int ball_index, RenderMotions motion)
    {
        SetVisible(ball_index, true);
        return PlayMotion(ball_index, motion);
    }

    bool PlayMotion(int ball_index, RenderMotions motion) =>
        IsInitialized() && Find(ball_index)?.render is { } render && render.PlayMotions(render_motions_[(int)motion]);

    static void StopReadyLoop(Character ball)
    {
        ball.ready = default;
        ball.render?.SetMotionSpeed(1);
    }

    bool CharactersAnimationPhase(double time_step, out bool completed)
    {
        foreach (var ball in characters_)
            if (ball.ready.running) ball.render?.SetMotionNormalizedTime("ready_loop", "Base Layer", StepReadyLoop(ref ball.ready, time_step));
        return completed = true;
    }

    /// <summary>Eases the pull to its target and adds a tremble that grows with it.</summary>
    float StepReadyLoop(ref ReadyLoop loop, double time_step)
    {
        var amplitude = gameplay_parameter.database.gameplay!.pull_animation_amplitude;
        var period = gameplay_parameter.database.gameplay.pull_animation_period;
        loop.pull = float.Lerp(loop.pull, loop.target_pull, 0.5f);
        var middle = MathF.Min(MathF.Max(loop.pull, amplitude), 0.5f - amplitude);
        var weight = Math.Clamp(loop.pull * 2 + 0.05f, 0.05f, 1);
        var tremble = period > 0 ? amplitude * weight * MathF.Sin((float)(Math.Tau * loop.elapsed_time / period)) : 0;
        loop.elapsed_time += time_step;
        return Math.Clamp(middle + tremble, 0, 0.5f);
    }
}
