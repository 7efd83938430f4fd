using Zarvo.Engine;

namespace com.outgame.battle.matching;

/// <summary>The canvas of a free match, which adds the room's passcode and whether anyone may join.</summary>
public class Free : common.Base
{
    public const int MaxRoomNumber = 100000;

    /// <summary>The texts of the passcode, from the units up.</summary>
    public static readonly string[] Digits = ["room_number_0", "room_number_1", "room_number_2", "room_number_3", "room_number_4"];

    static readonly string[] kOpenButton = ["open_button", "open_button_base", "open_button_icon", "open_text"],
        kOnMatching = ["on_matching_base", "on_matching_icon", "on_matching_text"];

    /// <summary>The room button is shown only when it has an action before the canvas loads.</summary>
    public Action? on_room_button_;
    public Action? on_open_button_;

    int? set_room_number_;

    /// <summary>The room is private, and a button opens it.</summary>
    public bool init_room_button { get; set; }
    /// <summary>The room is open to anyone from the start.</summary>
    public bool init_on_room { get; set; }

    public bool SetRoomNumber(int number)
    {
        if (number is < 0 or >= MaxRoomNumber) return false;
        set_room_number_ = number;
        return true;
    }

    /// <summary>Shows that the room has been opened. False when it always was.</summary>
    public bool SetOnRoom()
    {
        if (init_on_room) return false;
        RequestShow(kOpenButton, false);
        RequestShow(kOnMatching, true);
        return true;
    }

    protected override bool CanvasLoadRequest() => !(init_room_button && init_on_room) && base.CanvasLoadRequest();

    protected override bool CanvasWaitLoading()
    {
        var labels = Array.ConvertAll(["room_title", "room_button_text", "open_text", "on_matching_text"], Find<Text>);
        if (!languagestring.Manager.SetLanguageString(languagestring.Category.OutGameBattleMatchingFree, labels) || !base.CanvasWaitLoading())
            return false;
        Show(kOpenButton, init_room_button);
        Show(kOnMatching, init_on_room);
        Find<Node>("room_bg").Active = type_ != Type.FreeMatchResult;
        Find<Node>("room_button").Active = on_room_button_ != null;
        Find<Button>("room_button").Clicked += () => on_room_button_?.Invoke();
        Find<Button>("open_button").Clicked += () => on_open_button_?.Invoke();
        return true;
    }

    protected override void CanvasProcess()
    {
        base.CanvasProcess();
        if (set_room_number_ is not { } number) return;
        set_room_number_ = null;
        foreach (var digit in Digits)
        {
            Find<Text>(digit).Content = $"{number % 10}";
            number /= 10;
        }
    }

    protected override void CanvasTerm()
    {
        on_room_button_ = on_open_button_ = null;
        base.CanvasTerm();
    }
}
