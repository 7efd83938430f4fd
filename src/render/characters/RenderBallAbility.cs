/*
 * Keeps a ground shot player and a fly shot player for each added ball, with at most one of them
 * marked active. AddBall creates the pair, PlayAbility starts the player whose id matches and
 * marks it, and StopAbility stops it and removes the mark. On each realtime update
 * BallProcessPhase processes the players and then moves the active one to the ball's simulated
 * position and orientation.
 */
using Zarvo.Engine;

namespace com.tessarunvald.renderer;

/// <summary>Plays the looping sequence of a ball's plain shot and lets it follow the ball.</summary>
public sealed class RenderBallAbility : COM
{
    simulation.Ball? simulation_ball_;
    Ball[] balls_ = [];

    struct Ball
    {
        /// <summary>
        /// Null until AddBall has run for this ball.
        /// </summary>
        public BallAbilityPlayer[]? players;
        public BallAbilityPlayer? active_player;
    }

    /// <summary>Gives the ball its players, which load during the next updates.</summary>
    public bool AddBall(int ball_index)
    {
        if (!IsInitialized() || !IsBall(ball_index)) return false;
        // Adding the ball again keeps its players instead of creating and loading new ones.
        balls_[ball_index].players ??= [Create(CommonAbilityPlayer.kGroundShot), Create(CommonAbilityPlayer.kFlyShot)];
        return true;

        static CommonAbilityPlayer Create(uint ability_id)
        {
            var player = new CommonAbilityPlayer();
            player.InitializeAbility(ability_id);
            return player;
        }
    }

    /// <summary>False for an ability that no player serves.</summary>
    public bool PlayAbility(int ball_index, uint ability_id, short horizontal_spin, short vertical_spin)
    {
        if (!IsBall(ball_index) || balls_[ball_index].players?.FirstOrDefault(player => player.ability_id == ability_id) is not { } found)
            return false;
        // When the player refuses to start, the former active player keeps its mark.
        if (!found.Play(horizontal_spin, vertical_spin)) return false;
        balls_[ball_index].active_player = found;
        // Places the sequence at once, so it does not wait for the next update to reach the ball.
        Follow(ball_index);
        return true;
    }

    public bool StopAbility(int ball_index)
    {
        if (!IsBall(ball_index)) return false;
        balls_[ball_index].active_player?.Stop();
        balls_[ball_index].active_player = null;
        return true;
    }

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, WaitForInitializationPhase) && AddPhase(PhaseCategories.RealtimeUpdate, BallProcessPhase);

    protected override void Shutdown()
    {
        foreach (var player in balls_.SelectMany(ball => ball.players ?? [])) player.Terminate();
        balls_ = [];
        simulation_ball_ = null;
    }

    /// <summary>
    /// The cast turns a negative index into a huge one, -1 into 4294967295, so one comparison
    /// covers both ends.
    /// </summary>
    bool IsBall(int ball_index) => (uint)ball_index < (uint)balls_.Length;

    bool WaitForInitializationPhase(double time_step, out bool completed)
    {
        completed = coms.TryGet(COMs.SimulationBall, out simulation_ball_);
        // Until the simulation is found the array is empty and IsBall refuses every index. Follow
        // relies on this when it uses simulation_ball_ without a null check.
        if (completed) balls_ = new Ball[gameplay_parameter.capacity_ball];
        return true;
    }

    bool BallProcessPhase(double time_step, out bool completed)
    {
        for (var index = 0; index < balls_.Length; index++)
        {
            // Inactive players are processed too, since they need these updates to load before
            // their first shot.
            foreach (var player in balls_[index].players ?? []) player.Process(time_step);
            Follow(index);
        }
        return completed = true;
    }

    void Follow(int index)
    {
        if (balls_[index].active_player is { } player && simulation_ball_!.GetPosition(index, out Vec3 position) &&
            simulation_ball_.GetOrientation(index, out Quaternion orientation)) player.SetTransform(position, orientation);
    }
}
