using kx.core.math;
using hid.touch;
using Zarvo.Engine;

namespace com.tessarunvald.ui.game;

/// <summary>While a steerable ability plays, a slide anywhere steers the ball and a tap yells it on.</summary>
public sealed class SlidePad : HudCOM
{
    readonly hud01.Animator _yell_animator = new();
    com.ui.SlidePad _slidePad = null!;
    HID? _hid;
    /// <summary>The ability that plays hears taps and slides.</summary>
    bool _enabled;
    /// <summary>A slide turns the ball. The plain shots only hear taps.</summary>
    bool _steers;
    /// <summary>A shot is under way.</summary>
    bool _active;
    /// <summary>A trick plays, or the ball rolls out after one. It hears no yell.</summary>
    bool _is_deaf;
    /// <summary>The player has yelled at a flying ball, which helps only if it lands at once.</summary>
    bool _yells_at_flight;
    Locks _lock;

    [Flags]
    public enum Locks { Unknown, Yale, SlidePad }

    enum YellAnimations { Heard, Unheard }

    /// <summary>A direction in the world, and whether the finger is still down.</summary>
    public Action<Vec3, bool>? AbilityOperationEvent { get; set; }
    public Action? RequestYaleEvent { get; set; }

    public void NotifyStartAiming()
    {
        _active = _is_deaf = false;
        _slidePad.ForceCancel();
    }

    public void NotifyStartSimulate() => _active = IsInitialized() && !IsOthersTurn;

    public void NotifyPlayAbility(int userId, uint abilityId)
    {
        if (_active && gameplay_parameter.database.ability?.parameters?.table?.GetValueOrDefault(abilityId) is { } row)
        {
            if (row.IsOperationMotion()) In();
            else Out();
            _is_deaf = !_enabled;
            _steers = row.physical_operation_rotate_speed != 0;
        }
    }

    public void NotifyCancelAbility(int userId, uint abilityId) => NotifyPlayAbility(userId, abilityId);

    public void NotifyStopAbility()
    {
        if (_active) NotifyCompletedSimulation();
    }

    public void NotifyCompletedSimulation()
    {
        Out();
        _is_deaf = false;
    }

    /// <summary>Shows at the ball that the player has yelled.</summary>
    /// <param name="heard">False when the last yell was too short a time ago for this one to count.</param>
    public void NotifyYell(bool heard, bool flies)
    {
        _yells_at_flight = heard && flies;
        ShowYell(heard && !flies);
    }

    /// <summary>A yell has pushed the ball.</summary>
    public void NotifyPlayedYell()
    {
        if (_yells_at_flight) ShowYell(helps: true);
        _yells_at_flight = false;
    }

    public bool LockYale() => SetLocks(_lock | Locks.Yale);
    public bool UnlockYale() => SetLocks(_lock & ~Locks.Yale);
    public bool LockSlidePad() => SetLocks(_lock | Locks.SlidePad);
    public bool UnlockSlidePad() => SetLocks(_lock & ~Locks.SlidePad);

    public void In() => _enabled = true;
    public void In(Vec2 position) => In();

    public void Out()
    {
        if (_enabled) _slidePad.NotifyEndedPan();
        _enabled = false;
    }

    public override bool InitialState()
    {
        _slidePad.ForceCancel();
        _enabled = _active = _is_deaf = false;
        _lock = Locks.Unknown;
        return true;
    }

    protected override int GetCapacityChild() => 1;
    protected override bool AddChildPhase() => (_slidePad = AddChild<com.ui.SlidePad>(0)!) != null;

    protected override bool SetupPhase() =>
        AddWait(Subscribe) && AddWait(FindYell) && AddUpdate(PhaseCategories.TurnbaseIndependentLateUpdate, _ => Steer());

    protected override void Shutdown()
    {
        _yell_animator.Terminate();
        if (_hid == null) return;
        _hid.BeganSlidePanEvent -= OnSlide;
        _hid.RecognizingSlidePanEvent -= OnSlide;
        _hid.EndedSlidePanEvent -= OnEndedSlide;
        _hid.RecognizedTapEvent -= OnTap;
    }

    bool Subscribe()
    {
        if (!coms.TryGet(COMs.UIHID, out _hid)) return false;
        _slidePad.SetCamera(hud_camera);
        // The viewer of a replay neither steers nor yells.
        if (gameplay_parameter.IsReplay()) return true;
        _hid.BeganSlidePanEvent += OnSlide;
        _hid.RecognizingSlidePanEvent += OnSlide;
        _hid.EndedSlidePanEvent += OnEndedSlide;
        _hid.RecognizedTapEvent += OnTap;
        return true;
    }

    /// <summary>Only version 1 of the HUD shows anything at the ball.</summary>
    bool FindYell()
    {
        if (Ready<hud.Body>(COMs.UIGameHUDBody) is not { } body) return false;
        return !body.GetAnimator(hud.Body.Bodies.Pull, out var animator) || _yell_animator.Initialize(animator) &&
            _yell_animator.AddAnimation((int)YellAnimations.Heard, "yell", "heard") &&
            _yell_animator.AddAnimation((int)YellAnimations.Unheard, "yell", "unheard");
    }

    bool SetLocks(Locks locks)
    {
        if (IsInitialized()) _lock = locks;
        return IsInitialized();
    }

    bool Allows(Locks action) => _enabled && _active && (_lock & action) == 0;

    void OnSlide(GesturePan pan)
    {
        if (_steers && Allows(Locks.SlidePad)) _slidePad.NotifyBeganPan(pan.start_position.X, pan.start_position.Y);
    }

    void OnEndedSlide(GesturePan pan)
    {
        if (!_steers || !Allows(Locks.SlidePad)) return;
        _slidePad.NotifyEndedPan();
        AbilityOperationEvent?.Invoke(Vec3.Zero, false);
    }

    void OnTap(GestureTap tap)
    {
        if (Allows(Locks.Yale)) RequestYaleEvent?.Invoke();
        else if (_is_deaf) ShowYell(helps: false);
    }

    void ShowYell(bool helps)
    {
        if (_active) _yell_animator.Play((int)(helps ? YellAnimations.Heard : YellAnimations.Unheard));
    }

    /// <summary>Steers the ball in the direction of the slide; up on the screen is where the camera looks.</summary>
    void Steer()
    {
        if (!_slidePad.IsEnableDirection() || _slidePad.direction == Vec2.Zero) return;
        simulation.Math.Turn(new(game_camera.Node.Forward with { Y = 0 }), ScreenAngles.Of(_slidePad.direction.Normalized), out var direction);
        AbilityOperationEvent?.Invoke(direction.ToEngine(), true);
    }
}
