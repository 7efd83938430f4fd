using com.gui;
using com.hud.component;
using kx.frontend.gui;
using kx.gameplay.language;
using Camera = Zarvo.Engine.Camera;
using Engine = Zarvo.Engine;
using Node = Zarvo.Engine.Node;

namespace com.hud;

/// <summary>
/// A canvas of the in-game screens whose widgets are wrapped one by one, by name. Call Initialize, then the Setup… methods, then
/// <see cref="HasSetupError"/> once, and <see cref="Term"/> at the end.
/// </summary>
public class Canvas : Component
{
    Dictionary<(ComponentType, string), component.Component>? components_;
    bool has_setup_error_, root_should_destroy_;

    public Node? root { get; private set; }
    public RootCanvasBase? root_canvas { get; private set; }
    public Animator? animator { get; private set; }

    /// <summary>Creates a copy of a loaded template, which <see cref="Term"/> destroys.</summary>
    public bool Initialize(resource.Resource<Node>? canvas_resource, Node? parent)
    {
        if (components_ != null) return UiLog.Fail("do already initialized");
        if (canvas_resource?.CreateGenericInstance() is not { } instance) return FailToInitialize("failed to initialize canvas");
        if (!instance.TryGet<RootCanvasBase>(out _)) instance.Add<RootCanvasBase>();
        root_should_destroy_ = true;
        return Initialize(instance, parent) || FailToInitialize("failed to initialize");
    }

    /// <summary>Uses a tree that belongs to somebody else; <see cref="Term"/> does not destroy it.</summary>
    public bool Initialize(Node? root, Node? parent)
    {
        if (components_ != null) return UiLog.Fail("do already initialized");
        if (root == null) return FailToInitialize("failed to initialize canvas");
        this.root = root;
        root_canvas = root.TryGet<RootCanvasBase>(out var found) ? found : null;
        if (parent != null) root.SetParent(parent);
        components_ = [];
        if (root_canvas == null) return true;
        animator = new();
        return animator.Initialize(root_canvas.GetAnimator(0)) || FailToInitialize("failed to initialize animator");
    }

    /// <param name="text_id">With −1 the fallback is shown.</param>
    public Text? SetupText(string node_name, MessageDefine.TypeDefine text_type, int text_id, string? fallback_content) =>
        Setup<Text, Engine.Text>(node_name, (text, widget) => text.Initialize(widget)
            && text.SetContent(text_id == AppText.kUnknownTextId ? fallback_content ?? "" : AppText.GetText(text_type, text_id)));

    public Animator? SetupAnimator(string node_name, bool ignore_error = false) =>
        Setup<Animator, Engine.Animator>(node_name, (wrapper, widget) => wrapper.Initialize(widget), ignore_error);

    public Image? SetupImage(string node_name) => Setup<Image, Engine.Image>(node_name, (image, widget) => image.Initialize(widget));

    public Button? SetupButton(string node_name, Action? click_event) =>
        Setup<Button, Engine.Button>(node_name, (button, widget) => button.Initialize(widget, click_event) && button.AttachEvent());

    /// <summary>Makes an image into a button. The owner still has to attach its events.</summary>
    /// <param name="is_enable_control">Whether it takes part in the tap lock.</param>
    public ImageButton? SetupImageButton(string node_name, Action? click_down_event, Action? click_up_event, bool is_enable_control = false)
    {
        if (SetupImage(node_name) is not { } image) return null;
        var button = new ImageButton();
        button.Initialize(image, SetupAnimator(node_name, ignore_error: true), is_enable_control);
        button.SetClickDownEvent(click_down_event);
        button.SetClickUpEvent(click_up_event);
        components_!.Add((button.type, node_name), button);
        return button;
    }

    /// <summary>Sets up a slider. The owner still has to attach its event. A missing slider is logged, but is no set-up error.</summary>
    public Slider? SetupSlider(string node_name, Action<float>? changed_value_event)
    {
        var slider = new Slider();
        return components_ != null && slider.Initialize(root_canvas?.GetSlider(node_name), changed_value_event)
            && components_.TryAdd((slider.type, node_name), slider) ? slider : null;
    }

    public bool SetupCamera(Camera? camera, float plane_distance, int sorting_order)
    {
        if (root_canvas?.canvas is not { } canvas) return false;
        canvas.Camera = camera;
        canvas.Distance = plane_distance;
        canvas.Order = sorting_order;
        return true;
    }

    public bool HasSetupError() => has_setup_error_;

    public bool TryGetComponent<T>(ComponentType type, string node_name, [NotNullWhen(true)] out T? component) where T : component.Component =>
        (component = components_?.GetValueOrDefault((type, node_name)) as T) != null;

    public bool PlayAnimation(string trigger) => animator?.PlayAnimation(trigger) ?? false;

    public bool SetFinishedPlayingAnimationEvent(string trigger, Action? finished_playing_event) =>
        animator?.AddExitStateEventListener(trigger, finished_playing_event) ?? false;

    public bool SetEnabled(bool is_enabled)
    {
        root_canvas?.SetVisible(is_enabled);
        return components_ != null;
    }

    /// <summary>The T at this path below the root, else on a node of this name below it, else on an active one anywhere.</summary>
    public T? GetEngineComponent<T>(string node_name) where T : class
    {
        if (root?.Find(node_name) is { } child && child.TryGet<T>(out var found)) return found;
        if (root != null && root.TryFindAny(node_name, out found)) return found;
        return Engine.World.Find(node_name) is { } anywhere && anywhere.TryGet(out found) ? found : null;
    }

    /// <summary>The T at this path below the root, else on a node of this name below it. A missing one is logged.</summary>
    public T? GetEngineComponentInChildren<T>(string node_name) where T : class =>
        root?.Find(node_name) is { } child && child.TryGet<T>(out var found) ? found : GuiUtility.GetComponentInChildren<T>(root, node_name);

    public new void Term()
    {
        animator?.Term();
        foreach (var wrapper in components_?.Values.ToArray() ?? []) wrapper.Term();
        if (root_should_destroy_) kx.resource.Api.BehaviourDestroy(root);
        components_ = null;
        root = null;
        root_canvas = null;
        animator = null;
        has_setup_error_ = false;
        root_should_destroy_ = false;
    }

    protected override void Finish() => Term();

    TWrapper? Setup<TWrapper, TWidget>(string node_name, Func<TWrapper, TWidget, bool> initialize, bool ignore_error = false)
        where TWrapper : component.Component, new() where TWidget : class
    {
        if (string.IsNullOrEmpty(node_name) || components_ == null) return null;
        var wrapper = new TWrapper();
        var widget = GetEngineComponent<TWidget>(node_name);
        if (widget != null && initialize(wrapper, widget) && components_.TryAdd((wrapper.type, node_name), wrapper)) return wrapper;
        wrapper.Term();
        if (ignore_error) return null;
        has_setup_error_ = true;
        UiLog.Error($"{wrapper.type} {(widget == null ? "not found" : "cannot be set up")} : {node_name} (in {root!.Name})");
        return null;
    }

    bool FailToInitialize(string message)
    {
        UiLog.Fatal(message);
        Term();
        return false;
    }
}
