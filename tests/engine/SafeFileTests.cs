/*
 * Checks that saved contents survive a killed process, a damaged file, a blocked path and a full
 * disk. The tests provoke trouble through the neighbours of the saved file: a folder at ".new~"
 * makes a write fail, one at ".last~" makes it wait. Write throws on failure, TryWrite returns
 * false and the contents are held, and WriteLater goes through Worker, which queues only while
 * IsImmediate is false.
 */
using Zarvo.Engine;

namespace Zarvo.Tests.engine;

public class SafeFileTests
{
    [Fact]
    public void A_process_killed_while_saving_leaves_the_old_file_or_the_new_one()
    {
        const int length = 8_000_000;
        using var folder = new TemporaryFolder();
        var path = folder.File("save");
        for (var round = 0; round < 4; round++)
        {
            Child.KillWhileSaving(5 * round, "file", path, length.ToString());
            var data = File.ReadAllBytes(path);
            Assert.Equal(length, data.Length);
            // -1 means that no byte differs from the first, so the file is not a mixture of two
            // saves, which the length alone would not show.
            Assert.Equal(-1, data.AsSpan().IndexOfAnyExcept(data[0]));
        }
    }

    [Fact]
    public void A_damaged_file_gives_way_to_the_last_good_copy()
    {
        using var log = new LogLines();
        using var folder = new TemporaryFolder();
        var path = folder.File("sub/save");
        static bool IsGood(byte[] data) => data is [1, ..];
        Assert.Null(SafeFile.Read(path, IsGood));

        SafeFile.Write(path, [1, 1]);
        SafeFile.Write(path, [1, 2]);
        // The two writes leave [1, 2] in the file and [1, 1] as the copy before it. This spoils
        // only the newer one, so Read falls back and logs one line.
        File.WriteAllBytes(path, [0, 0]);
        Assert.Equal([1, 1], SafeFile.Read(path, IsGood)!);
        Assert.Single(log);
        Assert.Equal([1, 1], SafeFile.Read(path, IsGood)!); // it has taken the damaged one's place

        // The copy was used up when it took the file's place. With nothing to fall back on, Read
        // returns null, removes the bad file and logs the second line.
        File.WriteAllBytes(path, []);
        Assert.Null(SafeFile.Read(path, IsGood));
        Assert.False(File.Exists(path));
        Assert.Equal(2, log.Count);
    }

    [Fact]
    public void After_a_halt_of_the_disk_no_file_is_newer_than_one_that_was_saved_before_it_and_none_is_older()
    {
        using var folder = new TemporaryFolder();
        using ManualResetEventSlim disk = new();
        var play = folder.File("play");
        var state = folder.File("state");
        byte[] early = [];
        Worker.IsImmediate = false;
        // Holds the worker, so the next four jobs queue up behind it. disk.Set has to come before
        // Finish, which waits for them.
        Worker.Run(disk.Wait);
        SafeFile.WriteLater(state, [1]);
        // Runs between the two writes of state and must see [1]: the later [2] may not replace the
        // queued write, or state would overtake play.
        Worker.Run(() => early = File.Exists(state) ? File.ReadAllBytes(state) : []);
        SafeFile.WriteLater(play, [1]);
        SafeFile.WriteLater(state, [2]);
        disk.Set();
        Worker.Finish();
        Assert.Equal([1], early);
        Assert.Equal([1, 2], [.. File.ReadAllBytes(play), .. File.ReadAllBytes(state)]);
    }

    [Fact]
    public void A_write_that_fails_leaves_the_old_file()
    {
        using var folder = new TemporaryFolder();
        var path = folder.File("save");
        SafeFile.Write(path, [1]);
        Directory.CreateDirectory(path + ".new~");
        Assert.ThrowsAny<Exception>(() => SafeFile.Write(path, [2]));
        Assert.Equal([1], SafeFile.Read(path)!);
    }

    [Fact]
    public void A_program_killed_between_the_two_steps_of_Windows_keeps_the_old_file()
    {
        using var log = new LogLines();
        using var folder = new TemporaryFolder();
        var path = folder.File("save");
        // Builds the moment when the old file has been moved aside and the new one does not have
        // its name yet. Nothing lies at path itself, and the old contents count, not [2].
        File.WriteAllBytes(path + ".last~", [1]);
        File.WriteAllBytes(path + ".new~", [2]);
        Assert.True(SafeFile.Exists(path));
        Assert.Equal([1], SafeFile.Read(path)!);
        SafeFile.Write(path, [3]);
        Assert.Equal([3], SafeFile.Read(path)!);
        Assert.Empty(log);
    }

