/*
 * Checks how a web page keeps its margins in line with a rectangle of the scene, and which
 * addresses it agrees to load. The test class is itself the native view: CreateView hands it to
 * the page, and it remembers the last margins it was given.
 */
using webview;
using Zarvo.Engine;

namespace Zarvo.Tests.services;

public sealed class WebViewTests : INativeWebView
{
    readonly App app = App.WithoutWindow();
    /// <summary>
    /// CreateView is static, so the former value is kept here and put back in Dispose.
    /// </summary>
    readonly Func<Action<string>?, INativeWebView> before = Instance.CreateView;
    (int Left, int Top, int Right, int Bottom) margins;

    bool INativeWebView.IsVisible { get; set; }
    void INativeWebView.SetMargins(int left, int top, int right, int bottom) => margins = (left, top, right, bottom);
    bool INativeWebView.LoadURL(string url) => true;
    bool INativeWebView.EvaluateJS(string js) => true;

    public void Dispose()
    {
        Instance.CreateView = before;
        app.Dispose();
    }

    /// <summary>
    /// The rectangle at x 30 turns margins of 120 into 150 and 90. A move by 0.5 changes nothing, a
    /// move by 2 gives 152 and 88, and the scale 1.5 pushes each side out by 100, so the right
    /// margin becomes negative.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 1, 150, 90)]
    [InlineData(2, 1, 152, 88)]
    [InlineData(0, 1.5f, 50, -10)]
    public void The_page_follows_its_rectangle(float moved, float scale, int left, int right)
    {
        Instance.CreateView = _ => this;
        var page = new Instance();
        var area = World.Add(new RectNode { Anchored = new(30, 0) });
        Assert.True(page.Init("page", null) && page.SetParent(area) && page.SetCanvasMargins(120, 200) && page.SetVisibility(true));
        // The rectangle changes only after the page is set up, so the new margins must come from
        // Process.
        area.Anchored = new(30 + moved, 0);
        area.Scale = new(scale, 1, 1);
        page.Process();
        Assert.Equal((left, 200, right, 200), margins);
    }

    [Fact]
    public void The_browser_gets_only_safe_addresses()
    {
        var page = new Instance();
        page.Init("page", null);
        Assert.Equal([true, false, false], new[] { "https://example.test/", "http://localhost:1/", "file:///etc/passwd" }.Select(page.LoadURL));
    }
}
