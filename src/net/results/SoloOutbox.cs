using apinetwork;
using static com.data.SoloResultStore;

namespace com.data;

/// <summary>The finished plays that the server has not confirmed yet, oldest first, with their replays. Every change is saved at once.</summary>
static class SoloOutbox
{
    /// <summary>A play is known by its stage and time, here and on the server.</summary>
    public static bool IsSame(SoloPlayDataInfo a, SoloPlayDataInfo b) => (a.soloStageId, a.playDateTime) == (b.soloStageId, b.playDateTime);

    public static List<PlayInfo> Load()
    {
        var data = ActiveSession.SoloPlayData.GetData();
        return [.. data.playdataList.Select((play, i) =>
            new PlayInfo { playData = play, replayData = ReplayAt(i) is { Length: > 0 } bytes ? bytes : null })];

        byte[]? ReplayAt(int i) => i == 0 ? data.replayData : data.laterReplayList.ElementAtOrDefault(i - 1);
    }

    /// <summary>Appends a play, unless it is there already.</summary>
    /// <param name="replaces">Whether a copy that is there gives way.</param>
    public static void Add(PlayInfo info, bool replaces)
    {
        var plays = Load();
        var index = plays.FindIndex(stored => IsSame(stored.playData, info.playData));
        if (index < 0) plays.Add(info);
        else if (replaces) plays[index] = info;
        Save(plays);
    }

    /// <summary>Gives plays new times, so that the server, which refused them for lack of lives, takes them later.</summary>
    public static void Redate(IReadOnlyList<SoloPlayDataInfo> refused, Func<int, long> timeOfNth)
    {
        var plays = Load();
        var moved = plays.FindAll(stored => refused.Any(play => IsSame(play, stored.playData)));
        for (var i = 0; i < moved.Count; i++) moved[i].playData.playDateTime = timeOfNth(i);
        Save(plays);
    }

    /// <summary>Drops plays that the server has settled. With the last one goes all that the device counted by itself.</summary>
    public static void Remove(IReadOnlyList<SoloPlayDataInfo> settled)
    {
        var plays = Load();
        // Two flushes may have sent the same play; the second answer must not forget the lives of a play begun since.
        if (plays.RemoveAll(stored => settled.Any(play => IsSame(play, stored.playData))) == 0) return;
        if (plays.Count == 0) ResetData();
        else
        {
            ActiveSession.SoloPlayData.GetData()
                .latestStageList.RemoveAll(stage => !plays.Exists(kept => kept.playData.soloStageId == stage.stageId));
            Save(plays);
        }
    }

    static void Save(List<PlayInfo> plays)
    {
        var data = ActiveSession.SoloPlayData.GetData();
        data.playdataList = plays.ConvertAll(info => info.playData);
        data.replayData = plays.FirstOrDefault()?.replayData;
        data.laterReplayList = [.. plays.Skip(1).Select(info => info.replayData ?? [])];
        ActiveSession.SoloPlayData.SetData(data);
    }
}
