using Zarvo.Engine;

namespace webview;

/// <summary>A page that the platform shows above the game.</summary>
public interface INativeWebView : IDisposable
{
    bool IsVisible { get; set; }
    /// <summary>Places the page, by its distances from the edges of the screen in pixels.</summary>
    void SetMargins(int left, int top, int right, int bottom);
    bool LoadURL(string url);
    bool EvaluateJS(string js);
}

/// <summary>A desktop shows pages in the system's browser, where the game can neither place them nor run script in them.</summary>
sealed class BrowserView : INativeWebView
{
    public bool IsVisible { get; set; }
    public void SetMargins(int left, int top, int right, int bottom) { }
    public bool LoadURL(string url) => apinetwork.Define.IsTrustedAddress(url) && Platform.OpenAddress(url, allowsThisMachine: true);
    public bool EvaluateJS(string js) => false;
    public void Dispose() { }
}

/// <summary>
/// Keeps a web page over a rectangle of the interface, even while that moves or grows. Call Init, SetParent, SetCanvasMargins and LoadURL,
/// in this order.
/// </summary>
public class Instance
{
    Node? game_object_;
    INativeWebView? webview_;
    RectNode? parent_transform_;
    Vec2 start_position_, start_scale_ = Vec2.One;
    /// <summary>Sizes of the screen in pixels, and of the rectangle's canvas in its units.</summary>
    Vec2 real_size_, gui_size_;
    /// <summary>In canvas units: left and bottom, right and top.</summary>
    (Vec2 Low, Vec2 High) margins_;

    /// <summary>Makes the platform's view from the callback for the page's messages.</summary>
    public static Func<Action<string>?, INativeWebView> CreateView { get; set; } = _ => new BrowserView();

    /// <summary>False without a name, and when it was called before.</summary>
    public virtual bool Init(string? game_object_name, Action<string>? callback)
    {
        if (string.IsNullOrEmpty(game_object_name) || game_object_ != null) return false;
        webview_ = CreateView(callback);
        game_object_ = World.Add(new Node(game_object_name));
        real_size_ = gui_size_ = new(Screen.Width, Screen.Height);
        return SetVisibility(false);
    }

    public virtual void Term()
    {
        webview_?.Dispose();
        if (game_object_.Exists()) game_object_.Destroy();
        game_object_ = null;
        webview_ = null;
        parent_transform_ = null;
    }

    /// <summary>False without a view, and for an address that is neither https nor that of the game's own server.</summary>
    public virtual bool LoadURL(string url) => webview_?.LoadURL(url) ?? false;
    public virtual bool EvaluateJS(string js) => webview_?.EvaluateJS(js) ?? false;

    public virtual bool SetVisibility(bool visible)
    {
        webview_?.IsVisible = visible;
        return webview_ != null;
    }

    /// <summary>Names the rectangle to follow. Its present place and scale are those at which the margins hold.</summary>
    public virtual bool SetParent(RectNode? parent)
    {
        if (game_object_ == null || parent == null) return false;
        var above = (Node?)parent;
        while (above != null && !above.TryGet<Canvas>(out _)) above = above.Parent;
        if (above is RectNode canvas) gui_size_ = canvas.Area.Size;
        parent_transform_ = parent;
        start_position_ = parent.Anchored;
        start_scale_ = parent.Scale.Xy;
        game_object_.SetParent(parent, keepWorld: false);
        return true;
    }

    public virtual bool SetCanvasMargins(float width_margin, float height_margin) =>
        SetCanvasMargins(width_margin, height_margin, width_margin, height_margin);

    /// <summary>Places the page by its distances from the edges in canvas units, for a rectangle that stands on its anchor.</summary>
    public virtual bool SetCanvasMargins(float left, float top, float right, float bottom)
    {
        if (webview_ == null) return false;
        margins_ = (new(left, bottom), new(right, top));
        Place(Vec2.Zero, Vec2.One);
        return true;
    }

    /// <summary>Call it once a frame.</summary>
    public virtual void Process()
    {
        if (webview_ is { IsVisible: true } && parent_transform_.Exists()) TraceTransform();
    }

    /// <summary>Follows the rectangle; moves of less than one canvas unit are ignored.</summary>
    protected virtual void TraceTransform()
    {
        var moved = parent_transform_!.Anchored - start_position_;
        moved = new(Math.Abs(moved.X) < 1 ? 0 : moved.X, Math.Abs(moved.Y) < 1 ? 0 : moved.Y);
        // A popup may begin at scale 0.
        var scale = start_scale_.X * start_scale_.Y == 0 ? Vec2.One : parent_transform_.Scale.Xy / start_scale_;
        if (moved != Vec2.Zero || scale != Vec2.One) Place(moved, scale);
    }

    void Place(Vec2 moved, Vec2 scale)
    {
        var shift = start_position_ + moved;
        var growth = (gui_size_ - margins_.Low - margins_.High) * (scale - Vec2.One) / 2;
        var low = (margins_.Low + shift - growth) * real_size_ / gui_size_;
        var high = (margins_.High - shift - growth) * real_size_ / gui_size_;
        webview_!.SetMargins((int)low.X, (int)high.Y, (int)high.X, (int)low.Y);
    }
}
