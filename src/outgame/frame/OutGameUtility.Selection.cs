/*
 * Keeps the player's selections in static fields, so they outlive the screen that stored them and
 * stay until they are overwritten. Ids, names, paths and the locked flag are plain values with a
 * getter and a setter each. The stage's index and cleared flag are written as a pair, and the two
 * scroll backups go through Store, which also ends a backup when it is dropped.
 */
using Backup = kx.frontend.gui.scroll.Base.Backup;

namespace com.outgame.basic;

// What one screen leaves for the next. Storing a value has no further effect.
public static partial class Utility
{
    public const int InvalidId = -1;

    /// <summary>
    /// All three start as InvalidId, so a reader must expect -1 until a screen has stored a choice.
    /// </summary>
    static int out_game_select_area_id_ = InvalidId, out_game_select_course_id_ = InvalidId, out_game_select_stage_index_ = InvalidId;
    static string? out_game_select_area_name_, out_game_select_course_name_;
    static string? out_game_area_select_resource_path_, out_game_course_select_resource_path_;
    static bool out_game_select_course_locked_, out_game_select_stage_cleared_;
    static Backup? out_game_area_scroll_backup_, out_game_course_scroll_backup_;

    public static int GetSelectAreaId() => out_game_select_area_id_;
    public static void SetSelectAreaId(int id) => out_game_select_area_id_ = id;
    public static int GetSelectCourseId() => out_game_select_course_id_;
    public static void SetSelectCourseId(int id) => out_game_select_course_id_ = id;
    public static string? GetSelectAreaName() => out_game_select_area_name_;
    public static void SetSelectAreaName(string? name) => out_game_select_area_name_ = name;
    public static string? GetSelectCourseName() => out_game_select_course_name_;
    public static void SetSelectCourseName(string? name) => out_game_select_course_name_ = name;
    public static string? GetAreaSelectResourcePath() => out_game_area_select_resource_path_;
    public static void SetAreaSelectResourcePath(string? path) => out_game_area_select_resource_path_ = path;
    public static string? GetCourseSelectResourcePath() => out_game_course_select_resource_path_;
    public static void SetCourseSelectResourcePath(string? path) => out_game_course_select_resource_path_ = path;
    public static bool GetSelectCourseLocked() => out_game_select_course_locked_;
    public static void SetSelectCourseLocked(bool locked) => out_game_select_course_locked_ = locked;

    public static int GetSelectStageIndex() => out_game_select_stage_index_;
    public static bool GetSelectStageCleared() => out_game_select_stage_cleared_;

    /// <summary>
    /// Index and flag change in one call, so the cleared state cannot be left over from a stage
    /// selected earlier.
    /// </summary>
    public static void SetSelectStageInfo(int index, bool cleared)
    {
        out_game_select_stage_index_ = index;
        out_game_select_stage_cleared_ = cleared;
    }

    /// <summary>
    /// Puts back the initial state, index -1 and not cleared. Area and course stay selected.
    /// </summary>
    public static void ClearSelectStageInfo() => SetSelectStageInfo(InvalidId, false);

    public static Backup? GetAreaScrollBackup() => out_game_area_scroll_backup_;
    public static void SetAreaScrollBackup(Backup? backup) => Store(ref out_game_area_scroll_backup_, backup);
    public static Backup? GetCourseScrollBackup() => out_game_course_scroll_backup_;
    public static void SetCourseScrollBackup(Backup? backup) => Store(ref out_game_course_scroll_backup_, backup);

    /// <summary>
    /// The slot comes by reference, so that one method serves both the area and the course backup.
    /// </summary>
    static void Store(ref Backup? slot, Backup? backup)
    {
        // Null means that the backup is no longer wanted, so Term is called on the held one before
        // the reference goes. Another backup only takes its place, without Term on the earlier
        // one.
        if (backup == null) slot?.Term();
        slot = backup;
    }
}
