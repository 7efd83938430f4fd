/*
 * Puts popups together from templates: a filter, a frame, then a header and a content hung into
 * the places that the frame offers. All lists the combinations, with contents either loaded by
 * Stock or built from Kit. Everything is loaded and created when a scene runs, not when it is
 * listed.
 */
using com.hud.popup;
using Zarvo.Content;
using Zarvo.Engine;

namespace Zarvo.Gallery;

/// <summary>Scenes with the frames, headers and stock contents of popups, put together as the popup manager does.</summary>
static class PopupScenes
{
    /// <summary>
    /// Shared by the dialog and the message, so the two contents can be compared with the same
    /// text.
    /// </summary>
    const string Question = "Your last round is still waiting on the course. Do you want to finish it?";

    public static IEnumerable<Scene> All =>
    [
        Popup("dialog", "cute", "cute", "Pick up where you left off?", () => Stock("common/content_dialog", ("TextMessage", Question))),
        Popup("message", "simple", "simple", "News from the caddie", () => Stock("common/content_message", ("TextMessage", Question))),
        Popup("rewards", "separate", "separate", "Prizes", () => Stock("common/content_reward_list",
            ("SkinContentTxt", "Zipper   2.5%\nPaste   2.5%\n"), ("CoinContentTxt", "Coins   ×100   40%\n"), ("RubyContentTxt", "Gems   ×5\n"))),
        Popup("choices", "cute", "cute", "Not enough coins", () => Stock("common/content_dialog_selected", ("CellTxt", "Watch a video"))),
        Popup("download", "cute", "cute", "Get everything now", () => Stock("option/content_download_loading")),
        Popup("pause", "inpop", "pause", "Pause", () =>
            Kit.PopupBody(Kit.InGameWidth, 164, Kit.PushButton("", "Continue", Tone.Green, 472, 112, 40, "play-fill").AtTop(24))),
        Popup("footer", "simple", "simple", "Gifts", () =>
            Kit.PopupBody(Kit.SimpleWidth, 140, Kit.MenuRow("", "gift", Palette.Heart, "Daily present"))
                .WithFooter(136, Kit.PushButton("", "Open all", Tone.Green, 352))),
        new("popup canvas", () => Show(com.popup.Base.PrefabName)),
    ];

    /// <summary>
    /// The frame must come before header and content, since it holds their parents.
    /// </summary>
    static Scene Popup(string name, string frameName, string headerName, string title, Func<Node> makeContent) => new($"popup {name}", () =>
    {
        Show(Filter.ResourcePath);
        var frame = Show($"ui/popup/frame/popup_frame_{frameName}").Get<PopupFrame>();
        Create($"ui/popup/header/header_{headerName}", frame.HeaderLocale).Get<PopupHeader>().TitleText.SetTextDirect(title);
        var content = makeContent();
        content.SetParent(frame.ContentLocale, keepWorld: false);
        // A content without a footer skips the whole chain. Otherwise the footer moves out of the
        // content into the frame's own place for it.
        content.Get<PopupContent>().Footer?.Node.SetParent(frame.FooterLocale, keepWorld: false);
    });

    /// <summary>
    /// Each name must be that of a Text inside the template, which gets the text given with it.
    /// </summary>
    static Node Stock(string path, params (string Name, string Text)[] texts)
    {
        var content = Create($"ui/popup/content/{path}");
        foreach (var (name, text) in texts)
        {
            var label = content.FindAny<Text>(name);
            label.Content = text;
            // A label may sit in a branch that is switched off, so its parents are switched on as
            // well, up to the root.
            for (var node = label.Node; node != null; node = node.Parent) node.Active = true;
        }
        return content;
    }

    static Node Show(string path)
    {
        // A popup calls Show twice, for filter and frame; the search by name keeps the backdrop
        // from being added again.
        if (World.Find("sea") == null) World.Add(Kit.CanvasRoot(Kit.Drawing("sea", "background", 640)));
        var root = Create(path);
        root.Get<Animator>().Trigger("ui_in");
        return root;
    }

    static Node Create(string path, Node? parent = null) => Assets.LoadNow<Template>(path).Create(parent);
}
