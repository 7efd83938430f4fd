/*
 * Measures the client's network code without a server: packing and encrypting one play, building
 * the stage lists from database rows, and writing to the file logger. The cases hold delegates, so
 * nothing is set up before a case is measured. The list and log cases build what they need first,
 * a session in a windowless app or a logger in a temporary folder, pass only the work itself to
 * the timer, and clear up afterwards.
 */
using apinetwork;
using database.table;
using dna.database;
using kx.gameplay.apinetwork;
using Vyl.Logger;
using Zarvo.Engine;

namespace Zarvo.Benchmarks;

static class NetCases
{
    public static IEnumerable<Case> All =>
    [
        new("net", "a play packed and encrypted", 0.2, "ms", PackAPlay),
        new("net", "the lists of 1,000 stages", 2, "ms", BuildLists),
        new("net", "a line of the log, for its caller", 5, "µs", () => WithLogger(log => Measure.Milliseconds(() => Write(log, 1000)))),
        new("net", "10,000 lines of the log on the disk", 1000, "ms", () => WithLogger(log => Measure.Milliseconds(() =>
        {
            Write(log, 10_000);
            // Timed together with the writes, so whatever the logger still holds when the loop
            // ends counts too.
            log.FlushLog();
        }))),
    ];

    static double PackAPlay()
    {
        APISoloPlayDataSaveRequest request = new()
        {
            common = new() { sessionId = new('s', 32), token = new('t', 32) },
            savePlayDataInfo = new()
            {
                technicalPointDetailList = [.. Enumerable.Range(1, 30).Select(id => new TechnicalPointDetail { technicalPointId = id })],
                inGameDetaillList = [.. Enumerable.Range(1, 30).Select(id => new InGameDetail { inGameDetailId = id })],
            },
        };
        return Measure.Milliseconds(() => Define.GetEncript().Encrypt(PackInterface.PackRequest(request)!));
    }

    // 10 areas of 10 courses of 10 stages, all of them cleared.
    static double BuildLists()
    {
        using var app = App.WithoutWindow();
        State.System session = new();
        // The session becomes global state here, and the finally block removes it even when a step
        // fails, so the next case does not meet it.
        kernel.State.SetSystem(session);
        try
        {
            // Ids and order numbers start at 1 while i starts at 0. For i = 37 the course is 38,
            // in area 4, at place 8; stages fall into courses in the same way.
            MSoloAreaData.GetMSoloAreaData().WriteAllData(Rows(10, i => new MSoloArea { soloAreaId = i + 1, areaEndDatetime = long.MaxValue }));
            MSoloCourseData.GetMSoloCourseData()
                .WriteAllData(Rows(100, i => new MSoloCourse { soloCourseId = i + 1, soloAreaId = i / 10 + 1, orderNo = i % 10 + 1 }));
            MSoloStageData.GetMSoloStageData()
                .WriteAllData(Rows(1000, i => new MSoloStage { soloStageId = i + 1, soloCourseId = i / 10 + 1, orderNo = i % 10 + 1 }));
            UserRows.Write(
                Rows(100, i => new IUserSoloCourseResult { soloCourseId = i + 1, userCourseStatus = 2 }),
                Rows(1000, i => new IUserSoloStageResult { soloStageId = i + 1, userStageStatus = 3 }));
            return Measure.Milliseconds(() =>
            {
                // Without this only the first run would build the lists, and later ones would find
                // them ready. The loop then asks with pairs that match the rows, such as area 4
                // for course 38.
                session.single.ClearLists();
                for (var i = 0; i < 100; i++) session.single.GetStageInfo(i / 10 + 1, i + 1);
            });
        }
        finally { kernel.State.DisposeActiveSystem(); }

        static List<T> Rows<T>(int count, Func<int, T> make) => [.. Enumerable.Range(0, count).Select(make)];
    }

    static void Write(FileLogger log, int lines)
    {
        for (var i = 0; i < lines; i++) log.LogWarning("net", "The server did not answer.");
    }

    static double WithLogger(Func<FileLogger, double> measure)
    {
        var folder = Directory.CreateTempSubdirectory("zarvo-log");
        try
        {
            // The logger is disposed on leaving the try block, before the finally block deletes
            // the folder that holds its file.
            using var log = new FileLogger(new() { ExportPathType = ExportPathType.Custom, CustomExportPath = folder.FullName });
            return measure(log);
        }
        finally { folder.Delete(recursive: true); }
    }
}
