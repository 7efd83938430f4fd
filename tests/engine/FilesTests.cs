/*
 * Checks that file jobs are carried out in the order asked, answer through callbacks during
 * app.Step, and are not lost when the app closes. The path of the persistent folder is read while
 * an app is open. Disposing the app finishes waiting writes, so the last two tests look at the
 * disk only after the using block.
 */
using Zarvo.Engine;

namespace Zarvo.Tests.engine;

public class FilesTests
{
    [Fact]
    public void Files_are_answered_at_the_start_of_the_next_step()
    {
        using var log = new LogLines();
        using var app = App.WithoutWindow();
        var path = Path.Combine(Folders.Persistent, "a");
        var answers = new List<string>();
        Files.Read(path, data => answers.Add(data == null ? "missing" : "there"));
        Files.Write(path, [1, 2], isWritten => answers.Add($"written {isWritten}"));
        Files.Read(path, data => answers.Add($"{data?.Length} bytes"));
        // The path is a folder, so the write must fail: it answers false and accounts for the
        // single log line.
        Files.Write(Folders.Persistent, [1], isWritten => answers.Add($"written {isWritten}"));
        Assert.Empty(answers);
        app.Step();
        Assert.Equal(["missing", "written True", "2 bytes", "written False"], answers);
        Assert.Single(log);
    }

    [Fact]
    public void A_run_without_a_player_leaves_no_files()
    {
        string folder;
        using (var app = App.WithoutWindow())
        {
            // Kept in a variable because it is needed after the app is gone, when even the parent
            // of this folder must have been removed.
            folder = Folders.Persistent;
            Files.Write(Path.Combine(folder, "a"), [1]);
        }
        Assert.False(Directory.Exists(Path.GetDirectoryName(folder)));
    }

    [Fact]
    public void Writes_that_still_wait_are_finished_before_the_program_ends()
    {
        using var folder = new TemporaryFolder();
        var answers = 0;
        using (var app = App.WithoutWindow(options: new() { Data = folder.Path }))
        {
            Worker.IsImmediate = false; // as with a window
            // All twenty writes go to one file, so the final byte 19 also proves that they kept
            // their order.
            for (byte i = 0; i < 20; i++) Files.Write(Path.Combine(Folders.Persistent, "a"), [i], _ => answers++);
        }
        Assert.Equal(20, answers);
        Assert.Equal([19], File.ReadAllBytes(folder.File("saved/a")));
    }
}
