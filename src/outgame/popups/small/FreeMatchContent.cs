using languagestring;
using Zarvo.Engine;

namespace com.popup.freematch;

/// <summary>The three ways into a free match: enter a room's number, make a room, or meet whoever is waiting.</summary>
public sealed class Content() : NamedContent(PrefabName)
{
    public const string PrefabName = "ui/bundle/popup_contents/free_match/free_match_root";
    const float PayTextY = 8;

    public Action? on_room_input, on_room_create, on_matching;

    /// <summary>The cost of making a room and of matching; 0 for none. It is read while the content loads.</summary>
    public int pay_number { private get; set; }

    protected override void Setup()
    {
        SetLabels(Category.PopupFreeMatch, "free_match_title", "room_input_button_text", "room_create_button_text", "matching_button_text");
        Wire("room_input_button", () => on_room_input?.Invoke());
        Wire("room_create_button", () => on_room_create?.Invoke());
        Wire("matching_button", () => on_matching?.Invoke());
        if (pay_number <= 0) return;
        ShowCost("room_create");
        ShowCost("matching");
    }

    void ShowCost(string choice)
    {
        ((RectNode)Find<Text>($"{choice}_button_text").Node).Anchored = new(0, PayTextY);
        Find<Image>($"{choice}_pay_bg").Node.Active = true;
        Find<Text>($"{choice}_pay_text").Content = $"{pay_number}";
    }
}
