using Zarvo.Engine;

/// <summary>A popup with a text and a button that drives itself, without the popup manager. It opens when it is created.</summary>
public sealed class DebugPopup : Behaviour
{
    public const string RootDebugPopupName = "DebugPopupSystem", DebugPopupName = "DebugPopup";

    readonly com.popup.Base popup_ = new();
    readonly DebugPopupContent content_ = new();

    public Action? on_finish_close_ { get; set; }
    public Action? on_button_click_ { get; set; }
    /// <summary>Whether the popup stays after it has closed.</summary>
    public bool invalid_auto_destroy_ { get; set; }
    /// <summary>Whether the button leaves the popup open.</summary>
    public bool invalid_button_click_close_ { get; set; }

    /// <summary>The node below which the debug popups live, while there is one.</summary>
    public static Node? root_game_object_ => World.Roots.FirstOrDefault(root => root is { Name: RootDebugPopupName, ActiveInTree: true });

    public static bool IsOpen => root_game_object_?.Children.Count > 0;

    public static DebugPopup Open(string text)
    {
        var popup = new DebugPopup();
        popup.SetText(text);
        (root_game_object_ ?? World.Add(new Node(RootDebugPopupName))).WithChildren(new Node(DebugPopupName).With(popup));
        return popup;
    }

    /// <summary>Ends all debug popups.</summary>
    public static void DestroyRoot() => root_game_object_?.Destroy();

    public void SetText(string text) => content_.SetText(text);

    protected override void OnCreated()
    {
        content_.on_button_click_ = () =>
        {
            on_button_click_?.Invoke();
            if (!invalid_button_click_close_) popup_.SetAnimation(false);
        };
        popup_.on_finish_close_ = () =>
        {
            on_finish_close_?.Invoke();
            if (!invalid_auto_destroy_) Node.Destroy();
        };
        popup_.AddContent(content_);
        popup_.SetAnimation(true);
    }

    protected override void Update()
    {
        content_.UpdateCOM();
        popup_.UpdateCOM();
    }

    protected override void OnDestroyed()
    {
        on_finish_close_ = null;
        on_button_click_ = null;
        popup_.RemoveContent(content_);
        content_.Shutdown();
        popup_.Shutdown();
    }
}
