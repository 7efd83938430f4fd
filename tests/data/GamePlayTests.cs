/*
 * Checks the binary form of the GamePlay table by writing, reading and writing again, and by
 * reading a small handmade file. The second test shows that fields missing from a file get
 * defaults of the reader, which differ from those that Init sets.
 */
using rna.ingame.database;

namespace Zarvo.Tests.data;

public class GamePlayTests
{
    [Fact]
    public void A_written_table_reads_back_equal()
    {
        var table = new GamePlay();
        table.Init();
        table.power_up_ratio = 1.5f;
        table.save_replay_format = GamePlay.SaveReplayFormats.CompletedTurn;
        Assert.True(table.ToBinary(out var binary));
        // Pins the size of the format, so an added or dropped field is noticed.
        Assert.Equal(113, binary.Length);

        var read = new GamePlay();
        Assert.True(read.Init(binary));
        Assert.True(read.ToBinary(out var again));
        Assert.Equal(binary, again);
        // 35 was never set here; it comes from Init and must survive the file.
        Assert.Equal((1.5f, 35f), (read.power_up_ratio, read.aiming_camera_distance));
    }

    [Fact]
    public void Values_that_a_file_leaves_out_are_not_those_of_a_new_table()
    {
        var table = new GamePlay();
        // Tag 0 is the cup diameter. All other fields are absent: the power-up ratio becomes 0,
        // the camera distances 18, 150 and 30. An unknown tag, 17, throws.
        Assert.True(table.Init(File(0, 2)));
        Assert.Equal((2f, 0f, 18f, 150f, 30f), (table.cup_diameter, table.power_up_ratio,
            table.portrait_display_of_camera_min_distance, table.portrait_display_of_camera_max_distance, table.shooting_camera_distance));
        Assert.Contains("not support!!!!!!!!!", Assert.ThrowsAny<Exception>(() => new GamePlay().Init(File(17, 2))).Message);
    }

    /// <summary>
    /// Builds a file with a valid header and a single float, so that everything else counts as left
    /// out.
    /// </summary>
    static byte[] File(short tag, float value)
    {
        var file = new com.file.BinaryExporter();
        file.Init();
        file.SetHeader("INGM", 0);
        file.AddFloat(tag, value);
        file.CreateBinary(out var binary);
        return binary;
    }
}
