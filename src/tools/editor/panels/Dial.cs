using hid.touch;
using kx.core.math;
using Zarvo.Engine;

namespace com.tessarunvald.ui;

/// <summary>A menu that fans its icons out around a finger held still, and names the icon over which the finger is lifted.</summary>
public abstract class Dial(string name) : EditPanel(name)
{
    public const double kStartTime = 0, kOpenCloseTime = 0.1f, kDefaultScaleIcon = 1, kSelectScaleIcon = 1.5, kScaleSpeedIcon = 5;

    /// <summary>The radius of the arc of icons, and how far the icons reach, in units of the template's node "icons".</summary>
    const float kRadius = 1.5f, kReach = 1.9f;
    const float kFirstAngle = -2.0943949f, kAngleStep = 0.61f;
    // Distances on the screen, in centimetres.
    const float kOffsetInHeight = 1, kIconRadius = 0.5f, kLeastMove = 0.15f;

    enum Steps { None, Opening, Selecting, Closing }

    Node root_ = null!, dial_active_ = null!, dial_deactive_ = null!, icons_ = null!;
    Steps step_;
    double dial_calc_time_;
    Vec2 finger_position_, held_position_;
    bool enabled_, has_moved_;

    public event Action? InEvent;
    /// <summary>The finger was lifted. Raised before the icon is named.</summary>
    public event Action? ClosedEvent;
    public event Action<string>? SelectedDialIconEvent;

    /// <summary>The icons that are switched on, in their order on the arc.</summary>
    public IEnumerable<Node> icons => icons_.Children.Where(icon => icon.Active);

    public void SetEnable(bool enabled) => enabled_ = enabled;
    public bool IsEnabled() => enabled_;
    /// <summary>Whether a finger held still would open it now.</summary>
    public bool WaitsForFinger() => enabled_ && step_ == Steps.None;
    public void SetEnableIcon(string icon, bool enabled) => icons_?.Child(icon)?.Active = enabled;

    public override bool In() => In(new(Screen.Width / 2f, Screen.Height / 2f));

    public override bool In(Vec2 position)
    {
        if (!IsInitialized() || !enabled_ || step_ == Steps.Opening || !base.In()) return false;
        // Near an edge it gives way, or some icons could not be reached.
        var reach = Vec2.One * (kReach * icons_.Scale.X);
        root_.WorldPosition = Vec2.Max(reach, Vec2.Min(position, new Vec2(Screen.Width, Screen.Height) - reach));
        foreach (var icon in icons_.Children) icon.Scale = Vec3.One;
        step_ = Steps.Opening;
        finger_position_ = position;
        held_position_ = position;
        has_moved_ = false;
        LayOut(null);
        InEvent?.Invoke();
        return true;
    }

    public override bool Out()
    {
        if (step_ != Steps.None) step_ = Steps.Closing;
        return IsInitialized();
    }

    protected override bool SetupPhase() => base.SetupPhase() && AddUpdate(PhaseCategories.TurnbaseIndependentUpdate, Step);

    protected override bool Connect()
    {
        Get<Edit>(COMs.UIEdit).AddDial(this);
        hid.BeganWaitPanEvent += OnHold;
        hid.RecognizingWaitPanEvent += OnMove;
        hid.EndedWaitPanEvent += OnLift;
        return GetWidget("root", out root_) && GetWidget("root/dial_active", out dial_active_) && GetWidget("root/dial_deactive", out dial_deactive_)
            && GetWidget("root/icons", out icons_);
    }

    void OnHold(GestureWaitPan pan)
    {
        // A slow pull or drag looks like a hold at first.
        if (!pan.is_still || Ready<game.hud01.Pull>(COMs.UIGameHUD01Pull)?.IsPulling == true) return;
        if (In(pan.start_position + new Vec2(0, Centimeters(kOffsetInHeight)))) held_position_ = pan.start_position;
    }

    void OnMove(GestureWaitPan pan)
    {
        finger_position_ = pan.start_position;
        has_moved_ |= Vec2.Distance(finger_position_, held_position_) > Centimeters(kLeastMove);
    }

    void OnLift(GestureWaitPan pan)
    {
        if (step_ is not (Steps.Opening or Steps.Selecting)) return;
        var chosen = FindIconUnderFinger();
        ClosedEvent?.Invoke();
        if (chosen != null) SelectedDialIconEvent?.Invoke(chosen.Name);
        Out();
    }

    void Step(double time_step)
    {
        if (step_ == Steps.None) return;
        dial_calc_time_ = Math.Clamp(dial_calc_time_ + (step_ == Steps.Closing ? -time_step : time_step), kStartTime, kOpenCloseTime);
        if (step_ == Steps.Opening && dial_calc_time_ == kOpenCloseTime) step_ = Steps.Selecting;
        if (step_ == Steps.Closing && dial_calc_time_ == kStartTime && base.Out()) step_ = Steps.None;

        var chosen = FindIconUnderFinger();
        foreach (var icon in icons)
        {
            var change = (icon == chosen ? kScaleSpeedIcon : -kScaleSpeedIcon) * time_step;
            var scale = (float)Math.Clamp(icon.Scale.X + change, kDefaultScaleIcon, kSelectScaleIcon);
            icon.Scale = new(scale, scale, 1);
        }
        LayOut(chosen);
    }

    void LayOut(Node? chosen)
    {
        dial_active_.Active = chosen != null;
        dial_deactive_.Active = chosen == null;
        if (step_ != Steps.Closing) dial_active_.WorldPosition = dial_deactive_.WorldPosition = finger_position_;
        var radius = (float)(dial_calc_time_ / kOpenCloseTime * kRadius);
        var angle = kFirstAngle;
        foreach (var icon in icons)
        {
            icon.Position = new((float)(radius * Scalar.Sin(angle)), (float)(radius * Scalar.Cos(angle)), 0);
            angle += kAngleStep;
        }
    }

    /// <summary>None for a finger that has not moved: a dial that gave way may have opened an icon under it.</summary>
    Node? FindIconUnderFinger() => step_ != Steps.Selecting || !has_moved_ ? null
        : icons.FirstOrDefault(icon => Vec2.Distance(icon.WorldPosition.Xy, finger_position_) <= Centimeters(kIconRadius));
}