    [Fact]
    public async Task A_write_waits_for_what_is_in_its_way()
    {
        using var folder = new TemporaryFolder();
        var path = folder.File("save");
        SafeFile.Write(path, [1]);
        // No system replaces a folder by a file; Windows treats a file that another program reads in the same way.
        Directory.CreateDirectory(path + ".last~");
        // Frees the name after about 100 ms, so Write has to go on trying until then. Awaiting the
        // task at the end brings out an exception from the removal.
        var removal = Task.Run(() =>
        {
            Thread.Sleep(100);
            Directory.Delete(path + ".last~");
        });
        SafeFile.Write(path, [2]);
        Assert.Equal([2], SafeFile.Read(path)!);
        await removal;
    }

    [Fact]
    public void Contents_can_be_read_before_they_are_on_the_disk_and_the_newest_stay()
    {
        using var folder = new TemporaryFolder();
        var path = folder.File("save");
        using (App.WithoutWindow())
        {
            Worker.IsImmediate = false; // as with a window
            // Even numbers are queued and odd ones written directly, so a new value can meet an
            // older one that still waits. At the end the queued 18 must not land on top of 19.
            for (byte i = 0; i < 20; i++)
            {
                if (i % 2 == 0) SafeFile.WriteLater(path, [i]);
                else SafeFile.TryWrite(path, [i]);
                Assert.Equal([i], SafeFile.Read(path)!);
            }
        }
        Assert.Equal([19], File.ReadAllBytes(path));
    }

    [Fact]
    public void What_the_disk_refuses_is_held_and_written_at_the_end_of_the_program()
    {
        using var log = new LogLines();
        using var folder = new TemporaryFolder();
        var path = folder.File("save");
        using (App.WithoutWindow())
        {
            SafeFile.Write(path, [1]);
            Directory.CreateDirectory(path + ".new~");
            // Read now returns the held [2] while the disk still has [1]. The folder must be gone
            // before the app is disposed, because the held contents are written then.
            Assert.False(SafeFile.TryWrite(path, [2]));
            Assert.Equal([2], SafeFile.Read(path)!);
            Assert.Equal([1], File.ReadAllBytes(path));
            Directory.Delete(path + ".new~");
        }
        Assert.Equal([2], File.ReadAllBytes(path));
        Assert.Single(log);
    }

    [Fact]
    public void On_a_full_disk_no_game_begins_and_none_ends_before_the_player_was_asked_to_make_room()
    {
        if (!OperatingSystem.IsLinux()) return;
        using var log = new LogLines();
        using var folder = new TemporaryFolder();
        // Every write to this device fails as on a full disk.
        File.CreateSymbolicLink(folder.File("room~"), "/dev/full");
        Assert.Contains("The disk is full", Assert.Throws<IOException>(() => Folders.Open(folder.Path, hasPlayer: true)).Message);
        File.Delete(folder.File("room~"));
        Folders.Open(folder.Path, hasPlayer: true);
        Folders.Close();
        Assert.False(File.Exists(folder.File("room~")));

        var path = folder.File("save");
        Directory.CreateDirectory(path + ".new~");
        Assert.False(SafeFile.TryWrite(path, [1]));
        var questions = 0;
        SafeFile.WriteHeld(triesAgain: () =>
        {
            // The first answer leaves the folder in place, so the question comes again. The second
            // clears the way and the write succeeds, which leaves the count at 2.
            if (++questions == 2) Directory.Delete(path + ".new~");
            return true;
        });
        Assert.Equal(2, questions);
        Assert.Equal([1], File.ReadAllBytes(path));
    }

    /// <summary>
    /// A leading slash still means the folder, and null marks names that leave it or name the
    /// folder itself. "../data2/a" would pass a bare comparison with the prefix "/data".
    /// </summary>
    [Theory]
    [InlineData("a.bytes", "/data/a.bytes")]
    [InlineData("sub/../a", "/data/a")]
    [InlineData("/a", "/data/a")]
    [InlineData("../data2/a", null)]
    [InlineData("sub/../../a", null)]
    [InlineData("..", null)]
    [InlineData(".", null)]
    [InlineData("", null)]
    [InlineData("a\0", null)]
    public void Names_stay_below_their_folder(string name, string? expected)
    {
        Assert.Equal(expected != null, SafeFile.TryResolve("/data/", name, out var path));
        // Turns a Windows result such as C:\data\a into /data/a. Without a colon IndexOf gives -1,
        // so the cut starts at 0 and keeps the whole path.
        Assert.Equal(expected ?? "", path.Replace('\\', '/')[Math.Max(0, path.IndexOf(':') + 1)..]);
    }
}
