/*
 * Checks the tables of master data rows, which live in memory, in files and in the shared Manager.
 * A static getter such as GetMStageOptionData returns the shared table, whereas a new table object
 * has to read its file, so comparing both shows what was really written. Manager also takes the
 * rows of several tables at once and keeps their version. The last test reads settings that are
 * built from one of these tables.
 */
using database.table;
using dna.database;
using kx.core;
using kx.gameplay.database;
using Zarvo.Engine;
using Manager = database.Manager;
using Path = kx.core.Path;

namespace Zarvo.Tests.data;

public sealed class TableTests : IDisposable
{
    readonly App app = App.WithoutWindow();

    public void Dispose()
    {
        // The shared tables are static and would carry over into the next test, so they are
        // dropped here, while the app still exists.
        Manager.Dispose();
        app.Dispose();
    }

    static MStageOption Option(int id, int type, int value) => new() { stageOptionId = id, type = type, value = value };

    static IEnumerable<(int, int)> Rows(MStageOptionData table) =>
        table.GetDNAInfoDict().Values.Select(row => (row.stageOptionId, row.value));

    [Fact]
    public void Rows_stay_where_their_keys_first_came_also_after_a_restart()
    {
        var table = MStageOptionData.GetMStageOptionData();
        table.WriteListData([Option(3, 1, 30), Option(1, 1, 10), Option(2, 1, 20)]);
        // Key (3, 1) exists already, so its value changes in place and the row stays first.
        table.WriteData(Option(3, 1, 31));
        Assert.Equal([(3, 31), (1, 10), (2, 20)], Rows(table));
        Assert.Equal(10, table.GetDNAInfo(new(1, 1))!.value);
        Assert.Null(table.GetDNAInfo(new(1, 2)));

        // Dispose also empties a table object that is still held; a newly fetched one reads the
        // rows from the disk in the same order.
        Assert.True(Manager.Dispose());
        Assert.Empty(Rows(table));
        Assert.Equal([(3, 31), (1, 10), (2, 20)], Rows(MStageOptionData.GetMStageOptionData()));
    }

    [Fact]
    public void Of_two_rows_with_one_key_the_later_counts()
    {
        var table = MStageOptionData.GetMStageOptionData();
        // Key (1, 1) comes twice: the row keeps its first place but takes the later value 11.
        table.WriteAllData([Option(1, 1, 10), Option(2, 1, 20), Option(1, 1, 11)]);
        Assert.Equal([(1, 11), (2, 20)], Rows(table));
        Assert.Equal([(1, 11), (2, 20)], Rows(new()));
    }

    [Fact]
    public void A_download_replaces_its_whole_table_and_tells_its_subscribers()
    {
        var table = MStageOptionData.GetMStageOptionData();
        table.WriteData(Option(1, 1, 10));
        var updates = 0;
        void Count() => updates++;
        MStageOptionData.UpdateTableData += Count;

        var answer =
            SerializeIF<CommonInfoForNetwork<MStageOption>>.Serialize(new() { tableName = "m_stage_option", tableDataList = [Option(2, 1, 20)] });
        var shared = Manager.GetInstance().GetDBDataDynamic("m_stage_option")!;
        shared.WriteNetworkData(shared.DeserializeNetworkData(answer!));
        // Rows of another type are ignored: they neither empty the table nor count as an update.
        shared.WriteNetworkData(new CommonInfoForNetwork<MStage> { tableDataList = [] });
        // The event is static, so a handler left behind would also be called by later writes in
        // other tests.
        MStageOptionData.UpdateTableData -= Count;

        Assert.Equal([(2, 20)], Rows(table));
        Assert.Equal(1, updates);
    }

    /// <summary>
    /// Records the number of rows before and after each write. One row, then two more, then a null
    /// list that clears the table give 0, 1, 1, 3, 3, 0.
    /// </summary>
    sealed class WatchedOptions() : TableBase<MStageOption, MStageOptionInfoKey>(row => new(row.stageOptionId, row.type))
    {
        public readonly List<int> Rows = [];

        protected override void BeforeWrite() => Rows.Add(GetDNAInfoDict().Count);

        protected override void AfterWrite()
        {
            Rows.Add(GetDNAInfoDict().Count);
            base.AfterWrite();
        }
    }

    [Fact]
    public void A_table_can_act_before_and_after_its_rows_change()
    {
        var table = new WatchedOptions();
        table.WriteData(Option(1, 1, 10));
        table.WriteListData([Option(2, 1, 20), Option(3, 1, 30)]);
        table.WriteAllData((List<MStageOption>?)null);
        Assert.Equal([0, 1, 1, 3, 3, 0], table.Rows);
    }

    [Fact]
    public void There_are_75_tables_and_an_unknown_name_has_none()
    {
        var names = database.Define.GetAllDBName();
        Assert.Equal((75, "m_character", "t_user_gift_compensation_received"), (names.Count, names[0], names[^1]));
        Assert.Equal(typeof(MIngameGimmickObstacleParameterData), database.Define.GetType("m_ingame_gimmick_obstacle_parameter"));

        Manager.GetInstance().LoadAllData();
        // Starts only after LoadAllData, so the single line has to come from the unknown name.
        using var log = new LogLines();
        Assert.Null(Manager.GetInstance().GetDBDataDynamic("m_unknown"));
        Assert.Contains("type is null : m_unknown", Assert.Single(log));
    }

