/*
 * Feeds the game data that decodes but makes no sense, and checks that it is refused without
 * lasting effect. Saved records come back as null, tables keep their earlier or built-in content,
 * and oversized claims in texts, pictures and bundles fail before memory is spent. Every test runs
 * in an App started with the content of the game and with a log that is being captured. The last
 * tests turn to the data folder itself, which must be free and writable.
 */
using com.applicationtext;
using database.table;
using dna.database;
using downloader;
using kx.gameplay.database;
using kx.gameplay.language;
using rna.ingame.database;
using Zarvo.Content;
using Zarvo.Engine;
using static kx.core.Path.PathType;
using static kx.gameplay.language.MessageDefine;

namespace Zarvo.Tests.data;

/// <summary>Files that can be decoded, but whose contents the game cannot use.</summary>
public sealed class DamagedDataTests : IDisposable
{
    readonly LogLines log = new();
    readonly App app = App.WithoutWindow(GameContent.Add);

    /// <summary>
    /// The static tables go first, while the app still exists, and the log goes last so that it
    /// also catches what closing writes. One test has already disposed of the app by then, so
    /// App.Dispose must bear a second call.
    /// </summary>
    public void Dispose()
    {
        database.Manager.Dispose();
        app.Dispose();
        log.Dispose();
    }

    /// <summary>
    /// Goes through the enciphered file and back. Null means that the loader rejected the record,
    /// as the file has just been written.
    /// </summary>
    static T? SavedAndLoaded<T>(T record)
    {
        file.MsgPack.SaveAndSerializeFile(record, "record", eTemporaryCache, true);
        return file.MsgPack.LoadFileAndDeserialize<T>("record", eTemporaryCache, true);
    }

    [Fact]
    public void A_file_with_a_hole_in_it_counts_as_damaged()
    {
        // The null sits ever deeper: in a list, as a value in a dictionary, in an array within a
        // value. The last case has no null at all, only an array with a single score.
        Assert.Null(SavedAndLoaded<List<MStageOption?>>([new(), null]));
        Assert.Null(SavedAndLoaded<Dictionary<int, string?>>(new() { [1] = null }));
        Assert.Null(SavedAndLoaded<Dictionary<string, AssetBundleInfo>>(new() { ["a"] = new() { assets = [null!] } }));
        Assert.Null(SavedAndLoaded<dna.localdata.UserPlay>(new() { Result = new() { TechnicalPointInfosScore = [1] } }));
    }

    /// <summary>
    /// The second row has ordinary numbers and is bad for its id alone. The third has a weight
    /// above zero, but 1 / 1e-40 exceeds the largest float, about 3.4e38.
    /// </summary>
    public static TheoryData<MCharacter?> BadCharacters =>
    [
        null!, new MCharacter { charaId = 1002, radius = 0.5f, weight = 1 }, new MCharacter { charaId = 1001, radius = 0.5f, weight = 1e-40f },
    ];

    [Theory]
    [MemberData(nameof(BadCharacters))]
    public void A_bad_table_changes_nothing_whether_it_is_downloaded_or_cached(MCharacter? row)
    {
        var table = new MCharacterData();
        var count = table.GetDNAInfoDict().Count;
        // The download path: a refused table must return false and leave the rows already loaded
        // in place.
        Assert.False(table.WriteNetworkData(new CommonInfoForNetwork<MCharacter> { tableDataList = [row!] }));
        Assert.Equal(count, table.GetDNAInfoDict().Count);

        // The cache path: the same row is stored under the name that a new table reads.
        file.MsgPack.SaveAndSerializeFile<List<MCharacter?>>([row], "db/MCharacterData", eTemporaryCache, true);
        // A damaged table resets the master version. Here that cannot be written either.
        Directory.CreateDirectory(kx.core.Path.GetRootPath(eTemporaryCache) + "svn.bytes.new~");
        Assert.Equal(count, new MCharacterData().GetDNAInfoDict().Count);
    }

    /// <summary>
    /// A test for finite numbers is not enough, since 3e38 is still a valid float and zero is
    /// harmless to decode. Both have to be refused too.
    /// </summary>
    [Theory]
    [InlineData(float.NaN), InlineData(float.PositiveInfinity), InlineData(3e38f), InlineData(0)]
    public void A_table_of_the_game_with_a_meaningless_number_gives_way_to_the_built_in_one(float gravity)
    {
        using var loading = Loading.Start();
        Physical bad = new();
        bad.Init();
        bad.gravity = gravity;
        bad.ToBinary(out var binary);
        // A file in this folder goes before the built-in table, so the bad value is certain to be
        // met first.
        SafeFile.Write(kx.core.Path.GetRootPath(eTemporaryCache) + "database/tessarunvald/physical.bytes", binary);

        state.ingame.Database tables = new();
        com.ingame.Database loader = new();
        // The order counts: the tables must exist before the loader receives them, and the loader
        // must be ready before it is asked to load.
        Assert.True(tables.Init() && loader.InitializeComponent() && loader.Init(tables) && loader.RequestLoading());
        app.Step(5);
        Assert.Equal(14.7f, tables.GetDatabase<Physical>(state.ingame.Database.DatabaseType.Physical)!.gravity);
    }

