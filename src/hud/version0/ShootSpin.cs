/*
 * Listens to a vertical and a horizontal slider and reports both values together whenever either
 * raises its event. Setup waits until both sliders are ready. After that, the choice of shot
 * decides which sliders are shown, and a hint places them silently.
 */
using BaseAbility = rna.tessarunvald.simulation.Ball.BaseAbility;

namespace com.tessarunvald.ui.game.hud00;

/// <summary>Joins the two spin sliders into one pair of values, and shows those that the chosen kind of shot has.</summary>
public sealed class ShootSpin : HudCOM
{
    Spin _vertical_spin = null!, _horizontal_spin = null!;

    /// <summary>The horizontal and the vertical spin, each from −6 to 6.</summary>
    public Action<sbyte, sbyte>? UpdateSpinPowerEvent { get; set; }

    public void NotifyStartAiming()
    {
        // Each ClearPower raises its slider's event, so listeners hear twice: first with the
        // vertical spin at 0 and the old horizontal one, then with both at 0.
        if (!IsInitialized()) return;
        _vertical_spin.ClearPower();
        _horizontal_spin.ClearPower();
    }

    public void NotifySelectedAimingAbility(BaseAbility base_ability)
    {
        if (!IsInitialized() || base_ability is not (BaseAbility.Ability1 or BaseAbility.Ability2)) return;
        // Only Ability2 has vertical spin; the horizontal slider comes in for both.
        if (base_ability == BaseAbility.Ability2) _vertical_spin.In();
        else _vertical_spin.Out();
        _horizontal_spin.In();
    }

    /// <summary>Moves the sliders to the hinted spin, without an event.</summary>
    public void NotifyTeachHint(int ball_index, uint ability_id, double angle, double power_ratio, int horizontal_spin_power, int vertical_spin_power)
    {
        if (!IsInitialized() || ball is not { } balls || !balls.AbilityIdToBaseAbility(ball_index, ability_id, out var base_ability)) return;
        // This brings in the sliders that suit the hinted ability before they are moved.
        NotifySelectedAimingAbility(base_ability);
        _vertical_spin.SetPower((sbyte)vertical_spin_power);
        _horizontal_spin.SetPower((sbyte)horizontal_spin_power);
    }

    public void DoUpdateSpinPower()
    {
        if (IsInitialized() && _horizontal_spin.GetActivePower(out var horizontal) && _vertical_spin.GetActivePower(out var vertical))
            UpdateSpinPowerEvent?.Invoke(horizontal, vertical);
    }

    protected override bool SetupPhase() => AddWait(Subscribe);

    bool Subscribe()
    {
        // Nothing is stored or subscribed until both sliders are ready, so a call that returns
        // false leaves no handler behind.
        if (Ready<Spin>(COMs.UIGameHUD00FrontSpin) is not { } front || Ready<Spin>(COMs.UIGameHUD00SideSpin) is not { } side) return false;
        _vertical_spin = front;
        _horizontal_spin = side;
        front.UpdateSpinPowerEvent += _ => DoUpdateSpinPower();
        side.UpdateSpinPowerEvent += _ => DoUpdateSpinPower();
        return true;
    }
}
