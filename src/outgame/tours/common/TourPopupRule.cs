/*
 * Shows a rule page in a web view laid over the popup or, for an address that ends in .txt, as
 * text inside the popup. NotifyCompletedLoadContent creates the web view, ProcessContent drives it
 * and TermContent ends it. LoadUrl checks the address and picks the way. A web page must be asked
 * for after the content has loaded, since until then _webview is null and the call passes without
 * effect.
 */
using System.Text;
using apinetwork;
using com.gui;
using com.table;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;

namespace com.outgame.tour.common;

/// <summary>Shows the rule page of a tour. A page of plain text stands in the popup itself; any other goes to the web view.</summary>
public class PopupRule : hud.popup.Content
{
    public const string PrefabName = "ui/popup/content/tour/content_rule", WebViewRoot = "webview_root", ContentView = "view";

    const string kCloseMessage = "closeclose", kPlainTextEnding = ".txt";
    static readonly Vec2 kPagePadding = new(10, 6);

    webview.Instance? _webview;

    /// <summary>Refuses an address that does not lie below the server's storage.</summary>
    public void LoadUrl(string? url)
    {
        // AbsolutePath leaves out the query, so rules.txt?v=2 still counts as plain text. The
        // comparison is case-sensitive: rules.TXT goes to the web view.
        if (string.IsNullOrEmpty(url)) UiLog.Error("webview url is empty set.");
        else if (!Uri.TryCreate(url, UriKind.Absolute, out var page) || !IsInStorage(page)) UiLog.Error($"The rule page \"{url}\" is refused");
        else if (page.AbsolutePath.EndsWith(kPlainTextEnding, StringComparison.Ordinal)) Downloader.RequestDownload(page.AbsoluteUri, ShowText);
        else _webview?.LoadURL(page.AbsoluteUri);
    }

    public override void NotifyCompletedLoadContent()
    {
        // Ends the web view of an earlier load before the field, the only reference kept here, is
        // overwritten.
        _webview?.Term();
        _webview = new();
        // The page asks to be closed by sending a message. That only hides the web view;
        // TermContent ends it.
        _webview.Init("WebViewInstance", message =>
        {
            if (message == kCloseMessage) _webview?.SetVisibility(false);
        });
        var view = _root!.FindAny<RectNode>(ContentView);
        _webview.SetParent(view.FindAny<RectNode>(WebViewRoot));
        // Half of what the view leaves free on the screen, plus the padding: a view of 1600 by 900
        // on a screen of 1920 by 1080 gives 170 and 96.
        var margin = (new Vec2(Screen.Width, Screen.Height) - view.Area.Size) / 2 + kPagePadding;
        _webview.SetCanvasMargins(margin.X, margin.Y);
        _webview.SetVisibility(true);
    }

    protected override string GetPrefabName() => PrefabName;
    protected override void ProcessContent() => _webview?.Process();

    protected override void TermContent()
    {
        _webview?.Term();
        _webview = null;
    }

    /// <summary>
    /// When the storage address itself cannot be parsed, this is false and each page is refused.
    /// </summary>
    static bool IsInStorage(Uri page) =>
        Uri.TryCreate(ActiveSession.System.baseUrl.GetResourceBaseUrl(), UriKind.Absolute, out var storage) && storage.IsBaseOf(page);

    // The page may arrive after the popup has gone.
    void ShowText(byte[]? page) => _root?.FindAny<TextTableViewController>(WebViewRoot).InitializeTextDirect(
        page == null ? kx.gameplay.language.AppText.GetText(TypeError.e_ErrorText) : Encoding.UTF8.GetString(page));
}
