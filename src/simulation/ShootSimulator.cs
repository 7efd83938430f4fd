using rna.ingame.database.rule;
using rna.tessarunvald;

namespace com.tessarunvald.simulation;

// One step of the world, of the balls and of the targets, always in the same order, for two ends: to look ahead while the player
// aims, many steps in one call, and to play the shot, one step for each turn of the game.
//
// Near the cup the steps of a shot are halved, so that the ball does not fly over it between two of them. Whether they are is
// decided anew each time, from the velocity that the ball had after the step before, and the beginning of the ball's step is
// still told the whole length. Recorded games rely on both.

public class ShootSimulator : COM
{
    [Flags]
    public enum SimulateFlags
    {
        Unknown = 0, Step = 1, ForceStep = 2, ContactUser = 4, SampleObstacle = 8, SimulateCup = 16, SimulateObstacle = 32,
        PreSimulateTarget = 64, SimulateTarget = 128, SampleBumper = 256, SampleBeginSimulate = 512, SampleAfterSimulate = 1024,
        UpdateTransform = 2048, SampleContactMap = 4096, CompleteStop = 32768,
    }

    public enum Steps { Short, Long, Default = Short }

    /// <summary>How many steps one call looks ahead.</summary>
    public const int kAimingSimulateLoopCount = 120;

    const SimulateFlags kPreview =
        SimulateFlags.Step | SimulateFlags.SampleObstacle | SimulateFlags.PreSimulateTarget | SimulateFlags.SampleBumper |
        SimulateFlags.SampleBeginSimulate | SimulateFlags.SampleAfterSimulate | SimulateFlags.SampleContactMap;
    const SimulateFlags kShot =
        SimulateFlags.Step | SimulateFlags.ContactUser | SimulateFlags.SimulateCup | SimulateFlags.SimulateObstacle | SimulateFlags.SimulateTarget;

    PhysicsWorld simulation_physics_world_ = null!;
    Ball simulation_ball_ = null!;
    Target simulation_target_ = null!;
    Cup simulation_cup_ = null!;
    SimulateFlags simulation_flags_;
    int simulate_count_, limit_simulate_count_, limit_simulation_step_, simualte_counter_;
    bool approached_cup_;

    /// <summary>Raised when the active ball has come near the cup (true) or has left it (false).</summary>
    public event Action<bool>? ChangeApproachedCupEvent;

    /// <summary>A shot has begun and the next turn has not.</summary>
    public bool is_playing_shot => (simulation_flags_ & SimulateFlags.SimulateTarget) != 0;
    /// <summary>Nothing moves, as while the cup appears.</summary>
    public bool is_held => (simulation_flags_ & (SimulateFlags.Step | SimulateFlags.CompleteStop)) != SimulateFlags.Step;

    public void NotifyStartATurn()
    {
        simulation_flags_ = kPreview;
        SetSimulateStep(Steps.Short);
        simualte_counter_ = 0;
        SetSimulateCount(kAimingSimulateLoopCount, limit_simulation_step_);
    }

    public bool NotifyAiming()
    {
        NotifyStartATurn();
        return true;
    }

    public void NotifyPlayMode(GameplayParameter.Modes mode)
    {
        if ((mode & GameplayParameter.Modes.Edit) != 0) NotifyStartATurn();
    }

    public bool NotifyStartSimulate()
    {
        if (!IsInitialized()) return false;
        simualte_counter_ = 0;
        // The last ball may have come to rest near the cup, and this one lies elsewhere: it has missed nothing yet.
        approached_cup_ = false;
        simulation_flags_ = kShot;
        SetSimulateCount(1, int.MaxValue);
        return simulation_ball_.StartShootSimulate(simulation_flags_, 0);
    }

    /// <summary>Lets the preview run on from where it is, up to the length of a long simulation.</summary>
    public bool NotifyPlayLongSimulate()
    {
        SetSimulateStep(Steps.Long);
        SetSimulateCount(kAimingSimulateLoopCount, limit_simulation_step_);
        return true;
    }

    /// <summary>Starts the preview again, with obstacles that act on it.</summary>
    public bool NotifyPlayObstacleGuide() => Restart(SimulateFlags.SimulateObstacle);

    /// <summary>Starts the preview again from the beginning.</summary>
    public bool ClearCalcSimulate() => Restart(SimulateFlags.Step);

    /// <summary>Continues the preview in every frame, until its end is reached.</summary>
    public void PlayForceStep() => simulation_flags_ |= SimulateFlags.ForceStep;

    public bool NotifyStopSimulate()
    {
        if (IsInitialized()) simulation_flags_ &= ~SimulateFlags.Step;
        return IsInitialized();
    }

    public bool NotifyResumeSimulate() => Add(SimulateFlags.Step);
    public bool NotifyCompleteStopSimulate() => Add(SimulateFlags.CompleteStop);
    public bool NotifyEveryoneStopped() => true;

    public bool GetSimulationStep(out int step)
    {
        step = IsInitialized() ? limit_simulation_step_ : 0;
        return IsInitialized();
    }

    public bool SetSimulateStep(Steps step)
    {
        if (step is not (Steps.Short or Steps.Long)) return false;
        var gameplay = gameplay_parameter.database.gameplay!;
        var physical = gameplay_parameter.database.physical!;
        limit_simulation_step_ = (int)(step == Steps.Short ? gameplay.short_simulation_step : gameplay.long_simulation_step) * (int)physical.fps;
        return true;
    }

