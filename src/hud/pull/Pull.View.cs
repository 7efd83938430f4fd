/*
 * Finds the nodes of the pull, builds the two arrow models and redraws everything from the drag,
 * the hint and the active power. RequestModels has to finish loading before CreateArrow, and
 * FindNodes has to come first as well, because CreateArrow ends by disabling the circle. After
 * that SetPullEnable and ShowArrow switch between the looks, ShowPull lays out the bands for a
 * touch, and PollingActiveUserPhase and ArrowModelProcess keep the arrow models up to date.
 */
using kx.core.math;
using Zarvo.Engine;
using Bodies = com.tessarunvald.ui.game.hud.Body.Bodies;
using EngineAnimator = Zarvo.Engine.Animator;

namespace com.tessarunvald.ui.game.hud01;

// What the player sees of the pull: the circle, the band to the finger, the hint's band, and the arrow on the course.
public sealed partial class Pull
{
    /// <summary>
    /// The band arrays are one longer, for the pivot at index 5.
    /// </summary>
    public const int kCapacityLine = 5;

    static readonly int kBodyColor = Shader.Id("_BodyColor"), kGradientColor = Shader.Id("_GradientColor"), kScroll = Shader.Id("_Scroll");
    static readonly int kFade = Shader.Id("_Fade"), kPower = Shader.Id("_Power"), kFill = Shader.Id("_Fill");
    static readonly int kReady = Shader.Id("_Ready"), kWay = Shader.Id("_Way");
    static readonly int kAppearance = EngineAnimator.Hash("appearance"), kDisappear = EngineAnimator.Hash("disappear");
    /// <summary>The band of a pull that would be no shot.</summary>
    static readonly Colour kIdleBand = Colour.White.WithAlpha(0.6f);
    /// <summary>
    /// In the order of In to Decision and of InForHint to DecisionForHint, since FindNodes adds the
    /// index to the first of each run: index 2 gives Spread and SpreadForHint, both with
    /// "ui_spread".
    /// </summary>
    static readonly string[] kCircleStates = ["ui_in", "ui_out", "ui_spread", "ui_return", "ui_decision"];

    readonly resource.Set<Resources> _resources = new();
    readonly Animator _animator = new();
    /// <summary>
    /// These nodes stay null until FindNodes and CreateArrow have succeeded; nothing that draws may
    /// run earlier.
    /// </summary>
    hud00.ImagePull _image_pull = null!;
    Image _image_pull_image = null!;
    FollowBall _follow_ball = null!;
    Node _image_cancel = null!, _arrow = null!, _arrow_head = null!, _parent_head_transform = null!;
    EngineAnimator _arrow_animator = null!, _arrow_head_animator = null!;
    /// <summary>
    /// Null when the model lacks the node or its drawer; the arrow then goes without that effect.
    /// </summary>
    Material? _arrow_light_material, _arrow_power_material;
    double _arrow_power_scroll;
    // The line pieces, and last the pivot.
    readonly Node[] _main_band = new Node[kCapacityLine + 1], _hint_band = new Node[kCapacityLine + 1];
    /// <summary>On the pivot: a disc while letting go shoots, else a cross.</summary>
    Image _pivot_power = null!, _pivot_cross = null!;

    enum Resources { ModelArrow, ModelArrowHead }

    enum CircleAnimations
    {
        In = 1, Out, Spread, Return, Decision, Deform, InForHint, OutForHint, SpreadForHint, ReturnForHint, DecisionForHint,
        Short, ShortOut,
    }

    bool RequestModels() =>
        Request<Resources, Node>(_resources, Resources.ModelArrow, "model/tessarunvald/gui/arrow") &&
        Request<Resources, Node>(_resources, Resources.ModelArrowHead, "model/tessarunvald/gui/arrow_head");

    /// <summary>
    /// Stops at the first node that is missing, and Find names it in the log.
    /// </summary>
    bool FindNodes()
    {
        if (!Find(Bodies.Pull, "", out EngineAnimator animator) || !Find(Bodies.Pull, "pull", out _follow_ball) ||
            !Find(Bodies.Pull, "pull/circle", out _image_pull) || !Find(Bodies.Pull, "pull/circle", out _image_pull_image) ||
            !Find(Bodies.Pull, "pull/pivot/power", out _pivot_power) || !Find(Bodies.Pull, "pull/pivot/cross", out _pivot_cross) ||
            !Find("cancel", out _image_cancel) || !FindBand(_main_band, "") || !FindBand(_hint_band, "_for_hint")) return false;

        _animator.Initialize(animator);
        _animator.AddAnimation((int)CircleAnimations.Deform, "pull_deform", "pull_deform");
        _animator.AddAnimation((int)CircleAnimations.Short, "pull_short", "ui_in");
        _animator.AddAnimation((int)CircleAnimations.ShortOut, "pull_short", "hidden");
        for (var i = 0; i < kCircleStates.Length; i++)
        {
            _animator.AddAnimation((int)CircleAnimations.In + i, "pull", kCircleStates[i]);
            _animator.AddAnimation((int)CircleAnimations.InForHint + i, "pull_for_hint", kCircleStates[i]);
        }
        // Replaces the distance that ScaleFactor.Attach gave this canvas.
        _body.SetCanvasPlaneDistance(Bodies.Pull, CameraPlaneDistance.PullHUD);
        _follow_ball.SetCamera(game_camera);
        return true;
    }

