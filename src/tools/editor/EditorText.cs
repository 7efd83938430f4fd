using com.applicationtext;
using kx.gameplay.language;

namespace com.tessarunvald.ui;

/// <summary>The words of the editor, by their numbers among the texts "etc".</summary>
public enum EditorText
{
    HoldForMenu = 3001, Play, Edit, Files, Settings, Land, Target, Obstacle, Select, Redo, Undo, Ball, NoStart,
    Aim = 3021, Move, KeepAim, KeepShot, GimmickGuide, LongGuide, AimHelp, MoveHelp,
    Rotate = 3041, Height, Size, Steepness, Bumper, Conveyor, Way, Each, Together, Ok, Cancel, PlaceHelp, EndsHelp, NoRoom, PaletteHelp,
    Duplicate = 3061, Remove, Deselect, Goal, SelectHelp,
    Save = 3081, Load, Upload, Download, Example, Browse, Open, Refresh, NameHint, ViewerHelp, Yes, No, LevelEditor, NewCourse,
    AskSave = 3101, AskLoad, AskUpload, AskDownload, AskExample, AskLeave, AskDropChanges, AskReplace,
    Saved = 3121, NotSaved, Loaded, NotLoaded, BadName, NoFile, NoCloud, Uploaded, ExampleKept, NoExample,
}

/// <summary>Looks the words of the editor up.</summary>
public static class EditorTexts
{
    /// <param name="values">What stands in the places "{0}", "{1}" ...</param>
    public static string ToText(this EditorText text, params object[] values) =>
        new ApplicationText.TextMessage(MessageDefine.TypeDefine.e_Etc, (int)text, values).ToString();
}
