using Zarvo.Engine;

namespace com.tessarunvald.ui.game.hud00;

/// <summary>The power of version 0: a bar that fills and empties in a steady rhythm until the player lets go.</summary>
public sealed class Gauge : Component
{
    readonly PowerGauge _gauge = new();
    Animator _gauge_animator = null!;
    string? _latest_animation;
    /// <summary>How far the cycle of filling and emptying has come, in tiles.</summary>
    int _total_count;
    int _tile_count;
    double _power_gauge_interval;
    bool _playing, _locked;
    /// <summary>The tile at which the tutorial stops the bar.</summary>
    int? _lock_power;

    public Action? BeganUpCallback { get; set; }
    public Action? BeganDownCallback { get; set; }
    /// <summary>The power, from 0 to 1.</summary>
    public Action<double>? DecisionShootCallback { get; set; }
    public Action? LockGaugeCallback { get; set; }

    public bool PlayStart()
    {
        if (!Play("ui_in")) return false;
        _playing = true;
        _total_count = 0;
        _tile_count = 0;
        _power_gauge_interval = 0;
        return true;
    }

    public bool PlayCancel() => !_locked && Play("ui_out");

    public bool PlayDecision()
    {
        if (!Play("ui_decision")) return false;
        _lock_power = null;
        _locked = false;
        DecisionShootCallback?.Invoke(GetPowerRatio());
        return true;
    }

    public double GetPowerRatio() => _tile_count / (double)gameplay.power_gauge_count;

    public void NotifyRequestSelectPowerGauge(int power)
    {
        _lock_power = power;
        _locked = false;
    }

    public void NotifyRequestShoot() => PlayDecision();

    // Turns stand still while the player aims, so the rhythm goes by frames.
    protected override bool InternalSetupPhase() =>
        AddSetup(SetupGauge) && AddUpdate(PhaseCategories.TurnbaseIndependentUpdate, _ => Swing())
            && AddUpdate(PhaseCategories.TurnbaseIndependentUpdate, _ => Turn());

    protected override void InternalShutdown() => _gauge.Terminate();

    bool SetupGauge()
    {
        if (!Find(hud.Body.Bodies.Gauge, "", out _gauge_animator) || !_gauge.Initialize(_gauge_animator.Node, gameplay.power_gauge_count) ||
            !Find("gauge/gauge_locale", out Node place)) return false;
        _gauge_animator.Node.SetParent(place, keepWorld: false);
        _gauge_animator.Node.Position = Vec3.Zero;
        return true;
    }

    /// <summary>Stops the rhythm with a new animation; false when that was the latest already.</summary>
    bool Play(string animation)
    {
        if (!IsInitialized() || animation == _latest_animation) return false;
        _latest_animation = animation;
        _gauge_animator.Play(animation);
        _playing = false;
        return true;
    }

    void Swing()
    {
        if (!_playing) return;
        _gauge.SetPowerTile(_tile_count);
        if (!_locked && _tile_count == _lock_power)
        {
            _locked = true;
            LockGaugeCallback?.Invoke();
        }

        var max = (int)gameplay.power_gauge_count;
        for (; _power_gauge_interval >= 1; _power_gauge_interval--)
        {
            if (_total_count == 0) BeganUpCallback?.Invoke();
            else if (_total_count == max) BeganDownCallback?.Invoke();
            _total_count = (_total_count + 1) % (2 * max);
            _tile_count = max - Math.Abs(_total_count - max);
        }
        if (!_locked) _power_gauge_interval += gameplay.power_gauge_speed;
    }

    void Turn()
    {
        if (ball is { } balls && balls.GetAimingDirectionForActiveUser(out Vec3 direction))
            ScreenAngles.PointAlong(_gauge_animator.Node, direction, game_camera);
    }
}
