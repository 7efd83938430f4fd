using Zarvo.Engine;
using Triggers = com.tessarunvald.ui.game.hud00.AnimatorController.Triggers;

namespace com.tessarunvald.ui.game.hud00;

/// <summary>One spin slider of version 0, from −6 at its bottom to 6 at its top.</summary>
/// <param name="name">The name of its layer. The names of its node and of its knob's layer and state begin with it.</param>
public abstract class Spin(string name, Triggers in_trigger, Triggers out_trigger) : Component
{
    public const int kDivisionCount = 12, kDefaultCount = 6;

    Image _image = null!, _point_button = null!;
    ImageSlider _image_slider = null!;
    sbyte _power;

    public event Action<sbyte>? UpdateSpinPowerEvent;

    /// <summary>Goes back to no spin. This always raises the event.</summary>
    public bool ClearPower()
    {
        if (!SetPower(0)) return false;
        UpdateSpinPowerEvent?.Invoke(0);
        return true;
    }

    /// <summary>Moves the knob without raising the event.</summary>
    public bool SetPower(sbyte power)
    {
        if (!IsInitialized()) return false;
        _power = power;
        _image_slider.SetRatio((power + kDefaultCount) / (double)kDivisionCount);
        return true;
    }

    public bool GetActivePower(out sbyte power)
    {
        power = _power;
        return IsInitialized();
    }

    protected override void AfterIn() => EnableInteractable();
    protected override void AfterOut() => DisableInteractable();

    protected override void SetInteractable(bool interactable)
    {
        _image.TakesTouches = _point_button.Enabled = interactable;
        _image_slider.SetInteractable(interactable);
    }

    protected override bool InternalSetupPhase() => AddSetup(() => SetAnimationInfo(name, in_trigger, out_trigger), SetupSlider);

    bool SetupSlider()
    {
        if (!Find($"handle/button_root/{name}_bar/bar", out _image) || !Find(_image.Node, "", out _image_slider) ||
            !Find(_image.Node, "point_root/point/button", out _point_button)) return false;
        _image_slider.InitializeSlider(
            ImageSlider.Types.Vertical, hud_camera, _image.Rect, _point_button.Rect, _main_animator, name + "_position", name + "_button_position");
        _image_slider.SetupDigit(kDivisionCount);
        _image_slider.UpdateDigitRatioEvent += OnUpdateDigitRatio;
        SetInteractable(false);
        return true;
    }

    void OnUpdateDigitRatio(int digit)
    {
        var power = (sbyte)(digit - kDefaultCount);
        if (power == _power) return;
        _power = power;
        UpdateSpinPowerEvent?.Invoke(power);
    }
}

/// <summary>Top and back spin, which only a flying shot has.</summary>
public sealed class FrontSpin() : Spin("front_spin", Triggers.FrontSpinIn, Triggers.FrontSpinOut);

/// <summary>Spin to the left and right.</summary>
public sealed class SideSpin() : Spin("side_spin", Triggers.SideSpinIn, Triggers.SideSpinOut);
