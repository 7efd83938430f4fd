using System.Collections.Concurrent;
using System.Text.Json;
using com.data;
using scene;
using Xunit.Abstractions;
using Xunit.Sdk;
using Zarvo.Engine;
using Zarvo.Server;
using Zarvo.Tests.journeys;
using Zarvo.Tests.net;

namespace Zarvo.Tests.trials;

/// <summary>
/// Runs an errand once, and copies the data folder whenever something else is stored: that is what a program leaves behind that is killed in
/// this moment. Then the program starts on each copy, and the player goes on. In some of the moments, the window is closed as well. All of this
/// is done once more with a server whose answers take a second.
/// </summary>
public sealed partial class EndedProgramTests(ITestOutputHelper output)
{
    const string Question = "Pick up where you left off?";
    /// <summary>What the question adds when "No" costs more than the play itself.</summary>
    const string Warning = "also gives up";
    /// <summary>How many steps a request takes to a slow server, and its answer back.</summary>
    const int SlowWay = Time.Rate / 2;

    static readonly JsonSerializerOptions withFields = new() { IncludeFields = true };

    /// <param name="Run">Does one thing that is won, paid or saved as a whole, or not at all.</param>
    /// <param name="Said">What the screen shows from the moment on in which that holds; null when only the end of the errand tells it.</param>
    /// <param name="GoesOn">What the player does in a play that has been interrupted; null when it only has to be finished.</param>
    /// <param name="Lesson">The lesson that the errand consists of; 0 when the player has seen them all.</param>
    /// <param name="Cleared">How many stages the player has cleared before, if more than the first.</param>
    /// <param name="Has">Changes what the server has stored for the player before.</param>
    sealed record Errand(
        Action<Journey> Run, string? Said = null, Action<Journey>? GoesOn = null, int Lesson = 0, int Cleared = 0, Action<Player>? Has = null)
    {
        public Journey Start(string folder, Action open)
        {
            var player = Journey.StartIn(folder, open, hasTutorials: Lesson > 0);
            // Until the log-in, the program counts lives by its own clock, which differs from that of the server.
            player.Expect("GetLifeCount Error");
            player.Expect("ResetOfflineData");
            return player;
        }
    }

    /// <summary>A state of the data folder, from the step in which it came about until the next one.</summary>
    sealed record Moment(string Name, long Step, string Folder)
    {
        /// <summary>Whether the screen has said by the end of this moment that the errand is done.</summary>
        public bool IsDone { get; set; }
    }

    /// <summary>The numbers of the errands to run, counted on for the slow server.</summary>
    public static TheoryData<int> Seeds => Soak.Seeds(slice: 1, atLength: 2 * errands.Count);

    [Theory]
    [MemberData(nameof(Seeds))]
    public void What_the_screen_has_said_holds_when_the_program_ends_in_the_next_moment(int seed)
    {
        var (name, errand) = errands.ElementAt((seed - 1) % errands.Count);
        var isSlow = seed > errands.Count;
        using var clock = new StepClock(1);
        using var saves = new TemporaryFolder();
        BadNetworkTests.Prepare(saves.Path);
        if (errand.Cleared > 0) ClearsStages(saves.Path, clock, errand.Cleared);
        if (errand.Has != null) Regular.OnServer(saves.Path, errand.Has);
        clock.Steps += 3600 * Time.Rate;
        using var copies = new TemporaryFolder();
        var moments = Record(errand, saves.Path, copies.Path, isSlow);

        var before = Returns(moments[0].Folder, errand).Belongings;
        var after = Returns(moments[^1].Folder, errand).Belongings;
        Assert.NotEqual(before, after);
        string? givenUp = null;
        List<string> losses = [];
        int kills = 0, closings = 0;
        for (var i = 0; i < moments.Count; i++)
        {
            if (!Soak.IsOn && i % 4 != 3) continue;
            Check(moments[i], "killed");
            kills++;
            if (!Soak.IsOn || i % 4 != 3) continue;
            using var data = new TemporaryFolder();
            Check(Close(errand, saves.Path, data.Path, moments[i], isSlow), "closed");
            closings++;
        }
        output.WriteLine($"{name}{(isSlow ? " on a slow server" : "")}: {kills} kills, {closings} closings, {losses.Count} losses");
        Assert.True(losses.Count == 0, string.Join('\n', losses));

        void Check(Moment moment, string end)
        {
            var (found, isAsked, _) = Returns(moment.Folder, errand);
            var mustBeDone = moment.IsDone || errand.GoesOn != null && isAsked;
            Expect(found == after || !mustBeDone && found == before, "");
            if (!isAsked) return;
            Expect(!moment.IsDone || errand.GoesOn != null, "the question is asked");
            (found, _, var isWarned) = Returns(moment.Folder, errand, givesUp: true);
            givenUp ??= found;
            Expect(found == after || isWarned || !moment.IsDone && found == givenUp, "\"No\"");

            void Expect(bool condition, string what)
            {
                if (!condition) losses.Add($"{end} at {moment.Name}: {what} {Difference(after, found)}; {Difference(givenUp ?? before, found)}");
            }
        }
    }

