using com.gui;
using kx.frontend.gui;
using Zarvo.Engine;

namespace com.outgame.basic;

/// <summary>
/// The title bar of the battle screens: an icon, a text and whatever a screen attaches. Requests may be made before it has loaded; each
/// is applied in the next update.
/// </summary>
public class Title : CanvasBase
{
    public const string PrefabName = "ui/bundle/out_game_title/out_game_title";
    public const string TitleIn = "title_in", TitleOut = "title_out", TitleNone = "title_none";
    public const string TitleRoot = "title_root", TitleIcon = "title_icon", TitleText = "title_text";
    public const float IndicatorScale = 0.5f;

    CustomMultiImage multi_image_ = null!;
    RectNode title_root_ = null!;
    Image title_icon_ = null!;
    Text title_text_ = null!;
    /// <summary>The sprite that the icon has in the template.</summary>
    Sprite? area_select_;
    RectNode? child_;

    Action<RootCanvasBase>? get_canvas_;
    Func<Sprite?>? set_sprite_;
    string? set_text_, set_trigger_;
    bool? set_visible_;
    bool set_child_;

    public Indicator indicator { get; } = new();
    public RootCanvasBase? canvas => canvas_base_canvas_;

    /// <param name="title_animation">Whether the text comes in with a motion of its own.</param>
    public void SetAnimation(bool is_in, bool title_animation = true) => set_trigger_ = !is_in ? TitleOut : title_animation ? TitleIn : "ui_in";
    public void SetVisible(bool visible) => set_visible_ = visible;
    public void SetText(string text) => set_text_ = text;

    /// <summary>Null shows the template's first alternative sprite.</summary>
    public bool SetSprite(Sprite? sprite) => (set_sprite_ = () => sprite) != null;
    public bool ResetSprite() => (set_sprite_ = () => area_select_) != null;

    public bool SetChild(RectNode? child)
    {
        if (child != null)
        {
            child_ = child;
            set_child_ = true;
        }
        return child != null;
    }

    /// <summary>Detaches the child at once. False when there is none.</summary>
    public bool ResetChild()
    {
        if (!child_.Exists()) return false;
        child_.SetParent(null, keepWorld: false);
        child_ = null;
        set_child_ = false;
        return true;
    }

    /// <summary>Hands out the canvas in the first update in which it exists. False while another caller waits for it.</summary>
    public bool GetCanvas(Action<RootCanvasBase>? callback)
    {
        if (get_canvas_ != null) return false;
        get_canvas_ = callback;
        return callback != null;
    }

    protected override bool BeforeLoad()
    {
        canvas_base_prefab_path_ = PrefabName;
        return true;
    }

    protected override bool CanvasWaitLoading()
    {
        var root = canvas_base_canvas_!;
        if (root.Node.All<CustomMultiImage>() is not [var sprites, ..] || root.GetRectTransform(TitleRoot) is not { } bar
            || root.GetImage(TitleIcon) is not { } icon || root.GetText(TitleText) is not { } text) return false;
        multi_image_ = sprites;
        title_root_ = bar;
        title_icon_ = icon;
        title_text_ = text;
        area_select_ = icon.Sprite;
        indicator.SetParent(icon.Rect);
        indicator.SetScale(IndicatorScale);
        return root.AddStateEnterEvent(TitleNone, OnTitleNone);
    }

    protected override void CanvasProcess()
    {
        indicator.UpdateCOM();
        var waiting = get_canvas_;
        get_canvas_ = null;
        waiting?.Invoke(canvas_base_canvas_!);
        if (set_visible_ is { } visible) canvas_base_canvas_!.SetVisible(visible);
        if (set_sprite_ != null) ShowSprite(set_sprite_());
        if (set_text_ != null) title_text_.Content = set_text_;
        if (set_child_) child_!.SetParent(title_root_, keepWorld: false);
        if (set_trigger_ != null)
        {
            canvas_base_canvas_!.SetVisible(true);
            canvas_base_animator_?.Trigger(set_trigger_);
        }
        set_visible_ = null;
        set_sprite_ = null;
        set_text_ = null;
        set_child_ = false;
        set_trigger_ = null;
    }

    protected override void CanvasTerm()
    {
        indicator.Shutdown();
        canvas_base_canvas_?.RemoveStateEnterEvent(TitleNone, OnTitleNone);
        get_canvas_ = null;
        child_ = null;
    }

    void ShowSprite(Sprite? sprite)
    {
        if (sprite == null)
        {
            multi_image_.ChangeSprite(0);
            return;
        }
        multi_image_.ResetSprite();
        indicator.Stop();
        title_icon_.Sprite = sprite;
    }

    void OnTitleNone()
    {
        title_icon_.Sprite = null;
        title_text_.Content = "";
    }
}
