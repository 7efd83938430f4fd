using com.applicationtext;
using com.gui;
using com.outgame.gui;
using kx.frontend.gui;
using Zarvo.Engine;
using static state.Single;

namespace view.outgame.single.areaselect.area;

/// <summary>One area on the world map: its island, its card, and the marks of its state. It is hidden at first.</summary>
public sealed class OutGameSingleAreaSelectAreaView : Behaviour
{
    static readonly string[] _animationTriggerTable = ["ui_in", "ui_out", "ui_with_lock_in", "ui_with_lock_out", "ui_lock", "ui_release"];

    public Animator _animator_area_root = null!, _animator_state_badge = null!;
    public RectNode _rect_transform_countdown_timer_root = null!;
    public Image _image_around_object_upper_left = null!, _image_around_object_upper_right = null!;
    public Image _image_around_object_lower_left = null!, _image_around_object_lower_right = null!;
    public Image _image_area_icon = null!, _image_badge_tour = null!, _image_badge_superplay = null!;
    public Button _button_root = null!;
    public ApplicationText TextAreaName = null!, TextLevelNamber = null!, TextUnlockCondition = null!;
    public Text TextCountdownTimer = null!;
    public Node _particle_clear_root = null!, _particle_complete_root = null!, _rainbow_effect_root = null!, _new_icon_root = null!;
    public Column _rainbow_effect_layout = null!;
    /// <summary>The canvases of the area, which are shown and hidden together.</summary>
    public Canvas[] _canvas_list = [];
    /// <summary>The parts that keep their size on the screen while the map is zoomed.</summary>
    public RectNode[] _ignore_pinch_scaling_targets = [];

    readonly AnimationPlayer _animationPlayerAreaRoot = new(), _animationPlayerAreaState = new();
    bool _isLocked;

    public enum Animations { Select, Deselect, SelectWithLock, DeselectWithLock, Lock, Unlock }

    public void SetParams(SingleAreaParams looks)
    {
        _image_area_icon.Sprite = looks.SpriteAreaIcon;
        _image_around_object_upper_left.Sprite = looks.SpriteUpperLeftObject;
        _image_around_object_upper_right.Sprite = looks.SpriteUpperRightObject;
        _image_around_object_lower_left.Sprite = looks.SpriteLowerLeftObject;
        _image_around_object_lower_right.Sprite = looks.SpriteLowerRightObject;
        _rainbow_effect_layout.Padding = _rainbow_effect_layout.Padding with { Top = MathF.Round(looks.AreaEffectPaddingTop) };
    }

    public void SetVisible(bool visible)
    {
        foreach (var canvas in _canvas_list) canvas.Enabled = visible;
    }

    public Vec3 GetWorldPosition() => _animator_area_root.Node.WorldPosition;

    public void InitState(AreaState state)
    {
        var isClear = state >= AreaState.eClear;
        var isComplete = state == AreaState.eComplete;
        _animationPlayerAreaState.Play(isComplete ? "badge_complete" : isClear ? "badge_clear" : "badge_none");
        _particle_clear_root.Active = isClear;
        _particle_complete_root.Active = _rainbow_effect_root.Active = isComplete;
    }

    public void InitEvent(bool isEvent) => _rect_transform_countdown_timer_root.Active = isEvent;

    public void InitLocked(bool isLocked)
    {
        _isLocked = isLocked;
        if (isLocked) Play(Animations.Lock, null);
    }

    public void Play(Animations animation, Action? onCompleted) => _animationPlayerAreaRoot.Play(_animationTriggerTable[(int)animation], onCompleted);
    public void PlaySelectAnimation(Action? onCompleted) => Play(_isLocked ? Animations.SelectWithLock : Animations.Select, onCompleted);
    public void PlayDeselectAnimation(Action? onCompleted) => Play(_isLocked ? Animations.DeselectWithLock : Animations.Deselect, onCompleted);

    public void PlayUnlockAnimation(Action? onCompleted)
    {
        _isLocked = false;
        Play(Animations.Unlock, onCompleted);
    }

    /// <param name="scale">The zoom of the map.</param>
    public void SetScale(float scale)
    {
        foreach (var target in _ignore_pinch_scaling_targets) target.Scale = Vec3.One * (1 / MathF.Max(scale, 0.0001f));
    }

    public void SetVisibleBadgeTour(bool visible) => _image_badge_tour.Node.Active = visible;
    public void SetVisibleBadgeSuperPlay(bool visible) => _image_badge_superplay.Node.Active = visible;
    public void SetActiveNewIcon(bool active) => _new_icon_root.Active = active;

    /// <param name="listener">Returns whether the tap did something; only then it makes a sound.</param>
    public void AddPointerDownEventListener(Func<bool> listener) => GuiUtility.AddButtonClickEvent(_button_root, listener, GuiUtility.SelectSound);

    protected override void OnCreated()
    {
        if (!_animationPlayerAreaRoot.SetAnimator(_animator_area_root)) UiLog.Fatal("Invalid animator.");
        if (!_animationPlayerAreaState.SetAnimator(_animator_state_badge)) UiLog.Error("Invalid animator.");
        SetVisible(false);
    }

    protected override void OnDestroyed()
    {
        _animationPlayerAreaRoot.Shutdown();
        _animationPlayerAreaState.Shutdown();
    }
}
