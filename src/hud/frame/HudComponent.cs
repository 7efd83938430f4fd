using Zarvo.Engine;
using Triggers = com.tessarunvald.ui.game.hud00.AnimatorController.Triggers;

namespace com.tessarunvald.ui.game.hud00;

/// <summary>
/// A widget of the HUD. It comes and goes by "ui_in" and "ui_out" on its own layer of the main animator, and can be locked against
/// touches. Widgets never change the game: they raise events, and observers call their Notify methods.
/// </summary>
public abstract class Component : HudCOM
{
    States _state;
    AnimationInfo _animation_info;
    bool _lock;

    /// <summary>A widget whose layer has no animation is Idle while it is shown.</summary>
    public enum States { Unknown, In, Out, Idle }

    // Set before the widget's own starting phases run.
    protected hud.Body _body { get; private set; } = null!;
    protected AnimatorController _animator_controller { get; private set; } = null!;
    protected Zarvo.Engine.Animator _main_animator { get; private set; } = null!;

    public bool In()
    {
        if (!IsInitialized() || !EnabledIn()) return false;
        if (_state is States.Unknown or States.Out) Show(blend: _state == States.Out);
        AfterIn();
        return true;
    }

    /// <summary>Plays the widget's entrance, even if the widget is shown already.</summary>
    public bool ForceIn()
    {
        if (!IsInitialized() || !EnabledIn()) return false;
        Show(blend: false);
        AfterIn();
        return true;
    }

    public bool Out()
    {
        if (!IsInitialized() || !EnabledOut()) return false;
        if (_state is States.In or States.Idle)
        {
            var was_in = _state == States.In;
            _state = Play(AnimatorController.States.Out, blend: was_in) ? States.Out : States.Unknown;
            if (was_in && _state == States.Out) PlayOut();
        }
        AfterOut();
        return true;
    }

    /// <summary>Lets the widget take touches; false while it is locked.</summary>
    public bool EnableInteractable() => ChangeInteractable(true);
    public bool DisableInteractable() => ChangeInteractable(false);

    public void Lock() => _lock = true;
    public void Unlock() => _lock = false;
    public bool IsLock() => _lock;
    public bool IsIdleState() => _state == States.Idle;
    public bool IsInState() => _state == States.In;

    public bool GetBody([NotNullWhen(true)] out hud.Body? body) => (body = _body) != null;

    /// <summary>Names the widget's layer. The triggers only mark that it has one; they are never set.</summary>
    public bool SetAnimationInfo(string? layer_name, Triggers in_trigger, Triggers out_trigger)
    {
        if (!GetAnimatorLayerIndex(layer_name, out var layer_index)) return false;
        _animation_info = new(layer_index, in_trigger, out_trigger);
        return true;
    }

    /// <summary>Finds a layer by its name. One that the animator lacks gives −1, and the answer is still true.</summary>
    public bool GetAnimatorLayerIndex(string? layer_name, out int layer_index)
    {
        var known = !string.IsNullOrEmpty(layer_name) && _main_animator != null;
        layer_index = known ? _main_animator!.LayerOf(layer_name!) : 0;
        return known;
    }

    public static bool GetChild(Node? root, string child_name, [NotNullWhen(true)] out Node? child) => GetChild(root, out child, child_name);

    public static bool GetChild(Node? root, [NotNullWhen(true)] out Node? child, params ReadOnlySpan<string> child_names)
    {
        child = child_names.IsEmpty ? null : root;
        foreach (var name in child_names) child = child?.Child(name);
        return child != null;
    }

    /// <summary>Whether the widget may be shown now.</summary>
    protected virtual bool EnabledIn() => true;
    protected virtual bool EnabledOut() => true;
    /// <summary>Called after every accepted request to show the widget, even if it was shown already.</summary>
    protected virtual void AfterIn() { }
    protected virtual void AfterOut() { }
    /// <summary>The widget has begun to play out.</summary>
    protected virtual void PlayOut() { }
    protected virtual void SetInteractable(bool interactable) { }
    /// <summary>Adds the widget's own phases.</summary>
    protected virtual bool InternalSetupPhase() => true;
    protected virtual void InternalShutdown() { }

    /// <summary>Finds a node, or a behaviour on it, below the HUD's main object.</summary>
    protected bool Find<T>(string path, out T found) where T : class => Find(hud.Body.Bodies.Body, path, out found);

    protected bool Find<T>(hud.Body.Bodies body, string path, out T found) where T : class =>
        Find(_body.GetBody(body, out var node) ? node : null, path, out found);

    protected sealed override bool SetupPhase() => AddWait(FindFrame) && InternalSetupPhase();

    protected sealed override void Shutdown() => InternalShutdown();

    bool FindFrame()
    {
        if (Ready<hud.Body>(COMs.UIGameHUDBody) is not { } body || !body.GetAnimator(out var animator) ||
            Ready<AnimatorController>(COMs.UIGameHUD00AnimatorController) is not { } controller) return false;
        _body = body;
        _main_animator = animator;
        _animator_controller = controller;
        return true;
    }

    void Show(bool blend) => _state = Play(AnimatorController.States.In, blend) ? States.In : States.Idle;

    bool Play(AnimatorController.States state, bool blend) => _animation_info.valid && (blend
        ? _animator_controller.BlendPlayWithState(_animation_info.layer_index, state)
        : _animator_controller.ForcePlayWithState(_animation_info.layer_index, state));

    bool ChangeInteractable(bool interactable)
    {
        if (!IsInitialized() || _lock) return false;
        SetInteractable(interactable);
        return true;
    }

    readonly record struct AnimationInfo(int layer_index, Triggers in_trigger, Triggers out_trigger)
    {
        public bool valid => in_trigger != Triggers.Unknown && out_trigger != Triggers.Unknown;
    }
}
