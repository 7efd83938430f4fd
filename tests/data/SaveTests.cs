/*
 * Checks that saves keep their data in memory, on the disk and as editable JSON. A save object
 * answers from its own cache once it has data, so the tests often create a second object to see
 * what is really in the file. Each test gets its own app, because xUnit creates the class anew for
 * each test and disposes it afterwards. Logins have extra rules: they must survive a killed
 * process, count only for certain players, and get no readable copy.
 */
using apinetwork.enums;
using dna.ingame;
using dna.localdata;
using kx.gameplay.language;
using Zarvo.Engine;
using Path = kx.core.Path;

namespace Zarvo.Tests.data;

public sealed class SaveTests : IDisposable
{
    readonly App app = App.WithoutWindow();

    public void Dispose() => app.Dispose();

    /// <summary>
    /// Loading alone returns the default character 1001 and writes no file; a repeated load gives
    /// the very same object.
    /// </summary>
    [Fact]
    public void A_save_has_defaults_until_something_is_saved()
    {
        var save = new rna.localdata.UserCharaData();
        Assert.Equal(1001, save.LoadData().PlayCharacterId);
        Assert.Same(save.LoadData(), save.LoadData());
        Assert.False(File.Exists(Path.GetRootPath(Path.PathType.ePersistentData) + "uschra.bytes"));

        save.SaveData(new() { PlayCharacterId = 1002, ThumbnailVersions = new() { ["a"] = 3 } });
        var read = new rna.localdata.UserCharaData().LoadData();
        Assert.Equal((1002, 3), (read.PlayCharacterId, read.ThumbnailVersions!["a"]));
    }

    /// <summary>
    /// Each object caches for itself: the first keeps 1002 after another has written 1003, until
    /// EnableCache(false) makes it read the disk.
    /// </summary>
    [Fact]
    public void A_save_sees_what_others_saved_only_while_its_cache_is_off()
    {
        var save = new rna.localdata.UserCharaData();
        save.SaveData(new() { PlayCharacterId = 1002 });
        new rna.localdata.UserCharaData().SaveData(new() { PlayCharacterId = 1003 });
        Assert.Equal(1002, save.LoadData().PlayCharacterId);
        save.EnableCache(false);
        Assert.Equal(1003, save.LoadData().PlayCharacterId);
    }

    [Fact]
    public void A_process_killed_while_it_changes_the_player_keeps_one_login_that_counts()
    {
        // The loop opens its own apps on a folder that outlives them. Dispose() of this class
        // calls this a second time after the test, so App.Dispose must allow that.
        app.Dispose();
        using var folder = new TemporaryFolder();
        for (var round = 0; round < 4; round++)
        {
            Child.KillWhileSaving(3 * round, "login", folder.Path);
            using var next = App.WithoutWindow(options: new() { Data = folder.Path });
            var login = new rna.UserAuth();
            Assert.True(login.IsKnown());
            // The signature is one letter chosen by the user id, such as 'c' 100,000 times for id
            // 2. A half-written login, or an id with the signature of another, would not match.
            Assert.Equal(new string((char)('a' + login.LoadData().userId), 100_000), login.LoadData().signature);
        }
    }

    [Fact]
    public void A_login_counts_for_the_players_of_this_device_only()
    {
        var path = Path.GetRootPath(Path.PathType.ePersistentData) + "uha.bytes";
        var logins = new List<byte[]>();
        foreach (var player in (string[])["a", "b", "c"])
        {
            new rna.UserAuth().SaveData(new() { userId = 1, userUuId = player });
            logins.Add(File.ReadAllBytes(path));
        }
        using var log = new LogLines();
        // Players a, b and c were saved in this order with the same userId. Putting the old bytes
        // back works for the last two, while the login of a is refused with the only log line.
        foreach (var (login, counts) in logins.Zip((bool[])[false, true, true]))
        {
            File.WriteAllBytes(path, login);
            Assert.Equal(counts, new rna.UserAuth().IsKnown());
        }
        Assert.Contains("Invalid User Id Info", Assert.Single(log));
    }