    /// <summary>Runs an errand on a copy of the saved data.</summary>
    /// <param name="look">Called after each step, and before and after the server answers a request, which is then named.</param>
    static void Run(Errand errand, string saves, string folder, bool isSlow, Action<Journey, string> look)
    {
        TemporaryFolder.Copy(saves, folder);
        using var line = new Line();
        using var player = errand.Start(folder, () =>
        {
            line.PlugIn();
            Journey.OpenTitle();
        });
        player.Reaches(IDs.kTitle);
        if (errand.Lesson > 0) kernel.SceneManager.RebuildTutorialStatus((1 << errand.Lesson - 1) - 1);
        Regular.GoesHome(player);
        // Only a friend's server knows codes for another device.
        apinetwork.Define.JoinedServer = BadNetworkTests.Server = line.Server;
        var steps = 0L;
        ConcurrentQueue<Task> arrived = [];
        line.Disturb = call => isSlow ? AnswerLate(call) : Answer(call);
        player.AfterStep = () =>
        {
            // Here the files stay as they are meanwhile.
            Worker.Finish();
            // Steps run as fast as they can, so the threads that answer need some time to keep up.
            if (isSlow) Thread.Sleep(1);
            while (arrived.TryDequeue(out var request)) request.RunSynchronously();
            look(player, "");
            Interlocked.Increment(ref steps);
        };
        // Otherwise the program waits for every answer within the step.
        if (isSlow) Worker.IsImmediate = false;
        player.Patience = isSlow ? 60 : 20;
        try
        {
            errand.Run(player);
            look(player, "the end");
            Regular.GoesHome(player);
        }
        finally { Interlocked.Exchange(ref steps, long.MaxValue / 2); }

        ScriptedServer.Reply Answer(ScriptedServer.Call call)
        {
            look(player, $"before {call.Path}");
            var answer = line.Forward(call);
            look(player, $"after {call.Path}");
            return answer;
        }

        ScriptedServer.Reply AnswerLate(ScriptedServer.Call call)
        {
            Travel();
            Task<ScriptedServer.Reply> answer = new(() => Answer(call));
            arrived.Enqueue(answer);
            while (!answer.Wait(1))
                if (Interlocked.Read(ref steps) > int.MaxValue) return Online.Unreachable;
            Travel();
            return answer.Result;
        }

        void Travel()
        {
            for (var end = Interlocked.Read(ref steps) + SlowWay; Interlocked.Read(ref steps) < end;) Thread.Sleep(1);
        }
    }

    static List<Moment> Record(Errand errand, string saves, string copies, bool isSlow)
    {
        using var data = new TemporaryFolder();
        List<Moment> moments = [];
        Dictionary<string, DateTime> stored = [];
        var isDone = false;
        Run(errand, saves, data.Path, isSlow, (player, when) =>
        {
            // What ends in "~" is only read when the file itself is damaged, and the tables in "db" are fetched again at the start.
            var files = Directory.GetFiles(data.Path, "*", SearchOption.AllDirectories)
                .Where(file => !file.EndsWith('~') && !file.EndsWith("-shm") && Path.GetFileName(Path.GetDirectoryName(file)) != "db")
                .ToDictionary(file => file, File.GetLastWriteTimeUtc);
            var changed = files.Except(stored).OrderBy(file => file.Value).Select(file => file.Key).ToList();
            var hasChanged = changed.Count > 0 || files.Count < stored.Count;
            // The program can also be killed between two writes of one step.
            for (var i = 1; i < changed.Count && stored.Count > 0; i++)
            {
                Add(moments[^1].Folder, changed[..i]);
                // What was written twice in this step had its first contents by then, which are still beside it.
                foreach (var file in changed[i..])
                    if (new FileInfo(file + ".last~") is { Exists: true } first && first.LastWriteTimeUtc <= files[changed[i - 1]]
                        && stored.TryGetValue(file, out var before) && first.LastWriteTimeUtc > before)
                        first.CopyTo(Path.Combine(moments[^1].Folder, Path.GetRelativePath(data.Path, file)), overwrite: true);
            }
            stored = files;
            if (hasChanged) Add(data.Path, changed);
            isDone = isDone || when == "the end" || when == "" && errand.Said is { } text && player.IsShown(text);
            moments[^1].IsDone = isDone;

            void Add(string folder, List<string> written)
            {
                var names = moments.Count > 0 ? string.Join(", ", written.Select(Path.GetFileNameWithoutExtension)) : "the beginning";
                Moment moment = new($"step {player.App.Steps} {when} ({names})", player.App.Steps, Path.Combine(copies, $"{moments.Count}"));
                TemporaryFolder.Copy(folder, moment.Folder);
                if (folder != data.Path) TemporaryFolder.Copy(data.Path, moment.Folder, written);
                moments.Add(moment);
            }
        });
        return moments;
    }

