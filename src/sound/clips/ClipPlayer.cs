/*
 * Turns the events of a shot into clip ids and plays them from a ClipSet that one of the setup
 * phases creates. Each play and stop goes through GetClip, so a notification that comes before
 * initialization or after Shutdown has no effect. Two ids are remembered between calls: the hum of
 * the spin, which NotifyBallPlayAbility chooses and UpdateSpinPhase stops and restarts, and the
 * wind, which the next wind has to stop.
 */
using BaseAbility = rna.tessarunvald.simulation.Ball.BaseAbility;

namespace com.tessarunvald.sound;

/// <summary>Plays the sounds of ball, gimmicks and shot controls when the observers of a game tell it what happened.</summary>
public sealed class ClipPlayer : COM
{
    /// <summary>
    /// The number of GetAbility clips. The first seven form the repeating scale, so the modulus in
    /// PlayAcquiredTarget is one less.
    /// </summary>
    public const int CapacityGetAbility = 8;

    ClipSet? _clipSet;
    /// <summary>
    /// Clips.Unknown, the default value, means that nothing is remembered; playing or stopping it
    /// does nothing.
    /// </summary>
    Clips _idleSpinClip, _playedWind;
    /// <summary>
    /// Reused for each play. Clip.Play reads the pitch at once, so a later change does not touch a
    /// sound already started.
    /// </summary>
    Clip.PlayParameter? _acquiredTargetParameter, _pullPlayParameter;

    public void NotifyBallAcquiredTarget(int ballId)
    {
        if (TryGetBall(ballId, out var balls, out var index) && balls.GetBallCurrentAcquiredTargetCount(index, out var count))
            PlayAcquiredTarget(count);
    }

    /// <summary>Plays the note of the n-th target of a shot: seven rising notes, the same an octave higher, then the top note.</summary>
    public void PlayAcquiredTarget(int count)
    {
        // The parameter is null until SetupBallPhase has run and again after ShutdownForBall,
        // which mutes these notes alone.
        if (count <= 0 || _acquiredTargetParameter == null) return;
        // Counts 3 and 10 both give GetAbility3, as 2 % 7 and 9 % 7 are 2, but at pitch 1 and 2.
        // From 16 on it is GetAbility8 at pitch 2.
        _acquiredTargetParameter.pitch = count < CapacityGetAbility ? 1 : 2;
        var note = count >= 2 * CapacityGetAbility ? Clips.GetAbility8 : Clips.GetAbility1 + (count - 1) % (CapacityGetAbility - 1);
        ForcePlayClip(note, _acquiredTargetParameter);
    }

    /// <summary>Plays the shot, and the hum of its spin until that is cancelled.</summary>
    public void NotifyBallPlayAbility(int ballId, uint abilityId)
    {
        // Comes before the checks, so the hum of the last shot ends even when this ability turns
        // out to play nothing.
        NotifyBallCancelSpin(ballId);
        if (!TryGetBall(ballId, out var balls, out var index)) return;
        // Only the success of the two lookups counts here; their results are discarded.
        if (!balls.IsTechnicalPointAbilityWithUserId(ballId, abilityId, out _) || !balls.IsCharacterAbilityWithUserId(ballId, abilityId, out _))
            return;
        if (!balls.IsBaseAbility(index, abilityId, out var is_base, out var ability) || !is_base) return;
        if (!balls.IsBallFirstSideSpin(index, out var side) || !balls.IsBallFirstFrontAndBackSpin(index, out var front_or_back)) return;

        (var shot, _idleSpinClip) = ability switch
        {
            BaseAbility.Ability1 when side => (Clips.PlayShoot, Clips.PlayIdleGroundSpin),
            BaseAbility.Ability2 when side || front_or_back => (Clips.PlayActionFlySpin, Clips.PlayIdleFlySpin),
            _ => (Clips.PlayShoot, Clips.Unknown),
        };
        PlayClip(shot);
        // Clips.Unknown for a shot without a hum, which GetClip refuses. Ability1 without side
        // spin, for example, takes the last arm: PlayShoot and no hum.
        PlayClip(_idleSpinClip);
    }

    /// <summary>
    /// The id is not read, since one hum is remembered for all balls; UpdateSpinPhase can therefore
    /// pass 0.
    /// </summary>
    public void NotifyBallCancelSpin(int ballId)
    {
        AllStopClip(_idleSpinClip);
        _idleSpinClip = Clips.Unknown;
    }

    public void NotifyBallCancelAbility(int ballIndex) => NotifyBallCancelSpin(ballIndex);
    public void NotifyBallPlayYell(int ballId) => PlayClip(Clips.PlayYell);
    public void NotifyBallCupIn(int ballId) => PlayClip(Clips.CupIn);
    public void NotifyBallInWarp(int ballId) => PlayClip(Clips.InWarp);
    public void NotifyBallInConveyor(int ballId) => PlayClip(Clips.InConveyor);
    public void NotifyBallReturnOB(int ballIndex) => PlayClip(Clips.ReturnOB);

    public void NotifyBallOutConveyor(int ballId)
    {
        // The inside sound may still be running when the ball leaves; without the stop both would
        // be heard together.
        AllStopClip(Clips.InConveyor);
        PlayClip(Clips.OutConveyor);
    }

    /// <param name="enabled">False when the ball leaves the cup's surroundings without dropping in.</param>
    public void NotifyApproachedCup(bool enabled)
    {
        if (!enabled) PlayClip(Clips.UnapproachedCup);
    }