    bool FindBand(Node[] band, string suffix)
    {
        // Gives "pull/line00" to "pull/line04" and then "pull/pivot", each with the suffix at its
        // end, as in "pull/line03_for_hint".
        for (var i = 0; i < band.Length; i++)
            if (!Find(Bodies.Pull, (i < kCapacityLine ? $"pull/line{i:00}" : "pull/pivot") + suffix, out band[i])) return false;
        return true;
    }

    /// <summary>
    /// The head is a model of its own beside the arrow, not below it, so the arrow's stretching
    /// does not distort it. ArrowModelProcess carries it along to "body/head_locale".
    /// </summary>
    bool CreateArrow()
    {
        if (!CreateModel(Resources.ModelArrow, out _arrow, out _arrow_animator) || !Find(_arrow, "body/head_locale", out _parent_head_transform) ||
            !CreateModel(Resources.ModelArrowHead, out _arrow_head, out _arrow_head_animator)) return false;
        _arrow_light_material = MaterialOf(_arrow.Find("body/light"));
        _arrow_power_material = MaterialOf(_arrow_head.Find("head"));
        SetPullEnable(false);
        return true;

        static Material? MaterialOf(Node? node) => node != null && node.TryGet<MeshDrawer>(out var drawer) ? drawer.OwnMaterial : null;
    }

    bool CreateModel(Resources id, out Node model, out EngineAnimator animator)
    {
        animator = null!;
        // Instantiate hands over a copy, which this class then has to destroy.
        if (!Instantiate(_resources, id, out model)) return false;
        model.SetParent(root, keepWorld: false);
        model.SetLayer(gpu.Layers.game, all: true);
        return Find(model, "", out animator);
    }

    /// <summary>
    /// Without a RenderBall component there is nothing to follow, and the answer is true. With one,
    /// it is false until the ball has a model; in a battle that is the player's own ball, otherwise
    /// the one at index 0.
    /// </summary>
    bool FollowOwnBall()
    {
        if (!coms.TryGet<renderer.RenderBall>(COMs.RenderBall, out var balls)) return true;
        var index = IsBattle ? gameplay_parameter.user.mine_user_index : 0;
        if (!balls.GetRenderBall(index, out var render) || render?.model?.model is not { } model) return false;
        _follow_ball.SetRenderBall(model);
        return true;
    }

    /// <summary>
    /// Enabling also repaints circle and band in their idle look, with the cross at the end;
    /// disabling takes away just the arrow models. The cancel mark goes in both cases.
    /// </summary>
    void SetPullEnable(bool enabled)
    {
        _image_pull.SetInteractable(enabled);
        _image_pull_image.Enabled = enabled;
        _image_cancel.Active = false;
        if (enabled) ShowArrow(false);
        else HideArrow();
    }

    void PlayCircle(CircleAnimations animation) => _animator.Play((int)animation);

    /// <summary>
    /// Without an enabled hint the request is dropped, so callers need not check for one.
    /// </summary>
    void PlayHint(CircleAnimations animation)
    {
        if (_hint.state.HasFlag(HintStates.Enabled)) PlayCircle(animation);
    }

    /// <summary>Shows whether letting go would shoot, and how hard: by the arrow, the circle, the band and its end.</summary>
    void ShowArrow(bool visible)
    {
        _arrow.Active = _arrow_head.Active = visible;
        _arrow_head_animator.Play(visible ? kAppearance : kDisappear);
        // A pull that would not shoot is drawn as empty, whatever the drag has measured.
        var power = visible ? (float)_drag.power : 0;
        // The lower limits keep the circle from vanishing near full power. A power of 0.3 gives
        // 0.7 for both rest and fade, 0.8 gives a rest of 0.2 and a fade of 0.5, and 1 gives 0.1
        // and 0.5.
        var rest = MathF.Max(1 - power, 0.1f);
        _image_pull_image.OwnMaterial.Set(kFill, power);
        _image_pull_image.OwnMaterial.Set(kPower, rest);
        _image_pull_image.OwnMaterial.Set(kFade, MathF.Max(rest, 0.5f));
        _image_pull_image.OwnMaterial.Set(kReady, visible ? 1 : 0);
        PullPower.GetColor(power, out var colour, out _);
        _pivot_power.Enabled = visible;
        _pivot_cross.Enabled = !visible;
        _pivot_power.Colour = colour;
        // Leaves out the last entry, the pivot, whose images were coloured and switched above.
        foreach (var bead in _main_band.AsSpan(0, kCapacityLine)) bead.Get<Image>().Colour = visible ? colour : kIdleBand;
    }

    /// <summary>Circle and band keep what they show, for they still fade.</summary>
    void HideArrow() => _arrow.Active = _arrow_head.Active = false;

