/*
 * Keeps separate spins for Golo and Fly shots and shows those of the current type on four buttons
 * and their lamps. A released button calls Step, which moves the spin of shot_type_ and then calls
 * Refresh; SetSpin, ResetSpin and ChangeShotType end there too. Refresh applies the limits,
 * redraws buttons and lamps and raises UpdateSpinGaugeEvent, so a changed spin is seen only
 * through it. Init has to come first, as it fills sides_ and sets the limits.
 */
using com.hud.component;
using static com.ingame.hud.Defines.AnimationTrigger;
using Motions = dna.ingame.Avatar.Motions;
using OperationLimit = state.ingame.GamePlay.OperationLimit;

namespace com.ingame.hud;

/// <summary>Four buttons that set the spin in whole steps, with six lamps each. Rolling and flying shots keep their own spin.</summary>
public sealed class Spin : Component
{
    /// <summary>
    /// Lamps on each side, and the furthest a press can take a spin either way.
    /// </summary>
    public const sbyte kNumSpin = 6;
    const float kGoloVerticalAlpha = 0.3f;

    /// <summary>Left, right, top and bottom: the letters in the names of their nodes, and the step that each button makes.</summary>
    static readonly (string Name, int Horizontal, int Vertical)[] kSides = [("L", -1, 0), ("R", 1, 0), ("Fr", 0, 1), ("B", 0, -1)];

    readonly List<Side> sides_ = [];
    Motions shot_type_;
    OperationLimit operation_limit_;
    bool enabled_, appeared_, onetime_disabled_;
    // Positive to the right and to the top.
    sbyte golo_horizontal_, fly_horizontal_, fly_vertical_;
    Canvas? com_canvas_;

    /// <summary>The horizontal and the vertical spin, after every refresh.</summary>
    public event Action<sbyte, sbyte>? UpdateSpinGaugeEvent;

    sealed record Side(int horizontal, int vertical, ImageButton? button, com.hud.component.Image?[] lamps);

    /// <summary>
    /// A type other than these two reads as 0, whatever the fields still hold.
    /// </summary>
    sbyte Horizontal => shot_type_ switch { Motions.Fly => fly_horizontal_, Motions.Golo => golo_horizontal_, _ => 0 };
    sbyte Vertical => shot_type_ == Motions.Fly ? fly_vertical_ : (sbyte)0;

    public bool Init(Canvas? com_canvas, OperationLimit operation_limit)
    {
        if (com_canvas == null) return Error("Invalid variables");
        com_canvas_ = com_canvas;
        operation_limit_ = operation_limit;
        if (SetupComponents(com_canvas.canvas) && ResetSpin()) return SetEnabled(true);
        Term();
        return Error("Failed to setup components");
    }

    /// <summary>Clears the spin after its refresh, so the lamps show the old spin until the next one.</summary>
    public override bool InitialState()
    {
        if (!ChangeShotType(Motions.Golo)) return Error("failed to set type");
        // Comes after the type change, whose refresh may still play the panel out if it is on
        // show.
        appeared_ = false;
        golo_horizontal_ = fly_horizontal_ = fly_vertical_ = 0;
        return true;
    }

    public bool SetEnabled(bool enabled)
    {
        enabled_ = enabled;
        if (enabled) AttachEvent();
        else DetachEvent();
        return true;
    }

    public bool AttachEvent()
    {
        if (enabled_) sides_.ForEach(side => side.button?.AttachEvent());
        // Tells whether the sides exist, not whether their buttons were attached.
        return sides_.Count > 0;
    }

    public bool DetachEvent()
    {
        sides_.ForEach(side => side.button?.DetachEvent());
        return sides_.Count > 0;
    }

    /// <summary>False for a type that is neither the rolling nor the flying shot.</summary>
    public bool ChangeShotType(Motions shot_type)
    {
        // The type is kept even if Refresh refuses it. The spin then reads as 0, while buttons,
        // lamps and listeners stay with what they last got.
        shot_type_ = shot_type;
        return Refresh();
    }

    public bool ResetSpin()
    {
        // Cleared before the refresh, unlike in InitialState, so the lamps go out and the
        // listeners get 0 at once.
        golo_horizontal_ = fly_horizontal_ = fly_vertical_ = 0;
        return ChangeShotType(Motions.Golo);
    }

    public void SetSpin(sbyte horizontal_spin, sbyte vertical_spin) => SetSpin(horizontal_spin, vertical_spin, shot_type_);

    /// <summary>Positive is right and top. The values are not limited to six steps.</summary>
    public void SetSpin(sbyte horizontal_spin, sbyte vertical_spin, Motions shot_type)
    {
        if (shot_type == Motions.Fly)
        {
            fly_horizontal_ = horizontal_spin;
            fly_vertical_ = vertical_spin;
        }
        else
        {
            // Any type but Fly lands here, and its vertical value is dropped.
            golo_horizontal_ = horizontal_spin;
        }
        ChangeShotType(shot_type);
    }

    public bool GetHorizontalSpinPower(out sbyte power)
    {
        power = Horizontal;
        return true;
    }