    public void NotifyPlayWind(kx.core.math.Vector3 direction, int power)
    {
        // The old wind stops even when the new power lies outside 1 to 6, which leaves silence.
        AllStopClip(_playedWind);
        // Integer division lets two powers share a clip: 1 and 2 give PlayWindLow, 3 and 4
        // PlayWindMid, 5 and 6 PlayWindHigh. The three ids must stay consecutive in Clips.
        var wind = power is >= 1 and <= 6 ? Clips.PlayWindLow + (power - 1) / 2 : Clips.Unknown;
        _playedWind = PlayClip(wind) ? wind : Clips.Unknown;
    }

    public void NotifyBeganGaugeUp() => PlayClip(Clips.HUDPowerGaugeUp);
    public void NotifyBeganGaugeDown() => PlayClip(Clips.HUDPowerGaugeDown);

    public void NotifyDecisionShoot()
    {
        if (AllStopClip(Clips.HUDPowerGaugeUp)) AllStopClip(Clips.HUDPowerGaugeDown);
    }

    public void NotifyStaminaBeganOut() => PlayClip(Clips.HUDOutHeart);

    /// <summary>Plays a click whose pitch rises from 0.5 to 2 while the size of the pull goes from 0 to 1.</summary>
    public void NotifyPullBrandish(double size)
    {
        if (_pullPlayParameter == null) return;
        // The size is not clamped; 0.5 gives a pitch of 1.25.
        _pullPlayParameter.pitch = (float)(0.5 + 1.5 * size);
        ForcePlayClip(Clips.Guideline, _pullPlayParameter);
    }

    public void NotifyUpdateSpinPower() => NotifyPullBrandish(0);
    public void NotifySelectedAbility() => ForcePlayClip(Clips.ReplaceAbility);
    public void NotifyPreShoot() => ForcePlayClip(Clips.SelectPull);
    public void NotifyPreCancelShoot() => ForcePlayClip(Clips.ReleasePull);
    public void NotifyReadyShoot() => ForcePlayClip(Clips.ReadyPull);
    public void NotifyCancelShoot() => ForcePlayClip(Clips.CancelPull);

    public bool GetClip(Clips clipId, [NotNullWhen(true)] out Clip? clip)
    {
        // Set first because the chain below may end before ClipSet.GetClip assigns it.
        clip = null;
        return CheckInitialized() && _clipSet != null && _clipSet.GetClip(clipId, out clip);
    }

    public bool PlayClip(Clips clipId, Clip.PlayParameter? playParameter = null) => GetClip(clipId, out var clip) && clip.Play(playParameter);

    /// <summary>True whenever the clip exists, playing or not.</summary>
    public bool AllStopClip(Clips clipId)
    {
        if (!GetClip(clipId, out var clip)) return false;
        // Ends one play, the oldest. That silences a clip of Length 1, while one with more room
        // may sound on.
        clip.AllStop();
        return true;
    }

    /// <summary>Stops the clip and plays it from the start.</summary>
    public bool ForcePlayClip(Clips clipId, Clip.PlayParameter? playParameter = null) => AllStopClip(clipId) && PlayClip(clipId, playParameter);

    public void ShutdownForHUD() => _pullPlayParameter = null;
    public void ShutdownForBall() => _acquiredTargetParameter = null;

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, CreateClipSetPhase) && AddPhase(PhaseCategories.Initialize, SetupBallPhase) &&
        AddPhase(PhaseCategories.Initialize, SetupHUDPhase) && AddPhase(PhaseCategories.TurnbaseIndependentUpdate, UpdateSpinPhase);

    protected override void Shutdown()
    {
        ShutdownForHUD();
        ShutdownForBall();
        _clipSet?.Shutdown();
        _clipSet = null;
    }

    /// <summary>
    /// Completed once the loads have started, not when they have ended; until its clip arrives, a
    /// sound is dropped by PlayClip.
    /// </summary>
    bool CreateClipSetPhase(double time_step, out bool completed) => completed = (_clipSet = new()).Initialize();

    bool SetupBallPhase(double time_step, out bool completed)
    {
        _acquiredTargetParameter = new();
        return completed = true;
    }

    bool SetupHUDPhase(double time_step, out bool completed)
    {
        _pullPlayParameter = new();
        return completed = true;
    }

    /// <summary>The hum of the spin is heard only while the ball moves: not in a pause, nor while the cup appears.</summary>
    bool UpdateSpinPhase(double time_step, out bool completed)
    {
        completed = true;
        if (_idleSpinClip == Clips.Unknown || !coms.TryGet(COMs.SimulationShootSimulator, out simulation.ShootSimulator? simulator)) return true;
        // The end of the shot forgets the hum. A hold or a pause only stops it and keeps the id,
        // so a later run starts it again. PlayClip may be called on every run because both hums
        // have Length 1: while one plays, a second play is refused.
        if (!simulator.is_playing_shot) NotifyBallCancelSpin(0);
        else if (simulator.is_held || (coms.TryGet(COMs.GamePlayer, out game.Player? player) && player.IsPause())) AllStopClip(_idleSpinClip);
        else PlayClip(_idleSpinClip);
        return true;
    }

    bool TryGetBall(int ballId, [NotNullWhen(true)] out simulation.Ball? balls, out int index)
    {
        balls = null;
        index = 0;
        return CheckInitialized() && coms.TryGet(COMs.SimulationBall, out balls)
            && balls.IsInitialized() && balls.UserIdToUserIndex(ballId, out index);
    }
}
