/*
 * Turns the records of a game's flow into tagged binaries and back. The small records list their
 * fields in a Snapshot table, one tag for each field. Item and ResultPlayDatas are arrays of rows
 * and go through Rows, which writes a count ahead of the rows and checks it on reading.
 * TechnicalPoint has several kinds of rows, so it writes its own tags and checks the row lengths
 * itself. The caller of ToBinary chooses the version, and both directions name the same kFormat.
 */
using com.file;
using kx.core;
using rna.tessarunvald.simulation;

namespace rna.tessarunvald.game;

// What the flow of a game keeps of its latest turn, to go on after an interruption. Reading changes a record only when it succeeds.

/// <summary>How many turns the players have had.</summary>
public struct Turn
{
    public const short kVersion = 1;
    public const string kFormat = "INGAME-TURN";

    /// <summary>
    /// The number is the tag under which the field is stored. Stored data stays readable only while
    /// a tag keeps its field.
    /// </summary>
    static readonly Snapshot<Turn> kSnapshot = new Snapshot<Turn>().Add(0, (ref t) => ref t.turn);

    public int turn;

    public readonly bool ToBinary(short version, out byte[] binary) => kSnapshot.ToBinary(kFormat, version, this, out binary);
    public static bool FromBinary(byte[]? binary, ref Turn turn) => kSnapshot.FromBinary(kFormat, binary, ref turn);
}

/// <summary>The counter of the turn manager.</summary>
public struct Turnbase
{
    public const short kVersion = 1;
    public const string kFormat = "INGAME-TURNBASE";

    static readonly Snapshot<Turnbase> kSnapshot = new Snapshot<Turnbase>().Add(0, (ref t) => ref t.current_turn);

    public int current_turn;

    public readonly bool ToBinary(short version, out byte[] binary) => kSnapshot.ToBinary(kFormat, version, this, out binary);
    public static bool FromBinary(byte[]? binary, ref Turnbase turnbase) => kSnapshot.FromBinary(kFormat, binary, ref turnbase);
}

/// <summary>For each user and each item brought along, the turn in which it was used; 0 or less while it is unused.</summary>
public struct Item
{
    public const short kVersion = 1;
    public const string kFormat = "INGAME-ITEM";

    /// <summary>
    /// Must be set before the count is asked for or the record is written; in a default record it
    /// is null.
    /// </summary>
    public int[][] usedTurns;

    public readonly int usedTurnCount => usedTurns.Length;

    public readonly bool ToBinary(short version, out byte[] binary) =>
        Rows.ToBinary(kFormat, version, usedTurns, (file, tag, row) => file.AddS32Array(tag, row), out binary);

    public static bool FromBinary(byte[]? binary, ref Item item) =>
        Rows.FromBinary(kFormat, binary, stream => stream.TakeInt32Array(), ref item.usedTurns);
}

/// <summary>One counter of a play. Its count is stored masked.</summary>
public struct ResultPlayData
{
    public const short kVersion = 1;
    public const string kFormat = "INGAME-RESULT_PLAYDATA";

    /// <summary>
    /// The table works on a tuple of two plain ints because it needs references to fields of its
    /// own types: the id is an enum, and the count gives its stored form through GetRaw.
    /// </summary>
    static readonly Snapshot<(int id, int count)> kSnapshot =
        new Snapshot<(int id, int count)>().Add(0, (ref d) => ref d.id).Add(1, (ref d) => ref d.count);

    public com.tessarunvald.game.result.PlayIDs id;
    public Integer count;

    public readonly bool ToBinary(short version, out byte[] binary) => kSnapshot.ToBinary(kFormat, version, ((int)id, count.GetRaw()), out binary);

    public static bool FromBinary(byte[]? binary, ref ResultPlayData data)
    {
        // Reading goes into a copy, so that id and count change together or not at all. SetRaw
        // must take back what GetRaw gave; a plain number would come out as another count.
        var read = (id: (int)data.id, count: data.count.GetRaw());
        if (!kSnapshot.FromBinary(kFormat, binary, ref read)) return false;
        data.id = (com.tessarunvald.game.result.PlayIDs)read.id;
        data.count.SetRaw(read.count);
        return true;
    }
}

/// <summary>All counters of a play, each as the bytes of a <see cref="ResultPlayData"/>.</summary>
public struct ResultPlayDatas
{
    public const short kVersion = 1;
    public const string kFormat = "INGAME-RESULT_PLAYDATAS";

    /// <summary>
    /// The rows are carried as they are and not looked into. A successful read therefore proves
    /// their number, not their content, and each row still has to pass ResultPlayData.FromBinary.
    /// </summary>
    public byte[][] binaries;

    public readonly int playDataCount => binaries.Length;

    public readonly bool ToBinary(short version, out byte[] binary) =>
        Rows.ToBinary(kFormat, version, binaries, (file, tag, row) => file.AddByteArray(tag, row), out binary);

    public static bool FromBinary(byte[]? binary, ref ResultPlayDatas datas) =>
        Rows.FromBinary(kFormat, binary, stream => stream.TakeByteArray(), ref datas.binaries);
}

/// <summary>The scores, and the figures of every scoring rule: one row for each kind of event. All numbers are plain.</summary>
public struct TechnicalPoint
{
    public const short kVersion = 1;
    public const string kFormat = "INGAME-TECHNICALPOINT";