    /// <summary>
    /// No number, no size, and a normal of length zero, which has no direction.
    /// </summary>
    [Theory]
    [InlineData(double.NaN, 1), InlineData(0, 1), InlineData(0.8, 0)]
    public void A_cup_that_cannot_be_placed_is_refused(double radius, double axis)
    {
        rna.tessarunvald.game.Cup cup = new() { appeared = true, radius = radius, normal = new(0, axis, 0) }, read = default;
        cup.ToBinary(rna.tessarunvald.game.Cup.kVersion, out var binary);
        // Besides the refusal, read must stay untouched: appeared was written as true and would
        // show up if fields were copied before the check.
        Assert.False(rna.tessarunvald.game.Cup.FromBinary(binary, ref read) || read.appeared);
    }

    [Fact]
    public void A_text_cannot_claim_memory_and_a_number_is_no_category()
    {
        // The first format asks for 110 million digits and is returned as plain text instead. The
        // second stays within bounds: 07, a space, then 7 padded to three places.
        AppText.SetMessageDict(1, TypeDefine.e_Battle, new() { [1] = "{0:D110000000}", [2] = "{0:D2} {0,3}" });
        Assert.Equal("{0:D110000000}", new ApplicationText.TextMessage(TypeDefine.e_Battle, 1, 7).ToString());
        Assert.Equal("07   7", new ApplicationText.TextMessage(TypeDefine.e_Battle, 2, 7).ToString());
        // Changing the language drops the loaded texts.
        AppText.SetLanguage(2);
        AppText.SetLanguage(1);
        // Parsing an enum also accepts digits, so "5" would pass as a category unless names are
        // demanded.
        ApplicationText label = new() { text_type_for_serialization_ = "5", text_id_for_serialization_ = "e_InGameUIShot" };
        Assert.False(label.LoadFromSerialization());
    }

    [Fact]
    public void A_picture_or_a_bundle_cannot_claim_memory()
    {
        // One column more than 4096 by 4096: 16,781,312 pixels instead of 16,777,216.
        Assert.Null(Texture.FromPng(new Texture(4097, 4096).ToPng()));

        using var zip = new MemoryStream();
        using (var archive = new System.IO.Compression.ZipArchive(zip, System.IO.Compression.ZipArchiveMode.Create, leaveOpen: true))
        using (var entry = archive.CreateEntry("a.bytes").Open()) entry.WriteByte(1);
        // The directory is written when the archive is disposed, so the bytes can only be taken
        // after that block.
        var bytes = zip.ToArray();
        // Changes the unpacked size, which is in the directory at the end of the file.
        BitConverter.TryWriteBytes(bytes.AsSpan(bytes.AsSpan().IndexOf("PK\x01\x02"u8) + 24), 200 << 20);
        // The entry now claims 200 << 20 = 209,715,200 bytes but holds one. Loading must fail
        // after allocating less than 10,485,760. The counter covers the whole process, not just
        // this request.
        var before = GC.GetTotalAllocatedBytes();
        var request = new Bundle(new MemoryStream(bytes)).Load<Bytes>("a");
        app.Step(2);
        Assert.True(request.Failed && GC.GetTotalAllocatedBytes() - before < 10 << 20);
    }

    /// <summary>
    /// The app of this test already holds the folder, so a second lock on it must throw.
    /// </summary>
    [Fact]
    public void A_second_copy_is_kept_out_of_the_data_folder() =>
        Assert.Throws<FolderInUseException>(() => new FolderLock(System.IO.Path.GetDirectoryName(Folders.Persistent)!));

    [Fact]
    public void A_data_folder_that_cannot_be_written_to_is_named_before_the_game_starts()
    {
        using var folder = new TemporaryFolder();
        // A file stands where the folder should be, so nothing can be created beneath it.
        var file = folder.File("a file");
        File.WriteAllText(file, "");
        // The running app has to make way, because App.Run starts another one.
        app.Dispose();
        Assert.Equal(1, App.Run(new() { Hidden = true, Data = file }, () => Assert.Fail("There is nowhere to save.")));
        Assert.Contains(file, Assert.Single(log));
    }
}