    public void SetSimulateCount(int simulate_count, int limit_simulate_count)
    {
        simulate_count_ = simulate_count;
        limit_simulate_count_ = limit_simulate_count;
    }

    public bool Simulate(double time_step)
    {
        if (is_held) return true;
        if (coms.TryGet<Level>(COMs.SimulationLevel, out var course)) course.ApplyEdit();
        if ((simulation_flags_ & SimulateFlags.PreSimulateTarget) != 0) LookAhead(time_step);
        else if ((simulation_flags_ & SimulateFlags.SimulateTarget) != 0) PlayShot(time_step);
        return true;
    }

    public override bool InitialState()
    {
        simulation_flags_ = SimulateFlags.Unknown;
        simulate_count_ = limit_simulate_count_ = simualte_counter_ = 0;
        approached_cup_ = false;
        return SetSimulateStep(Steps.Short);
    }

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, InitializePhase) &&
        AddPhase(PhaseCategories.TurnbaseIndependentLateUpdate, ForceStepPhase);

    protected override void Shutdown()
    {
        ChangeApproachedCupEvent = null;
        simulation_physics_world_ = null!;
        simulation_ball_ = null!;
        simulation_target_ = null!;
        simulation_cup_ = null!;
    }

    bool InitializePhase(double time_step, out bool completed) => completed =
        coms.TryGet(COMs.SimulationBall, out simulation_ball_!) && coms.TryGet(COMs.SimulationTarget, out simulation_target_!) &&
        coms.TryGet(COMs.SimulationCup, out simulation_cup_!) && coms.TryGet(COMs.SimulationPhysicsWorld, out simulation_physics_world_!);

    bool ForceStepPhase(double time_step, out bool completed)
    {
        if ((simulation_flags_ & SimulateFlags.ForceStep) != 0)
            Simulate(gameplay_parameter.process.time_step * gameplay_parameter.simulation.speed);
        return completed = true;
    }

    bool Add(SimulateFlags flags)
    {
        if (IsInitialized()) simulation_flags_ |= flags;
        return IsInitialized();
    }

    bool Restart(SimulateFlags flags)
    {
        if (IsInitialized()) simualte_counter_ = 0;
        return Add(flags);
    }

    void LookAhead(double time_step)
    {
        for (var i = 0; i < simulate_count_; i++)
        {
            if (simualte_counter_ >= limit_simulate_count_ || !StepAhead(time_step))
            {
                // The preview has reached its limit, or all balls rest: there is nothing more to show.
                simulation_flags_ &= ~SimulateFlags.ForceStep;
                return;
            }
            simualte_counter_++;
        }
    }

    bool StepAhead(double time_step)
    {
        simulation_physics_world_.Simulate(time_step);
        if (!StepBalls(time_step, time_step)) return false;
        for (var ball = 0; ball < gameplay_parameter.user.user_count; ball++)
            if (TestTargets(ball, out var target)) simulation_target_.PreOccupiedTarget(target);
        return true;
    }

    void PlayShot(double time_step)
    {
        for (var i = 0; i < simulate_count_ && simualte_counter_ < limit_simulate_count_; i++)
        {
            if (!StepShot(time_step)) return;
            simualte_counter_++;
        }
    }

    bool StepShot(double whole_step)
    {
        var time_step = whole_step;
        if (!TestApproachedCup(ref time_step)) return false;
        simulation_ball_.CalculateBound(time_step);
        simulation_physics_world_.Simulate(time_step);
        if (!StepBalls(whole_step, time_step)) return false;
        for (var ball = 0; ball < gameplay_parameter.user.user_count; ball++)
            if (TestTargets(ball, out var target) && !Acquire(ball, target)) return false;
        return true;
    }

    bool StepBalls(double begin_step, double time_step) =>
        simulation_ball_.BeginShootSimulate(simulation_flags_, begin_step) &&
        simulation_ball_.CalcUserOrientation(time_step) &&
        simulation_ball_.DispatchContactPhysicsWorld() &&
        simulation_ball_.BeginPhysicalState(simulation_flags_) &&
        simulation_ball_.DoStepUserSimulate(simulation_flags_, time_step);

    bool TestTargets(int ball, out int target)
    {
        simulation_ball_.GetPosition(ball, out kx.core.math.Vector3 position);
        simulation_ball_.GetRadius(ball, out var radius);
        simulation_target_.TestTargets(position, radius, out var hit, out target);
        return hit;
    }

    bool Acquire(int ball, int target)
    {
        if (!simulation_target_.AcquiredTarget(target, out var acquired)) return false;
        if (!acquired) return true;
        if (!simulation_ball_.SetAcquiredTarget(ball, target, true)) return false;
        if ((gameplay_parameter.rna_rule?.user & UserRules.RecoveryByTarget) > 0) simulation_ball_.AddLife(ball, 1);
        return simulation_target_.GetAbilityId(target, out var ability) &&
            (ability == rna.UniqueObject.kInvalidID || simulation_ball_.AddAbility(ball, ability, out _, out _));
    }

    bool TestApproachedCup(ref double time_step)
    {
        if (!simulation_ball_.GetPositionForActive(out kx.core.math.Vector3 position) || !simulation_ball_.GetRadiusForActive(out var radius) ||
            !simulation_ball_.GetNowVelocityForActive(out var velocity)) return false;
        var approached = simulation_cup_.TestTerritoryCup(position, radius, velocity * time_step);
        if (approached) time_step *= 0.5;
        if (approached == approached_cup_) return true;
        approached_cup_ = approached;
        ChangeApproachedCupEvent?.Invoke(approached);
        return true;
    }
}
