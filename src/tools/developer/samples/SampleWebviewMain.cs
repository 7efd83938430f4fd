/*
 * Shows a web page in a rectangle that follows webview_parent_, and moves that parent. OnAwake
 * initialises the web view, then loads the page and attaches it. A direction button calls SlideIn,
 * which puts the parent one screen away from the centre and sets in_webview_; OnUpdate brings it
 * back to zero step by step and clears the flag on arrival. Closing hides the page and its parent
 * together.
 */
using Zarvo.Engine;

namespace sample;

/// <summary>Slides the rectangle of a web page in from each side. On a desktop the page itself opens in the browser.</summary>
public sealed class SampleWebviewMain : DebugBehaviourBase
{
    public const string kPrefabName = "work/sample/Webview/webview";
    /// <summary>The path of the page in the development storage.</summary>
    public const string kPagePath = "test/samplehtml/testtest.html";
    /// <summary>How far the rectangle slides in a frame, in canvas units.</summary>
    public const float MoveDelta = 100;

    readonly webview.Instance webview_ = new();
    RectNode webview_parent_ = null!;
    /// <summary>It is sliding in.</summary>
    bool in_webview_;

    public enum InDir { Top, Down, Left, Right, Max }

    public override string GetPrefabName() => kPrefabName;

    public void OnWebviewInTop() => SlideIn(InDir.Top);
    public void OnWebviewInDwon() => SlideIn(InDir.Down);
    public void OnWebviewInLeft() => SlideIn(InDir.Left);
    public void OnWebviewInRight() => SlideIn(InDir.Right);
    public void OnWebviewClose() => SetVisible(false);

    public void OnJacaScript()
    {
        if (!webview_.EvaluateJS("document.open();document.write('<center>On EvaluateJS</center>');document.close();"))
            Log.Info("This platform runs no script in a page.");
    }

    protected override void OnAwake()
    {
        Create();
        testInstance_!.BindButtons(OnWebviewInTop, OnWebviewInDwon, OnWebviewInLeft, OnWebviewInRight, OnWebviewClose, OnJacaScript);
        webview_parent_ = Find<RectNode>("webview_parent")!;
        // The page can close itself by sending "closeclose", which has the effect of the close
        // button; other messages are ignored.
        webview_.Init("WebViewInstance", message =>
        {
            if (message == "closeclose") OnWebviewClose();
        });
        webview_.LoadURL(ToolSupport.StorageAddress + kPagePath);
        webview_.SetParent(webview_parent_);
        webview_.SetCanvasMargins(0, 0, 0, 60);
    }

    protected override void OnUpdate()
    {
        if (in_webview_)
        {
            var place = webview_parent_.Anchored;
            var distance = Vec2.Distance(webview_parent_.Anchored, Vec2.Zero);
            // Scaling keeps the direction and takes 100 off the length: from (0, 250) the factor
            // 0.6 gives (0, 150), then comes (0, 50), and then zero, as 50 is not above MoveDelta.
            // The same test keeps a distance of zero out of the division.
            in_webview_ = distance > MoveDelta;
            webview_parent_.Anchored = in_webview_ ? place * (1 - MoveDelta / distance) : Vec2.Zero;
        }
        // The web view is processed in each frame, whether it slides or not.
        webview_.Process();
    }

    protected override void OnTerm() => webview_.Term();

    void SlideIn(InDir side)
    {
        // A click during a slide is ignored, so the rectangle does not jump to another side
        // halfway.
        if (in_webview_) return;
        var screen = kx.frontend.gui.System.GetInstance();
        // The start lies a full screen off on one axis. With a width of 800, Left starts at (-800,
        // 0) and arrives after 8 frames.
        webview_parent_.Anchored = side switch
        {
            InDir.Top => new(0, screen.screen_height),
            InDir.Down => new(0, -screen.screen_height),
            InDir.Left => new(-screen.screen_width, 0),
            InDir.Right => new(screen.screen_width, 0),
            _ => Vec2.Zero,
        };
        in_webview_ = true;
        SetVisible(in_webview_);
    }

    void SetVisible(bool visible)
    {
        // The web view has a visibility of its own, so hiding the node is paired with a call to
        // it.
        webview_.SetVisibility(visible);
        webview_parent_.Active = visible;
    }
}
