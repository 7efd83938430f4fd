using com.tessarunvald.ui;
using Zarvo.Content;
using Zarvo.Engine;

namespace Zarvo;

/// <summary>Opens the level editor without the screens of the game.</summary>
public static class EditorLauncher
{
    /// <summary>The courses that are copied into an empty level folder, as examples.</summary>
    static readonly string[] examples = ["first", "pinball", "carousel"];

    /// <param name="course">The path of a level file, or the name of a saved or shipped course. Without one it opens a small hole.</param>
    public static void Open(string? course = null)
    {
        if (LevelFolder.List() is [])
            foreach (var name in examples) LevelFolder.Write(LevelFolder.KeyOf(name)!, CourseFiles.Read(name));

        var play = kernel.Global.statesystem!.ingame_gameplay;
        var title = EditorText.NewCourse.ToText();
        if (course != null)
        {
            if (Read(course) is not { } file || !new com.tessarunvald.level.file.Importer().ImportWithBinary(file, out _))
            {
                Log.Error($"\"{course}\" is neither a level file nor the name of a course.");
                App.Quit(2);
                return;
            }
            play.InitStage(file);
            title = Path.GetFileName(course).Split('.')[0];
        }
        play.InitPlacement(EditorText.LevelEditor.ToText(), EditorText.Edit.ToText(), title);
        kernel.SceneManager.RequestReplaceScene(scene.IDs.kTessarunvaldForEdit);
    }

    static byte[]? Read(string course)
    {
        if (LevelFolder.KeyOf(course) is { } key && LevelFolder.Read(key) is { } saved) return saved;
        if (Courses.All.Any(shipped => shipped.Name == course)) return CourseFiles.Read(course);
        try { return course.EndsWith(".gz") ? CourseFiles.Unpack(File.ReadAllBytes(course)) : File.ReadAllBytes(course); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException or ArgumentException) { return null; }
    }
}
