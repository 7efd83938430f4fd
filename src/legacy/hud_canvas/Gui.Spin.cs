/*
 * Turns clicks on the pad's arrows into whole steps of spin and reports them through
 * update_spin_event_. SetupSpin builds spin_directions_ from kSpinDirections and connects the
 * clicks; OnSpinMode opens and closes the pad. SpinHorizontal and SpinVertical choose the values
 * of the present shot type by fly_mode_, and UpdateSpinUI redraws the lit steps from them after a
 * change.
 */
using static com.ingame.hud.legacy.Gui.TransitionType;

namespace com.ingame.hud.legacy;

// The spin pad: four arrows with six steps each, around a circle that clears the spin. Each shot type keeps its own spin.
public sealed partial class Gui
{
    /// <summary>
    /// Both the limit of the spin in each direction and the number of step images that UpdateSpinUI
    /// walks through.
    /// </summary>
    public const int SpinGaugeUnit = 6;
    /// <summary>One step as a share of the full spin.</summary>
    public const double SpinPowerUnit = 1.0 / SpinGaugeUnit;
    public const float SpinCenterRadius = 75, SpinGoroAlpha = 0.3334f;
    public const string SpinButton = "spin", SpinOff = "spin_off", SpinRoot = "spin_root", SpinCenter = "spin_center";

    readonly List<SpinDirection> spin_directions_ = [];
    bool spin_mode_;
    // Positive to the right and up.
    int goro_spin_horizontal_, fly_spin_horizontal_, fly_spin_vertical_;
    RectNode? spin_root_;
    Image? spin_center_;

    sealed record SpinDirection(int horizontal, int vertical, Image background, Image[] steps, Image arrow);

    /// <summary>
    /// Returns a reference, so assigning to it writes the field of the present shot type.
    /// </summary>
    ref int SpinHorizontal => ref fly_mode_ ? ref fly_spin_horizontal_ : ref goro_spin_horizontal_;
    int SpinVertical => fly_mode_ ? fly_spin_vertical_ : 0;

    bool SetupSpin()
    {
        spin_root_ = canvas_base_canvas_!.GetRectTransform(SpinRoot);
        if (spin_root_ == null) return false;
        foreach (var (horizontal, vertical, background_name, step_names, arrow_name) in kSpinDirections)
        {
            if (!(Find(background_name, out Image? background) && FindAll(step_names, out var steps) && Find(arrow_name, out Image? arrow)))
                return false;
            spin_directions_.Add(new(horizontal, vertical, background, steps, arrow));
            OnClick(arrow, () => OnSpinDirection(horizontal, vertical));
        }
        if (!Find(SpinCenter, out spin_center_) || !GuiUtility.SetCircleCollision(spin_center_, SpinCenterRadius)) return false;
        OnClick(spin_center_, SetNowSpinReset);
        return true;
    }

    void OnSpinMode()
    {
        // Opening is accepted only in GuideOpV and closing only in SpinOpV; a press at another
        // time is dropped.
        if (!IsIn(spin_mode_ ? SpinOpV : GuideOpV)) return;
        spin_mode_ = !spin_mode_;
        // This enables every step image, so it must come before the two updates that switch off
        // the unlit ones. On closing, spin_mode_ is already false and no step stays lit.
        SetSpinVisible(true);
        UpdateSpinType();
        UpdateSpinUI();
        Pass(spin_mode_ ? InGuideToSpinOpV : InSpinToGuideOpV);
    }

    void OnSpinDirection(int horizontal, int vertical)
    {
        // At the limit a further click changes nothing: 6 + 1 is clamped back to 6. The event is
        // still raised.
        SpinHorizontal = Math.Clamp(SpinHorizontal + horizontal, -SpinGaugeUnit, SpinGaugeUnit);
        // Without the test, clicks during a rolling shot would alter the spin stored for the
        // flying one.
        if (fly_mode_) fly_spin_vertical_ = Math.Clamp(fly_spin_vertical_ + vertical, -SpinGaugeUnit, SpinGaugeUnit);
        OnUpdateSpinEvent();
    }

    void OnUpdateSpinEvent()
    {
        update_spin_event_?.Invoke((sbyte)SpinHorizontal, (sbyte)SpinVertical);
        UpdateSpinUI();
    }

    /// <summary>Clears the spin of the present shot type.</summary>
    void SetNowSpinReset()
    {
        update_spin_event_?.Invoke(0, 0);
        // The spin of the other shot type stays; ResetSpin is what clears both.
        SpinHorizontal = 0;
        if (fly_mode_) fly_spin_vertical_ = 0;
        UpdateSpinUI();
    }

    void UpdateSpinUI()
    {
        foreach (var direction in spin_directions_)
        {
            // The product is positive only on the side the spin points to. With a horizontal spin
            // of -3, left gets (-1) * (-3) = 3 and lights steps 0 to 2, right gets -3 and lights
            // none, and up and down ignore it.
            var lit = spin_mode_ ? direction.horizontal * SpinHorizontal + direction.vertical * SpinVertical : 0;
            for (var i = 0; i < SpinGaugeUnit; i++) direction.steps[i].Enabled = i < lit;
        }
    }

    /// <summary>Dims up and down for the rolling shot, which takes no such spin.</summary>
    void UpdateSpinType()
    {
        foreach (var direction in spin_directions_.Where(direction => direction.vertical != 0))
        {
            direction.background.Colour = Colour.White.WithAlpha(fly_mode_ ? 1 : SpinGoroAlpha);
            // Only hides. For the flying shot UpdateSpinUI decides which steps are lit.
            if (!fly_mode_) Show(false, direction.steps);
        }
    }

    void UpdateSpinUIRotation(double angle)
    {
        if (spin_root_ != null) HandleAngles.TurnTo(spin_root_, angle);
    }

    void SetSpinVisible(bool visible)
    {
        foreach (var direction in spin_directions_) Show(visible, [direction.background, direction.arrow, .. direction.steps]);
        Show(visible, spin_center_);
    }

    void ResetSpin(bool visible)
    {
        // Clears the values without raising update_spin_event_.
        goro_spin_horizontal_ = fly_spin_horizontal_ = fly_spin_vertical_ = 0;
        SetSpinVisible(visible);
    }

    void TermSpin()
    {
        spin_directions_.Clear();
        spin_root_ = null;
        spin_center_ = null;
    }
}