    public bool GetVerticalSpinPower(out sbyte power)
    {
        power = Vertical;
        return true;
    }

    /// <summary>The buttons do nothing until it is cleared again.</summary>
    public bool SetOneTimeDisabled(bool disabled)
    {
        // Only Step reads this flag, so SetSpin and ResetSpin still work meanwhile. A press does
        // not clear it.
        onetime_disabled_ = disabled;
        return true;
    }

    public bool PlayAppear() => Play("spin_ui_in", appeared: true);
    public bool PlayLeave() => Play("spin_ui_out", appeared: false);

    protected override void Term()
    {
        DetachEvent();
        sides_.Clear();
        UpdateSpinGaugeEvent = null;
    }

    bool SetupComponents(com.hud.Canvas? canvas)
    {
        if (canvas == null) return Error("Do not initialized");
        sides_.Clear();
        foreach (var (name, horizontal, vertical) in kSides)
        {
            var path = $"footer_hundle_root/controller_guide/controller_spin_btn_{name}_root/controller_spin_btn_{name}";
            // The loop variables are new in each round, so each lambda keeps the step of its own
            // button. It is passed as the released handler: the spin moves when the button is let
            // go.
            sides_.Add(new(horizontal, vertical, canvas.FindButton(path, null, () => Step(horizontal, vertical)),
                [.. Enumerable.Range(1, kNumSpin).Select(lamp => canvas.FindImage($"controller_spin_on_{name}_{lamp:D2}"))]));
        }
        return !canvas.HasSetupError();
    }

    bool Play(string trigger, bool appeared)
    {
        if (com_canvas_ == null) return false;
        com_canvas_.Play(trigger);
        appeared_ = appeared;
        return true;
    }

    void Step(int horizontal, int vertical)
    {
        if (onetime_disabled_) return;
        // Limits are not tested here, because Refresh sets a limited spin back to 0. With Golo,
        // the top and bottom buttons bring a horizontal step of 0 and move nothing, though the
        // event is still raised.
        if (shot_type_ == Motions.Golo) Move(ref golo_horizontal_, horizontal);
        if (shot_type_ == Motions.Fly)
        {
            Move(ref fly_horizontal_, horizontal);
            Move(ref fly_vertical_, vertical);
        }
        Refresh();

        static void Move(ref sbyte spin, int step)
        {
            // A step of 0 skips the clamp too, so a vertical press leaves a horizontal spin beyond
            // six as SetSpin stored it. A step down from 8 gives 7 and is clamped to 6.
            if (step != 0) spin = (sbyte)Math.Clamp(spin + step, -kNumSpin, kNumSpin);
        }
    }

    /// <summary>
    /// Each of these tests includes the shot type, so a limit for one type leaves the spin of the
    /// other alone.
    /// </summary>
    bool IsLimitedGoloHorizontalSpin() => shot_type_ == Motions.Golo && operation_limit_.HasFlag(OperationLimit.HorizontalSpinForGoloShoot);
    bool IsLimitedFlyHorizontalSpin() => shot_type_ == Motions.Fly && operation_limit_.HasFlag(OperationLimit.HorizontalSpinForFlyShoot);
    bool IsLimitedFlyVerticalSpin() => shot_type_ == Motions.Fly && operation_limit_.HasFlag(OperationLimit.VerticalSpinForFlyShoot);

    bool Refresh()
    {
        if (shot_type_ is not (Motions.Golo or Motions.Fly)) return false;
        // Done before the lamps and the event, which must not show a spin that is limited.
        if (IsLimitedGoloHorizontalSpin()) golo_horizontal_ = 0;
        if (IsLimitedFlyHorizontalSpin()) fly_horizontal_ = 0;
        if (IsLimitedFlyVerticalSpin()) fly_vertical_ = 0;

        foreach (var (horizontal, vertical, button, lamps) in sides_)
        {
            var is_limited = vertical != 0 ? IsLimitedFlyVerticalSpin() : IsLimitedGoloHorizontalSpin() || IsLimitedFlyHorizontalSpin();
            button?.PlayAnimation(is_limited ? kDisabled : kNormal);
            // The product is the spin towards this side. At a horizontal spin of -3 the left side
            // gets 3 and lights its first three lamps, while the right side gets -3 and lights
            // none.
            for (var i = 0; i < lamps.Length; i++) lamps[i]?.SetEnabled(i < horizontal * Horizontal + vertical * Vertical);
            if (vertical != 0) button?.image?.image?.Colour = Colour.White.WithAlpha(shot_type_ == Motions.Fly ? 1 : kGoloVerticalAlpha);
        }

        // Plays the panel out when no direction is left to set: Golo has only the horizontal one,
        // Fly must have lost both. PlayLeave clears appeared_, so later refreshes do not play it
        // again.
        if (appeared_ && (IsLimitedGoloHorizontalSpin() || IsLimitedFlyHorizontalSpin() && IsLimitedFlyVerticalSpin())) PlayLeave();
        UpdateSpinGaugeEvent?.Invoke(Horizontal, Vertical);
        return true;
    }
}
