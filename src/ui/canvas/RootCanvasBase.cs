using com.gui;
using Zarvo.Engine;

namespace kx.frontend.gui;

/// <summary>The behaviour on the root of a canvas template: it finds widgets by name and reports the states of the animator.</summary>
public partial class RootCanvasBase : Behaviour
{
    public enum UIType { Button, Image, Text, RectTransform, Max }

    Canvas? canvas_;
    List<Animator> animators_ = [];
    List<RectNode> rect_transform_ = [];
    List<Button> buttons_ = [];
    List<Image> image_ = [];
    List<TextureImage> raw_image_ = [];
    List<Text> texts_ = [];
    List<TextField> inputs_ = [];
    List<Slider> sliders_ = [];
    List<Dropdown> dropdowns_ = [];

    public Canvas? canvas => canvas_;
    public IReadOnlyList<RectNode> rect_transform => rect_transform_;
    public int animators_num => animators_.Count;

    /// <summary>Collects the widgets anew. Those added to the tree later are not found by name before this.</summary>
    public void RestoreComponentAll()
    {
        animators_ = Node.All<Animator>();
        rect_transform_ = Node.All<RectNode>();
        buttons_ = Node.All<Button>();
        image_ = Node.All<Image>();
        raw_image_ = Node.All<TextureImage>();
        texts_ = Node.All<Text>();
        inputs_ = Node.All<TextField>();
        sliders_ = Node.All<Slider>();
        dropdowns_ = Node.All<Dropdown>();
    }

    /// <param name="sortingLayerName">All canvases share one sorting layer, so only the order counts.</param>
    public bool SetRenderModeScreenSpaceCamera(Camera? camera, int sortingOrder, float planeDistance, string sortingLayerName)
    {
        if (canvas_ == null) return false;
        canvas_.Camera = camera;
        canvas_.Mode = camera == null ? CanvasMode.Overlay : CanvasMode.Camera;
        canvas_.Distance = planeDistance;
        return SetCanvasSortOrder(sortingOrder);
    }

    public bool SetCanvasSortOrder(int order)
    {
        canvas_?.Order = order;
        return canvas_ != null;
    }

    /// <summary>Shows or hides the canvas; its animators run on.</summary>
    public void SetVisible(bool visible) => canvas_?.Enabled = visible;
    public bool IsVisible() => canvas_?.Enabled ?? false;

    public RectNode? GetRootRectTransform() => rect_transform_.FirstOrDefault();
    public Vec2 GetReferenceResolution() => canvas_?.Reference ?? Vec2.Zero;
    public Animator? GetAnimator(int num) => animators_.ElementAtOrDefault(num);
    public AnimatorController? GetRuntimeAnimatorController(int num) => GetAnimator(num)?.Controller;

    // The first widget of its kind with this name, depth first. A missing one is logged.
    public Animator? GetAnimator(string? name) => Find(animators_, name);
    public RectNode? GetRectTransform(string? name) => Report(rect_transform_.Find(rect => name != "" && rect.Name == name), name);
    public Text? GetText(string? name) => Find(texts_, name);
    public Button? GetButton(string? name) => Find(buttons_, name);
    public Image? GetImage(string? name) => Find(image_, name);
    public TextureImage? GetRawImage(string? name) => Find(raw_image_, name);
    public TextField? GetInputField(string? name) => Find(inputs_, name);
    public Slider? GetSlider(string? name) => Find(sliders_, name);

    /// <summary>The first dropdown with this name. Unlike the widgets above, a missing one is not logged.</summary>
    public Dropdown? GetDropdown(string? name) => Search(dropdowns_, name);

    /// <param name="sound_name">Not played: tap sounds come from the button's <see cref="com.hud.ButtonAttribute"/>.</param>
    public bool AddButtonClickEvent(string button_name, Action? callback, string sound_name = "")
    {
        if (callback == null || GetButton(button_name) is not { } button) return false;
        button.Clicked += callback;
        return true;
    }

    public bool RemoveButtonClickEvent(string button_name)
    {
        var button = GetButton(button_name);
        button?.RemoveListeners();
        return button != null;
    }

    public void SetText(string text_name, string text)
    {
        if (Search(texts_, text_name) is { } widget) widget.Content = text;
        else UiLog.Error($"Gui_Text not found. object name : {text_name} (in {Node.Name})");
    }

    public Node? GetGameObject(UIType type, string name) => type switch
    {
        UIType.Button => GetButton(name)?.Node,
        UIType.Image => GetImage(name)?.Node,
        UIType.Text => GetText(name)?.Node,
        UIType.RectTransform => GetRectTransform(name),
        _ => null,
    };

    public T? AddUIComponentInterface<T>(UIType type, string name) where T : Behaviour, new() => GetGameObject(type, name)?.Add<T>();

    protected override void OnCreated()
    {
        TryGet(out canvas_);
        RestoreComponentAll();
        AttachEvents();
    }

    protected override void OnDestroyed()
    {
        foreach (var button in buttons_) button.RemoveListeners();
        DetachEvents();
        animators_ = [];
        rect_transform_ = [];
        buttons_ = [];
        image_ = [];
        raw_image_ = [];
        texts_ = [];
        inputs_ = [];
        sliders_ = [];
        dropdowns_ = [];
        canvas_ = null;
    }

    static T? Search<T>(List<T> widgets, string? name) where T : Behaviour => name == "" ? null : widgets.Find(widget => widget.Node.Name == name);

    T? Find<T>(List<T> widgets, string? name) where T : Behaviour => Report(Search(widgets, name), name);

    T? Report<T>(T? found, string? name) where T : class
    {
        if (found == null) UiLog.Error($"Component or GameObject not found or deactive. object name : {name} (in {Node.Name})");
        return found;
    }
}
