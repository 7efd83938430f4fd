/*
 * Covers the way of saved data to disk and back: the cipher, the record format, the fallbacks for
 * damaged files and the two asynchronous file classes. Tests that touch the disk first start a
 * windowless App, and callbacks of asynchronous work are expected only after app.Step. FileIO
 * queues writes and needs its component cycle run first, while a CacheFile handles a single
 * operation until it is closed.
 */
using file;
using kx.core;
using Zarvo.Engine;
using static kx.core.Path.PathType;
using Text = file.Text;

namespace Zarvo.Tests.core;

public class SavedFileTests
{
    public class Save
    {
        public int id;
        public string? name;
        public List<long> scores = [];
    }

    /// <summary>
    /// Plain concatenation, so the root has to end with a separator for the name to land inside it.
    /// </summary>
    static string PathOf(string name) => kx.core.Path.GetRootPath(ePersistentData) + name;

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 32)]
    [InlineData(32, 32)]
    [InlineData(33, 64)]
    public void The_cipher_fills_up_whole_blocks_with_zeros(int length, int expected)
    {
        // The length of the plain text is not kept. 33 bytes become 64, and decrypting returns all
        // 64 with 31 zeros at the end, so whatever reads the result has to cope with trailing
        // zeros.
        var plain = Enumerable.Repeat((byte)7, length).ToArray();
        var cipher = Encryption.Encrypt(plain);
        Assert.Equal(expected, cipher.Length);
        Assert.Equal([.. plain, .. new byte[expected - length]], Encryption.Decrypt(cipher));
    }

    /// <summary>
    /// A round trip would still pass if key and algorithm changed on both sides. This fixed block
    /// fails then, as existing saves would. Only five bytes are compared, since the rest of the
    /// block is not part of the text.
    /// </summary>
    [Fact]
    public void Older_enciphered_files_stay_readable() =>
        Assert.Equal("zarvo"u8,
            Encryption.Decrypt(Convert.FromHexString("C2C4ADB8BBEFD65A21A647AB09C86B4CC8AB656784B6EF7F2528937936A40079")).AsSpan(0, 5));

    [Fact]
    public void Records_are_old_style_arrays()
    {
        // A text of 40 letters is stored as "raw 16". Newer writers would use a text with a length of one byte.
        var bytes = SerializeIF<Save>.Serialize(new() { id = 5, name = new('a', 40), scores = [1] })!;
        // 93 opens an array of three, 05 is the id, and DA 0028 announces 40 raw bytes, of which
        // 6161 are the first two. The next check appends zeros, as the cipher does, and they must
        // be ignored.
        Assert.StartsWith("9305DA0028" + "6161", Convert.ToHexString(bytes));
        Assert.Equal(40, SerializeIF<Save>.Deserialize([.. bytes, 0, 0, 0])!.name!.Length);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_damaged_save_gives_way_to_the_last_good_one_and_then_to_the_built_in_one(bool isEncript)
    {
        using var log = new LogLines();
        using var app = App.WithoutWindow();
        // A save that does not exist yet is a normal case: null, and nothing in the log.
        Assert.Null(MsgPack.LoadFileAndDeserialize<Save>("sub/save", ePersistentData, isEncript));
        Assert.Empty(log);

        // The second save must leave the first one behind as a copy, because the next step falls
        // back to id 1.
        foreach (var id in (int[])[1, 2]) MsgPack.SaveAndSerializeFile(new Save { id = id }, "sub/save", ePersistentData, isEncript);
        Assert.Equal(2, MsgPack.LoadFileAndDeserialize<Save>("sub/save", ePersistentData, isEncript)!.id);

        var path = PathOf("sub/save.bytes");
        File.WriteAllBytes(path, File.ReadAllBytes(path)[..1]);
        Assert.Equal(1, MsgPack.LoadFileAndDeserialize<Save>("sub/save", ePersistentData, isEncript)!.id);

        var builtIn = SerializeIF<Save>.Serialize(new() { id = 9 })!;
        // Registered only now, so that the fallback to id 1 above cannot have come from here. It
        // is enciphered whenever the saves are, as it is decoded the same way.
        Assets.Add("database/sub/save", () => new Bytes(isEncript ? Encryption.Encrypt(builtIn) : builtIn));
        // C1 is a byte that MessagePack never uses. The copy with id 1 served the previous load
        // and is no longer found, so the built-in record answers.
        File.WriteAllBytes(path, [0xC1]);
        Assert.Equal(9, MsgPack.LoadFileAndDeserialize<Save>("sub/save", ePersistentData, isEncript)!.id);
    }

    [Fact]
    public void Names_that_leave_the_root_are_refused()
    {
        using var app = App.WithoutWindow();
        Assert.StartsWith("invalid variables", Assert.Throws<Exception>(() => Text.SaveFile("x", "../../x", ePersistentData, ".txt")).Message);
        Text.SaveFile("ゴルフ", "notes/x", eTemporaryCache, ".txt");
        Assert.Equal("ゴルフ", Text.LoadFileToString("notes/x", eTemporaryCache, ".txt"));
    }

    [Fact]
    public void Queued_writes_go_one_after_the_other_and_the_rest_at_the_end()
    {
        using var app = App.WithoutWindow();
        var files = new com.file.FileIO();
        var done = new List<int>();
        // Each write puts its own number into the same file, so the content shows which one came
        // last.
        bool Write(int i) => files.WriteAsync(ePersistentData, "turns", [(byte)i], () => done.Add(i));
        // Before the component is initialised a write is refused, and its callback never runs: 0
        // is missing from done below.
        Assert.False(Write(0));
        files.InitializeComponent();
        while (files.condition != kx.gameplay.com.Component.Conditions.Process) files.UpdateCOM();
        for (var i = 1; i <= 4; i++) Assert.True(Write(i));

        // One Update starts the first write. The second Update finds it still under way and must
        // not start the next, so only 1 is reported after the step.
        files.Update();
        Assert.True(files.IsWriting(out var isWriting) && isWriting);
        files.Update();
        app.Step();
        Assert.Equal([1], done);
        files.Update();
        app.Step();
        Assert.Equal([1, 2], done);
        // Shutdown writes out 3 and 4, which were still queued. Their callbacks still need a step.
        files.Shutdown();
        app.Step();
        Assert.Equal([1, 2, 3, 4], done);
        Assert.Equal([4], File.ReadAllBytes(PathOf("turns")));
    }

    [Fact]
    public void A_write_that_fails_holds_up_no_other()
    {
        using var log = new LogLines();
        using var app = App.WithoutWindow();
        var files = new com.file.FileIO();
        files.InitializeComponent();
        while (files.condition != kx.gameplay.com.Component.Conditions.Process) files.UpdateCOM();
        // A folder of the same name makes the first write fail. Its callback runs all the same, so
        // a callback does not mean success.
        Directory.CreateDirectory(PathOf("folder"));
        var done = 0;
        files.WriteAsync(ePersistentData, "folder", [1], () => done++);
        files.WriteAsync(ePersistentData, "file", [1], () => done++);
        for (var i = 0; i < 2; i++)
        {
            files.Update();
            app.Step();
        }
        Assert.Equal(2, done);
        Assert.True(File.Exists(PathOf("file")));
    }

    [Fact]
    public void Cached_files_fall_back_to_what_came_with_the_game_and_always_answer()
    {
        using var log = new LogLines();
        using var app = App.WithoutWindow();
        using var loading = Loading.Start();
        // Built-in content is registered without the extension that the read below asks for.
        Assets.Add("db/wind", () => new Bytes([7]));
        kx.core.Path.CheckAndCreateDirectory(PathOf("db/empty.bytes"));
        File.WriteAllBytes(PathOf("db/empty.bytes"), []);
        File.WriteAllBytes(PathOf("db/ball.bytes"), [8]);
        var answers = new List<string>();
        foreach (var name in (string[])["db/wind", "db/ball", "db/empty", "db/none"])
        {
            var cache = new CacheFile();
            // The read is accepted even when nothing exists. An empty file has to arrive as null,
            // since indexing an empty array would throw; null leaves just the name and a space.
            Assert.True(cache.ReadAsync(ePersistentData, name + ".bytes", bytes => answers.Add($"{name} {bytes?[0]}")));
        }
        Assert.Empty(answers);
        app.Step(3);
        // The file on disk answers first. The others are answered later, after the search for
        // built-in content.
        Assert.Equal(["db/ball 8", "db/wind 7", "db/empty ", "db/none "], answers);
    }

    [Fact]
    public void A_cache_file_does_one_thing_until_it_is_closed()
    {
        using var app = App.WithoutWindow();
        var cache = new CacheFile();
        Assert.True(cache.WriteAsync(ePersistentData, "a", [1], null));
        Assert.True(cache.IsWriting(out var isWriting) && isWriting);
        app.Step();
        // IsWriting still returns true after the write has ended, and only the out value turns
        // false. The object stays taken until Close.
        Assert.True(cache.IsWriting(out isWriting) && !isWriting);
        Assert.False(cache.ReadAsync(ePersistentData, "a", _ => { }));
        cache.Close();
        Assert.True(cache.ReadAsync(ePersistentData, "a", _ => { }));
        app.Step();
        Assert.Equal([1], cache.binary!);
    }
}
