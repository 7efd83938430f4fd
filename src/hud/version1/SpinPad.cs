using kx.core.math;
using Zarvo.Engine;
using BaseAbility = rna.tessarunvald.simulation.Ball.BaseAbility;
using Triggers = com.tessarunvald.ui.game.hud00.AnimatorController.Triggers;

namespace com.tessarunvald.ui.game.hud01;

/// <summary>The spin pad. Like a track pad it counts how far the finger moves, not where it is; its cursor glides from step to step.</summary>
public sealed class Spin : hud00.Component
{
    public const int kDivisionCount = 12, kDefaultCount = 6;
    /// <summary>How far the cursor moves for each step, in units.</summary>
    const float kStep = 13;

    readonly Axis _horizontal = new(), _vertical = new();
    ImageSpin _image_spin = null!;
    Node _point = null!;
    bool _held;

    /// <summary>The horizontal and the vertical spin, each from −6 to 6.</summary>
    public Action<sbyte, sbyte>? RequestUpdateSpinPowerEvent { get; set; }

    public void NotifyStartAiming()
    {
        if (!IsInitialized()) return;
        InBaseAbility(BaseAbility.Ability1);
        ClearPower();
        Redraw();
    }

    public void NotifySelectedAimingAbility(BaseAbility base_ability) => InBaseAbility(base_ability);

    /// <summary>Shows the pad for a kind of shot. Only the flying one has vertical spin.</summary>
    public void InBaseAbility(BaseAbility base_ability)
    {
        if (!IsInitialized() || base_ability is not (BaseAbility.Ability1 or BaseAbility.Ability2)) return;
        _horizontal.enabled = true;
        _vertical.enabled = base_ability == BaseAbility.Ability2;
        Play("spin_mode", _vertical.enabled ? "spin_fly_mode" : "spin_ground_mode");
    }

    public void NotifyRequestPlayStartShootForActiveUser()
    {
        if (!IsInitialized()) return;
        DisableInteractable();
        _image_spin.ForceCancel();
        ShowHeld(false);
    }

    /// <summary>Takes over the hinted spin; the next frame asks the ball for it.</summary>
    public void NotifyTeachHint(int ball_index, uint ability_id, double angle, double power_ratio, int horizontal_spin_power, int vertical_spin_power)
    {
        if (!IsInitialized() || ball is not { } balls || !balls.AbilityIdToBaseAbility(ball_index, ability_id, out var base_ability)) return;
        InBaseAbility(base_ability);
        _horizontal.JumpTo(horizontal_spin_power);
        _vertical.JumpTo(vertical_spin_power);
        _horizontal.power = _vertical.power = sbyte.MinValue;
    }

    public void EnableHorizontal() => _horizontal.enabled = true;
    public void DisableHorizontal() => _horizontal.enabled = false;
    public void EnableVertical() => _vertical.enabled = true;
    public void DisableVertical() => _vertical.enabled = false;

    /// <summary>Goes back to no spin, without an event.</summary>
    public void ClearPower()
    {
        _horizontal.JumpTo(0);
        _vertical.JumpTo(0);
    }

    public void OnUpdateHorizontalSpinPower(sbyte power) => RequestUpdateSpinPowerEvent?.Invoke(power, _vertical.power);
    public void OnUpdateVerticalSpinPower(sbyte power) => RequestUpdateSpinPowerEvent?.Invoke(_horizontal.power, power);
    public void DoRequestUpdateSpinPower() => RequestUpdateSpinPowerEvent?.Invoke(_horizontal.power, _vertical.power);

    protected override void AfterIn() => EnableInteractable();

    protected override void AfterOut()
    {
        DisableInteractable();
        // The pad is on its way out already, and must not return to rest.
        if (_held) Play("spin_number", "ui_out");
        _held = false;
    }

    protected override void SetInteractable(bool interactable) => _image_spin.SetInteractable(interactable);

    protected override bool InternalSetupPhase() =>
        AddSetup(() => SetAnimationInfo("spin", Triggers.SpinIn, Triggers.SpinOut), FindNodes) &&
        AddUpdate(PhaseCategories.TurnbaseIndependentUpdate, _ => Glide());

    bool FindNodes()
    {
        const string labels = "spin/bg/spin_balloon/";
        if (!Find("spin/bg", out _image_spin) || !Find("spin/bg", out RectNode pad) || !Find("spin/bg/cursor", out _point) ||
            !Find(labels + "ground_minus_number", out _horizontal.minus_text) || !Find(labels + "ground_plus_number", out _horizontal.plus_text) ||
            !Find(labels + "fly_minus_number", out _vertical.minus_text) || !Find(labels + "fly_plus_number", out _vertical.plus_text)) return false;
        _image_spin.SetInteractable(false);
        _image_spin.StartDragEvent += () => ShowHeld(true);
        _image_spin.EndDragEvent += OnEndDrag;
        _image_spin.UpdateDigitRatioEvent += (_, _, diff_horizontal, diff_vertical) =>
        {
            _horizontal.target = Math.Clamp(_horizontal.target + diff_horizontal, 0, kDivisionCount);
            _vertical.target = Math.Clamp(_vertical.target + diff_vertical, 0, kDivisionCount);
        };
        return _image_spin.InitializeSpin(hud_camera, pad, _point) && _image_spin.SetupDigit(kDivisionCount);
    }

    /// <summary>The cursor settles on the step that it shows when the finger lifts.</summary>
    void OnEndDrag()
    {
        ShowHeld(false);
        _horizontal.target = _horizontal.active;
        _vertical.target = _vertical.active;
    }

    void ShowHeld(bool held)
    {
        if (held == _held) return;
        _held = held;
        Play("spin_number", held ? "ui_in" : "ui_out");
        Play("spin", held ? "fade_in" : "fade_out");
    }

    void Play(string layer, string state) => _main_animator.Play(state, _main_animator.LayerOf(layer));

    void Glide()
    {
        if (!(_horizontal.Glide() | _vertical.Glide())) return;
        DoRequestUpdateSpinPower();
        Redraw();
    }

    void Redraw()
    {
        _point.Position = new(kStep * _horizontal.power, kStep * _vertical.power, 0);
        _horizontal.ShowNumbers();
        _vertical.ShowNumbers();
    }

    /// <summary>One direction of spin. Its positions count steps from 0 to 12.</summary>
    sealed class Axis
    {
        public bool enabled;
        public double target = kDefaultCount, active = kDefaultCount;
        public sbyte power;
        public Text minus_text = null!, plus_text = null!;

        public void JumpTo(int spin)
        {
            power = (sbyte)Math.Clamp(spin, -kDefaultCount, kDefaultCount);
            target = active = power + kDefaultCount;
        }

        /// <summary>Goes half of the way to the target; true when that changes the power.</summary>
        public bool Glide()
        {
            if (enabled) active += (Scalar.Round(target) - active) * 0.5;
            else target = active = kDefaultCount;
            var before = power;
            power = (sbyte)(Scalar.Round(active) - kDefaultCount);
            return power != before;
        }

        public void ShowNumbers() => (minus_text.Content, plus_text.Content) = power < 0 ? (power.ToString(), "0") : ("0", power.ToString());
    }
}