    /// <summary>
    /// target_count is the number of rows in each of the jagged arrays, and calculate_counts[i] is
    /// the length of row i. With counts of [2, 3], target_count is 2, and each array has a row of 2
    /// and a row of 3.
    /// </summary>
    public int total_point, target_count;
    public int[] user_scores, calculate_counts;
    public int[][] calculate_decision_counts, calculate_total_points, calculate_latest_points;
    public bool[][] calculate_latest_success;

    enum Tags : short
    {
        /// <summary>
        /// The position in this list is the stored tag, from 0 for TotalPoint to 7 for
        /// CalculateLatestSuccess. A new tag belongs at the end, or the later ones would shift.
        /// </summary>
        TotalPoint, TargetCount, UserScores, CalculateCounts,
        CalculateDecisionCounts, CalculateTotalPoints, CalculateLatestPoints, CalculateLatestSuccess,
    }

    public readonly bool ToBinary(short version, out byte[] binary)
    {
        var file = BinaryExporter.Begin(kFormat, version);
        file.AddS32((short)Tags.TotalPoint, total_point);
        file.AddS32((short)Tags.TargetCount, target_count);
        file.AddS32Array((short)Tags.UserScores, user_scores);
        file.AddS32Array((short)Tags.CalculateCounts, calculate_counts);
        // The rows are stored without an index, under tags that repeat for each i. The reader
        // numbers them by their order within a tag, so they must be written in ascending order.
        for (var i = 0; i < target_count; i++)
        {
            file.AddS32Array((short)Tags.CalculateDecisionCounts, calculate_decision_counts[i]);
            file.AddS32Array((short)Tags.CalculateTotalPoints, calculate_total_points[i]);
            file.AddS32Array((short)Tags.CalculateLatestPoints, calculate_latest_points[i]);
            file.AddBoolArray((short)Tags.CalculateLatestSuccess, calculate_latest_success[i]);
        }
        return file.CreateBinary(out binary);
    }

    /// <summary>False even when a row is missing or has another length than its count says.</summary>
    public static bool FromBinary(byte[]? binary, ref TechnicalPoint point)
    {
        // Starts empty, so that an array missing from the binary stays null and is refused below,
        // rather than being filled from the old record.
        var read = new TechnicalPoint();
        List<int[]> decisions = [], totals = [], latest = [];
        List<bool[]> success = [];
        if (!BinaryImporter.TryImport(kFormat, binary, ReadElement) || read.user_scores == null) return false;
        // Missing counts are refused here too, because a null length is unequal to any number.
        // This test stands first, as Fit needs the counts.
        if (read.calculate_counts?.Length != read.target_count || !Fit(decisions) || !Fit(totals) || !Fit(latest) || !Fit(success)) return false;
        point = read with
        {
            calculate_decision_counts = [.. decisions],
            calculate_total_points = [.. totals],
            calculate_latest_points = [.. latest],
            calculate_latest_success = [.. success],
        };
        return true;

        // Compares the number of rows and their lengths in one go: for counts of [2, 3], rows of 2
        // and 3 fit, while 3 and 2, or a single row of 2, do not.
        bool Fit<T>(List<T[]> rows) => rows.Select(row => row.Length).SequenceEqual(read.calculate_counts);

        // A plain tag that comes twice overwrites its value, while a row tag adds one more row. An
        // unknown tag returns false.
        bool ReadElement(short tag, BinaryStream stream)
        {
            switch ((Tags)tag)
            {
                case Tags.TotalPoint: read.total_point = stream.TakeInt32(); break;
                case Tags.TargetCount: read.target_count = stream.TakeInt32(); break;
                case Tags.UserScores: read.user_scores = stream.TakeInt32Array(); break;
                case Tags.CalculateCounts: read.calculate_counts = stream.TakeInt32Array(); break;
                case Tags.CalculateDecisionCounts: decisions.Add(stream.TakeInt32Array()); break;
                case Tags.CalculateTotalPoints: totals.Add(stream.TakeInt32Array()); break;
                case Tags.CalculateLatestPoints: latest.Add(stream.TakeInt32Array()); break;
                case Tags.CalculateLatestSuccess: success.Add(stream.TakeBoolArray()); break;
                default: return false;
            }
            return true;
        }
    }
}

/// <summary>A snapshot that consists of a count and that many rows.</summary>
file static class Rows
{
    const short kCountTag = 0, kRowTag = 1;

    public static bool ToBinary<T>(string format, short version, T[] rows, Action<BinaryExporter, short, T> add, out byte[] binary)
    {
        var file = BinaryExporter.Begin(format, version);
        file.AddS32(kCountTag, rows.Length);
        foreach (var row in rows) add(file, kRowTag, row);
        return file.CreateBinary(out binary);
    }

    public static bool FromBinary<T>(string format, byte[]? binary, Func<BinaryStream, T> take, ref T[] rows)
    {
        // No number of rows equals -1, so a binary without a count is refused even when it has no
        // rows. An empty array is written with a count of 0 and reads back as empty.
        var count = -1;
        List<T> read = [];
        var known = BinaryImporter.TryImport(format, binary, (tag, stream) =>
        {
            if (tag == kCountTag) count = stream.TakeInt32();
            else if (tag == kRowTag) read.Add(take(stream));
            return tag is kCountTag or kRowTag;
        });
        if (!known || read.Count != count) return false;
        rows = [.. read];
        return true;
    }
}