    [Fact]
    public void A_damaged_file_makes_the_server_send_everything_again()
    {
        var version = new rna.ServerVersion();
        version.SaveData(new() { masterVersion = 7, latestTapInfomationDatetime = 5 });
        var folder = Path.GetRootPath(Path.PathType.eTemporaryCache) + "db";
        Directory.CreateDirectory(folder);
        // These bytes are no readable table: it loads as empty and sets masterVersion from 7 back
        // to 1, but leaves the other saved value at 5.
        File.WriteAllBytes(folder + "/MStageOptionData.bytes", new byte[33]);

        using var log = new LogLines();
        Assert.Empty(Rows(new()));
        Assert.Equal((1, 5), (version.LoadData().masterVersion, version.LoadData().latestTapInfomationDatetime));

        // Rows of an earlier update do not count.
        version.SetMasterVersion(8);
        // The second write leaves the rows with value 1 as an earlier copy. When the main file is
        // emptied that copy is read, but the version still falls from 8 to 1.
        foreach (var value in (int[])[1, 2]) new MStageOptionData().WriteAllData([Option(1, 1, value)]);
        File.WriteAllBytes(folder + "/MStageOptionData.bytes", []);
        Assert.Equal([(1, 1)], Rows(new()));
        Assert.Equal(1, version.LoadData().masterVersion);
    }

    [Fact]
    public void A_version_is_saved_when_all_its_tables_are_on_the_disk_and_counts_before_that()
    {
        CommonInfoForNetwork[] tables =
        [
            new CommonInfoForNetwork<MStageOption> { tableName = "m_stage_option", tableDataList = [Option(1, 1, 10)] },
            new CommonInfoForNetwork<MStage> { tableName = "m_stage", tableDataList = [] },
        ];
        var obstacle = Path.GetRootPath(Path.PathType.eTemporaryCache) + "db/MStageOptionData.bytes";
        // A directory with the name of the table's file keeps the rows from being saved. They and
        // version 8 still count in memory, while the saved version stays 1 until a second call can
        // write all the tables.
        Directory.CreateDirectory(obstacle);
        using (new LogLines()) Assert.True(Manager.GetInstance().WriteMasterData(tables, 8));
        Assert.Equal([(1, 10)], Rows(MStageOptionData.GetMStageOptionData()));
        Assert.Equal((1, 8), (new rna.ServerVersion().LoadData().masterVersion, Manager.GetInstance().MasterVersion));

        Directory.Delete(obstacle);
        Assert.True(Manager.GetInstance().WriteMasterData(tables, 8));
        Assert.Equal(8, new rna.ServerVersion().LoadData().masterVersion);
    }

    [Fact]
    public void Developers_can_edit_a_table_as_text()
    {
        MStageOptionData.GetMStageOptionData().WriteAllData([Option(1, 2, 3), Option(4, 5, 6)]);
        MStageOptionData.GetMStageOptionData().SaveCsvString();
        var path = Path.GetRootPath(Path.PathType.eTemporaryCache) + "csv/db/MStageOptionData.csv";
        Assert.Equal("stageOptionId,type,value\n1,2,3\n4,5,6\n", File.ReadAllText(path));

        File.WriteAllText(path, "stageOptionId,type,value\n7,8,9\n");
        // Replaces all rows and also saves them, since a new table object then reads only (7, 9).
        MStageOptionData.GetMStageOptionData().LoadCsvToData();
        Assert.Equal([(7, 9)], Rows(new()));
    }

    [Fact]
    public void Settings_of_the_server_are_read_by_key_and_type()
    {
        var config = new com.config.Manager();
        config.InitializeComponent();
        MConfig Row(string key, string value, bool isForClient = true) => new() { configKeyType = key, value = value, clientUseFlg = isForClient };
        // A row that is not for clients cannot be read, and GetInt32 returns false for a text such
        // as x.
        MConfigData.GetMConfigData().WriteAllData([Row("LIFE", "20"), Row("URL", "x"), Row("SECRET", "1", false), Row("", "2")]);
        config.UpdateCOM();

        using var log = new LogLines();
        Assert.True(config.GetInt32("LIFE", out var life) && life == 20);
        Assert.True(config.GetString("URL", out var url) && url == "x");
        Assert.False(config.GetInt32("URL", out _));
        Assert.False(config.GetString("SECRET", out _));

        // A map may contain rows under keys that do not match them.
        MConfigData.GetMConfigData().WriteAllData(new OrderedDictionary<MConfigInfoKey, MConfig>
        {
            [new("a")] = Row("LIFE", "1"), [new("b")] = Row("LIFE", "2"), [new("c")] = Row("URL", "y"),
        });
        // The rows under a and b both say LIFE. Reload returns false, yet it has taken over new
        // data, and the first of the two values, 1, counts.
        Assert.False(config.Reload());
        Assert.True(config.GetInt32("LIFE", out life) && life == 1);
    }
}
