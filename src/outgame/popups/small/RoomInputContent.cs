/*
 * Mirrors a hidden text entry into five digit boxes and reports the finished number through
 * on_join. The entry holds the real input; Process copies it to the boxes whenever it differs from
 * the text last shown. The join button and the Enter key both end in Join.
 */
using kx.frontend.gui;
using languagestring;
using Zarvo.Engine;

namespace com.popup.roominput;

/// <summary>Takes the five digits of a room's number from the keyboard.</summary>
public sealed class Content : NamedContent
{
    public const string PrefabName = "ui/bundle/popup_contents/room_input/room_input_root";
    public const int InputNum = 5;

    /// <summary>Gets the room as a number, so without leading zeros.</summary>
    public Action<int>? on_join;

    readonly TextEntry keyboard_ = new() { Limit = InputNum, DigitsOnly = true, SharesEscape = true };
    Text[] digits_ = [];
    RectNode[] boxes_ = [];
    RectNode cursor_ = null!;
    Button join_ = null!;
    /// <summary>
    /// The text last drawn, kept so that the boxes are rewritten only after a change.
    /// </summary>
    string keyboard_string_ = "";

    public Content() : base(PrefabName) => keyboard_.Entered += OnEntered;

    /// <summary>Empties the field.</summary>
    public void Clear() => keyboard_.Content = "";

    public void OpenKeyboard() => keyboard_.Open();
    public void CloseKeyboard() => keyboard_.Close();

    protected override void Setup()
    {
        SetLabels(Category.PopupRoomInput, "room_input_title", "room_input_join_text");
        digits_ = [.. Enumerable.Range(0, InputNum).Select(i => Find<Text>($"room_input_{i}_text"))];
        boxes_ = [.. Enumerable.Range(0, InputNum).Select(i => (RectNode)Find<Image>($"room_input_{i}").Node)];
        cursor_ = (RectNode)Find<Image>("room_input_cursor").Node;
        // A tap on the field brings the keyboard back after it was closed.
        Find<EventPointerClickBase>("room_input_bg").on_pointer_click_ = _ => OpenKeyboard();
        join_ = Wire("room_input_join", Join);
        ShowDigits();
    }

    protected override void Process()
    {
        // With five digits entered there is no next box for the cursor to stand at.
        cursor_.Active = keyboard_.IsOpen && keyboard_.Content.Length < InputNum;
        if (keyboard_.Content == keyboard_string_) return;
        keyboard_string_ = keyboard_.Content;
        ShowDigits();
    }

    protected override void Term()
    {
        CloseKeyboard();
        base.Term();
    }

    void OnEntered()
    {
        // Enter on an incomplete number reopens the keyboard instead of joining.
        if (keyboard_.Content.Length == InputNum) Join();
        else OpenKeyboard();
    }

    /// <summary>
    /// "00042" is passed on as 42, and text that is no number as 0.
    /// </summary>
    void Join() => on_join?.Invoke(int.TryParse(keyboard_.Content, out var room) ? room : 0);

    void ShowDigits()
    {
        var count = keyboard_string_.Length;
        for (var i = 0; i < InputNum; i++) digits_[i].Content = i < count ? $"{keyboard_string_[i]}" : "";
        join_.Interactable = count == InputNum;
        // After "123" the cursor moves to boxes_[3], the fourth box. At five digits that index
        // would lie outside the array, hence the check.
        if (count < InputNum) cursor_.Anchored = cursor_.Anchored with { X = boxes_[count].Anchored.X };
    }
}