    /// <summary>Lays out both bands, and shows whether the finger has found the end of the hint's.</summary>
    void ShowPull(Vec2 touch)
    {
        // Takes the target from the world to the screen and turns it by half a circle, because the
        // finger pulls away from the shot. With a heading of 0 and a target of π/2, to the right,
        // this is 3π/2, and the hint's band runs to the left.
        var away = ScreenAngles.Direction(_hint.target_radians - ScreenAngles.Heading(game_camera) + Scalar.kPI);
        // The target power is a share of the full range: 0.5 puts the end of the hint halfway out.
        var hint_offset = new Vec2((float)away.x, (float)away.z) * _hint.target_power * Ranges.full;
        var way = (touch - _start_touch_position).Normalized;
        _image_pull_image.OwnMaterial.Set(kWay, new Vec4(way.X, way.Y, 0, 0));
        LocalCalculatePivot(_main_band, touch - _start_touch_position);
        LocalCalculatePivot(_hint_band, hint_offset);

        // Both points are on the screen, and the hint's end is measured from where the touch
        // began. Without ForceSelect there is no hit.
        var hit = _hint.state.HasFlag(HintStates.ForceSelect) && Vec2.Distance(touch, _start_touch_position + hint_offset) < Pixels(kHintHitRange);
        // Plays on a change alone, or the animation would be asked for again at each move of the
        // finger; the old value must therefore be compared before it is overwritten.
        if (hit != _hint.hit) PlayHint(hit ? CircleAnimations.SpreadForHint : CircleAnimations.ReturnForHint);
        _hint.hit = hit;
    }

    /// <summary>A band shows the drag as it is measured, so it reaches the circle's rings when the power does.</summary>
    void LocalCalculatePivot(Node[] band, Vec2 offset)
    {
        // Cuts the offset at the full range, then turns screen pixels into canvas units. With a
        // full range of 300 and a scale of 2, an offset of 400 gives 150.
        var length = MathF.Min(Ranges.full, offset.Length) / (float)_body.GetResolutionScale();
        // For a length of 150 the pieces stand at 1, 31, 61, 91 and 121, and the pivot at 150. The
        // added 1 keeps the first piece off the exact centre, so it still lies on the side of the
        // pull.
        for (var i = 0; i < kCapacityLine; i++) band[i].Position = offset.Normalized * (1 + length / kCapacityLine * i);
        band[kCapacityLine].Position = offset.Normalized * length;
    }

    /// <summary>
    /// Does nothing unless polling is on and the ball can give the position, direction and radius
    /// of the active player.
    /// </summary>
    void PollingActiveUserPhase()
    {
        if (!_enabled_polling || ball is not { } balls || !balls.GetAimingPositionForActive(out var position) ||
            !balls.GetAimingDirectionForActiveUser(out Vec3 direction) || !balls.GetRadiusForActive(out var radius)) return;
        // In this state the circle belongs where the touch began, not over a ball, and it is
        // placed even while the arrow is hidden.
        if (_pull_state == CalculatePullStates.TouchFree) _follow_ball.MoveTo(_start_touch_position);
        if (!_arrow.Active) return;

        // The ball hears of a direction only once it turns; the arrow shows the pull from its first frame.
        if (IsPulling) direction = _active_direction.ToEngine();
        // Goes down from the ball's position by its radius and up by kGuideArrow, so balls of
        // different sizes get the arrow at the same height above their lowest point.
        _arrow.Position = (position + Vector3.up * (renderer.HeightOffset.kGuideArrow - radius)).ToEngine();
        _arrow.Rotation = Quaternion.Look(direction);
        // The length is twice the power, so 0.5 gives 1 and full power gives 2; the lower limit
        // keeps the scale from becoming zero.
        _arrow.Scale = new(1, 1, MathF.Max(2 * (float)_active_power, 0.001f));
        // The arrow's own animation appears at full power and disappears below it, unlike the
        // head's, which follows whether letting go would shoot.
        _arrow_animator.Play(Scalar.FuzzyZero(_active_power - 1) ? kAppearance : kDisappear);
    }

    void ArrowModelProcess(double time_step)
    {
        if (!_arrow.Active) return;
        // Wraps once a second, so the value stays below 1 however long the arrow is shown.
        _arrow_power_scroll = (_arrow_power_scroll + time_step) % 1;
        _arrow_light_material?.Set(kScroll, (float)_arrow_power_scroll);

        // From half size at no power to full size at full power; the height is left at 1.
        var size = (float)_active_power * 0.5f + 0.5f;
        // The arrow's scale moves this anchor, so the arrow has to be placed and stretched first,
        // or the head trails behind its tip.
        _arrow_head.WorldPosition = _parent_head_transform.WorldPosition;
        _arrow_head.WorldRotation = _parent_head_transform.WorldRotation;
        _arrow_head.Scale = new(size, 1, size);
        PullPower.GetColor(_active_power, out var body, out var gradation);
        foreach (var material in (ReadOnlySpan<Material?>)[_arrow_power_material, _arrow_light_material])
        {
            material?.Set(kBodyColor, body);
            material?.Set(kGradientColor, gradation);
        }
    }
}
