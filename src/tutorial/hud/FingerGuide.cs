/*
 * Routes the finger events of a script player to a single finger widget, so a new gesture replaces
 * the target of the one before.
 */
namespace com.tutorial.hud;

/// <summary>Shows the gestures of a script with one finger.</summary>
public class Finger : Guide
{
    com.Finger? finger_;

    public bool InitializeFinger(Player? player) => Bind(player);

    protected override int GetCapacityChild() => 1;
    protected override bool AddChildPhase() => (finger_ = AddWidget<com.Finger>(0, Orders.Finger)) != null;
    protected override void Finish() => finger_ = null;

    protected override void Register(Player player)
    {
        // The lambdas read finger_ at each call, so they do nothing once Finish has cleared it.
        player.SetTapInFingerCallback((canvas, target, degree) => finger_?.TapIn(canvas, target, degree));
        player.SetSlideInFingerCallback((canvas, target, degree) => finger_?.SlideIn(canvas, target, degree));
        player.SetRotationInFingerCallback((canvas, target) => finger_?.RotationIn(canvas, target));
        player.SetSpinInFingerCallback((canvas, target) => finger_?.SpinIn(canvas, target));
        // Each way out ends the search or the following whatever the gesture, but triggers only
        // its own motion, so a script must pair it with the matching way in.
        player.SetTapOutFingerCallback(() => finger_?.TapOut());
        player.SetSlideOutFingerCallback(() => finger_?.SlideOut());
        player.SetRotationOutFingerCallback(() => finger_?.RotationOut());
        player.SetSpinOutFingerCallback(() => finger_?.SpinOut());
    }
}