    /// <summary>Runs an errand until a certain moment, and closes the window.</summary>
    static Moment Close(Errand errand, string saves, string folder, Moment moment, bool isSlow)
    {
        var isDone = false;
        try
        {
            Run(errand, saves, folder, isSlow, (player, when) =>
            {
                isDone = isDone || when == "the end" || when == "" && errand.Said is { } text && player.IsShown(text);
                if (when == "" && player.App.Steps == moment.Step) throw new OperationCanceledException();
            });
        }
        catch (OperationCanceledException) { }
        return moment with { Folder = folder, IsDone = isDone };
    }

    /// <summary>
    /// Starts the program on a copy of a data folder, answers its question, and goes home. Returns what the player has then, whether there was a
    /// question, and whether that warned of a loss or hearts that were paid for are still to come.
    /// </summary>
    static (string Belongings, bool IsAsked, bool IsWarned) Returns(string folder, Errand errand, bool givesUp = false)
    {
        using var data = new TemporaryFolder();
        data.CopyFrom(folder);
        bool isAsked = false, isWarned = false;
        try
        {
            using var player = errand.Start(data.Path, Journey.OpenTitle);
            player.Reaches(IDs.kTitle);
            // The server may have carried out a request whose answer the program has not seen. Then it refuses the next one once.
            player.ExpectAllButExceptions();
            player.AfterStep = () =>
            {
                isAsked |= player.IsShown(Question);
                isWarned |= player.IsShown(Warning);
            };
            if (givesUp)
            {
                player.Tap("Click to tee off!");
                player.Sees(Question);
                player.Tap("NegativeButton");
            }
            else if (errand.GoesOn != null)
            {
                Regular.PlaysUntil(player, () =>
                    kernel.Global.scenemanager is { IsIdle: true, active_scene_id: IDs.kHome or IDs.kTessarunvald });
                if (kernel.Global.scenemanager!.active_scene_id == IDs.kTessarunvald) errand.GoesOn(player);
            }
            Regular.GoesHome(player);
            // What the server does not have yet is sent on the way to the map.
            if (SoloResultStore.LoadPlayData() != null)
            {
                player.Tap(Regular.Play);
                player.Reaches(IDs.kSingleAreaSelect);
            }
            // Hearts that were paid for, and were never saved with the play, come at the next "Yes" to "Play on?" without another payment.
            var token = apinetwork.ActiveSession.Auth.GetData().continueToken;
            isWarned |= Regular.OnServer(data.Path)!.Continues.Exists(paid => paid.Token == token);
            return (Belongings(data.Path), isAsked, isWarned);
        }
        catch (XunitException e) { return (e.Message, isAsked, isWarned); }
    }

    static void ClearsStages(string folder, StepClock clock, int count)
    {
        using var player = Journey.StartIn(folder, Journey.OpenTitle);
        Regular.GoesHome(player);
        EveryButtonTests.ClearsStages(player, clock, count);
    }

    /// <summary>What the server has stored for the player, and what only this device knows.</summary>
    static string Belongings(string folder)
    {
        using Sql sql = new(Directory.GetFiles(folder, "server.db", SearchOption.AllDirectories).Single());
        // After a move it is another one.
        var player = Players.Find(sql, state.UserAuth.GetUserId())!;
        return JsonSerializer.Serialize(new
        {
            player.Id, player.User.name, player.User.charaId, player.User.languageId, player.Status.tutorialStatus, player.Money,
            player.Characters, player.Items, player.Purchases, player.Areas, player.Courses, player.Stages, player.Goals,
            Opened = player.Gifts.Select(gift => gift.OpenedAt != 0),
            Lives, Settings = apinetwork.ActiveSession.System.systemSettings.Load(), apinetwork.ActiveSession.User.PlayCharacterId,
            OwnCourses = com.tessarunvald.ui.LevelFolder.List(),
            Tour = sql.Rows("SELECT day, stage, shots, is_cleared FROM tour_plays", row => $"{row[0]} {row[1]}: {row[2]} {row[3]}"),
        }, withFields);
    }

    /// <summary>The first places where two lists of belongings differ; the found text when it is no such list.</summary>
    static string Difference(string expected, string found) => !found.StartsWith('{') ? found
        : string.Join(", ", expected.Split(',').Zip(found.Split(',')).Where(pair => pair.First != pair.Second).Take(5));
}