    [Fact]
    public void The_result_of_an_interrupted_play_survives()
    {
        var result = new Result
        {
            placementStageId = 5, playDateTime = 1L << 40, charaId = 1002, shotCount = 3, technicalPoint = new(550), clearFlg = true,
            resultType = PlayResultType.eRetry, continueIdList = ["a"], replayData = [1, 2], usedItemIds = [4], gameVersion = "1.0",
            technicalPointInfos = [new() { technicalPointId = 9, score = new(300), descriptionTextId = 7,
                descriptionTextType = MessageDefine.TypeDefine.e_Ingame }],
        };
        var play = new UserPlay { State = UserPlayState.Completed, Result = new() };
        play.Result.CopyFrom(result);
        // CopyFrom must have copied the bytes: this change may not appear in the saved play, which
        // still has 1 and 2.
        result.replayData[0] = 9;
        new rna.localdata.UserPlay().SaveData(play);

        var saved = new rna.localdata.UserPlay().LoadData();
        Assert.True(saved.Result!.GetDNAResult(out var read));
        Assert.Equal((UserPlayState.Completed, 5, 1L << 40, 1002, 3, 550, true, PlayResultType.eRetry, "1.0"), (saved.State, read.placementStageId,
            read.playDateTime, read.charaId, read.shotCount, read.technicalPoint.GetComposite(), read.clearFlg, read.resultType, read.gameVersion));
        Assert.Equal<object>((object[])[new List<string> { "a" }, new byte[] { 1, 2 }, new[] { 4 }],
            (object[])[read.continueIdList!, read.replayData!, read.usedItemIds!]);
        var point = Assert.Single(read.technicalPointInfos!);
        // The id 9 of the point is not kept and comes back as 0, unlike its score and text.
        Assert.Equal((0, 300, 7, MessageDefine.TypeDefine.e_Ingame),
            (point.technicalPointId, point.score.GetComposite(), point.descriptionTextId, point.descriptionTextType));

        Assert.True(new UserPlay.PlayResult().GetDNAResult(out var empty));
        Assert.Equal(0, empty.technicalPoint.GetComposite());
    }

    [Fact]
    public void Developers_can_edit_a_save_but_not_read_the_login()
    {
        var save = new rna.LanguageVersion();
        save.SaveData(new() { currentLanguageId = 2, languageVersionDict = { [2] = 5 } });
        save.SaveJsonString();
        var path = Path.GetRootPath(Path.PathType.eTemporaryCache) + "json/lvn.json";
        var json = File.ReadAllText(path);

        using var log = new LogLines();
        // Only the quoted dictionary key changes, not currentLanguageId. A key that is no number
        // is logged, and the entry from before stays.
        File.WriteAllText(path, json.Replace("\"2\"", "\"x\""));
        save.LoadJsonToData();
        Assert.Equal(5, save.LoadData().languageVersionDict[2]);
        Assert.Contains("can not convert string to int", Assert.Single(log));

        File.WriteAllText(path, json.Replace("\"2\"", "\"12\""));
        save.LoadJsonToData();
        // A new object sees key 12, so loading the JSON also saves it.
        Assert.Equal(5, new rna.LanguageVersion().LoadData().languageVersionDict[12]);

        new rna.UserAuth().SaveJsonString();
        Assert.False(File.Exists(Path.GetRootPath(Path.PathType.ePersistentData) + "json/uha.json"));
    }

    [Fact]
    public void Readable_copies_keep_the_names_and_texts_that_developers_know()
    {
        // Loads the given text into a save and writes it out again. Each step uses a new object,
        // so the data have to pass through the disk. The copy is emptied in between, so that the
        // old text cannot pass for new output.
        static void ComesBack<T>(Func<rna.localdata.BaseData<T>> create, string json) where T : class, new()
        {
            var copy = "json/" + create().GetFileName();
            file.Text.SaveFile(json, copy, Path.PathType.ePersistentData, ".json");
            create().LoadJsonToData();
            file.Text.SaveFile("", copy, Path.PathType.ePersistentData, ".json");
            create().SaveJsonString();
            Assert.Equal(json, file.Text.LoadFileToString(copy, Path.PathType.ePersistentData, ".json"));
        }
        ComesBack(() => new rna.localdata.SingleAreaStatus(), """{"dict":{"7":5}}""");
        ComesBack(() => new rna.localdata.SingleSuperPlay(), """{"LatestSuperPlayDateTime":{"-3":9}}""");
        ComesBack(() => new rna.localdata.CharaSelectSkinStatus(), """{"invisibleGetBadgeCharaIds":["1002"]}""");
        ComesBack(() => new rna.localdata.ReviewPromote(), """{"reviewPromote":{"hasReviewed":true}}""");

        var play = new rna.localdata.TourResult();
        play.SaveData(new() { tourId = 4, clearFlag = true });
        play.SaveJsonString();
        play.LoadJsonToData();
        // clearFlag was saved as true but does not come back through the readable copy, while
        // tourId does.
        Assert.Equal((4, false), (play.LoadData().tourId, play.LoadData().clearFlag));

        using var log = new LogLines();
        // One bad entry rejects the whole list: 1 is not taken over, and 1002 from the call above
        // stays.
        file.Text.SaveFile("""{"invisibleGetBadgeCharaIds":["1","x"]}""", "json/cssss", Path.PathType.ePersistentData, ".json");
        new rna.localdata.CharaSelectSkinStatus().LoadJsonToData();
        Assert.Contains("failed to convert string to int", Assert.Single(log));
        Assert.Equal([1002], new rna.localdata.CharaSelectSkinStatus().LoadData().invisibleNewBadgeCharaIds);
        // The game looks for this file itself.
        new rna.localdata.UserTutorial().LoadJsonToData();
        // Still the one line from before, so loading without a readable copy logs nothing.
        Assert.Single(log);
    }
}
