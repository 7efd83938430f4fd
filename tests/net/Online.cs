using System.Runtime.CompilerServices;
using apinetwork;
using apinetwork.enums;
using com.data;
using scene;
using Zarvo.Tests.journeys;
using Zarvo.Tests.shell;
using static Zarvo.Tests.net.ScriptedServer;
using PackInterface = kx.gameplay.apinetwork.PackInterface;

namespace Zarvo.Tests.net;

/// <summary>The real program and its own server, with a connection between them that a test can watch and disturb.</summary>
sealed class Online : IDisposable
{
    public static readonly Reply Unreachable = new([], 503);

    readonly Line line = new();

    public Online(bool logsIn = true, [CallerMemberName] string name = "", bool hasTutorials = false)
    {
        Player = Journey.Start(Connect, name, hasTutorials);
        try
        {
            Player.Reaches(IDs.kTitle);
            if (logsIn) LogIn();
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    public static state.Single Single => ActiveSession.System.single;
    public static List<SoloPlayDataInfo> Outbox => ActiveSession.SoloPlayData.GetData().playdataList;

    public Journey Player { get; }
    /// <summary>Answers a call instead of the server. When it returns null, the call goes to the server.</summary>
    public Func<Call, Reply?>? Disturb { get => line.Disturb; set => line.Disturb = value; }

    public int CallsOf(string path) => line.Paths.Count(path.Equals);

    public Reply Forward(Call call) => line.Forward(call);

    /// <summary>Changes the server's answers on one path. Values for which <typeparamref name="T"/> has no field are lost.</summary>
    public void Alter<T>(string path, Action<T> change) => Disturb = call =>
    {
        if (call.Path != path) return null;
        var answer = PackInterface.UnPackResponse<T>(Forward(call).Body)!;
        change(answer);
        return new(PackInterface.PackRequest(answer)!);
    };

    /// <summary>Connects the program directly to its server.</summary>
    public void ConnectDirectly() => line.PullOut();

    /// <summary>Does what the home screen does when it loads.</summary>
    public void LogIn() => Assert.NotNull(Await<APIUserHomeGetResponse?>(done => new HomeStore().RequestHomeData(skipGameStart: false, done)));

    public void StartAgain()
    {
        Player.StartAgain(Connect);
        Player.Reaches(IDs.kTitle);
    }

    /// <summary>Runs the program until something has reported its result. It may report only once.</summary>
    public T Await<T>(Action<Action<T>> start)
    {
        List<T> reports = [];
        start(reports.Add);
        Player.Until(() => reports.Count > 0, "a report");
        Player.Step(3);
        return Assert.Single(reports);
    }

    /// <summary>Starts a stage and ends it as cleared, without sending the result.</summary>
    /// <param name="version">The version of the tables with which it was played.</param>
    public static void Clear(int stageId, int shots = 2, int points = 100, bool hasReplay = true, string version = "")
    {
        Assert.True(Single.InitSingleStage(stageId));
        Assert.True(Single.CanPlayStart());
        Single.PlayStart(Single.SelectStageInfo);
        Single.PlayEnd(new()
        {
            placementStageId = stageId, playDateTime = Single.GetPlayInfo()!.playDateTime, charaId = ActiveSession.User.PlayCharacterId,
            resultType = PlayResultType.eSuccess, shotCount = shots, technicalPoint = new(points), replayData = hasReplay ? [1, 2, 3] : null,
            gameVersion = version,
            technicalPointInfos = [new() { technicalPointId = 1, achieveNum = 1, score = new(points) }],
        });
    }

    /// <summary>Sends the result of the last play. False when the server refuses it.</summary>
    public bool SendResult() => Await<bool>(done => Single.RequestSyncResultData(_ => done(true), () => done(false)));

    /// <summary>Sends a result, and returns the final status.</summary>
    public int Send(com.result.Result sender) => Await<int>(done =>
    {
        sender.CompletedSendingResultEvent = () => done(0);
        sender.FailedSendingResultEvent = status => done(status);
        Assert.True(sender.Send());
    });

    public void Dispose()
    {
        using (line) Player.Dispose();
    }

    void Connect()
    {
        line.PlugIn();
        PlainScene.Open(IDs.kTitle);
    }
}
