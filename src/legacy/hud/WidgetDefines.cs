namespace com.ingame.hud;

/// <summary>The parts of the older HUD, as keys of a component set.</summary>
public enum COMs
{
    HID, HUD, StrokeCutIn, Header, Footer, CameraZoom, Yale, Wind, Handle, Button, Shot, Spin, AbilitySlot, AbilityController,
    PopupDialog, PopupPause, PopupContinue,
}

/// <summary>Names that the widgets share.</summary>
public static class Defines
{
    /// <summary>The triggers of buttons and panels.</summary>
    public static class AnimationTrigger
    {
        public const string kNormal = "Normal", kPressed = "Pressed", kDisabled = "Disabled", kPointerUp = "PointerUp";
        public const string kIn = "ui_in", kOut = "ui_out";
    }
}

/// <summary>The category and id of a text that is not in the tables.</summary>
public static class TextDefine
{
    public const int kUnknownTextType = -1, kUnknownTextId = -1;
}
