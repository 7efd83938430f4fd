using System.Text.RegularExpressions;
using Zarvo.Engine;

namespace Zarvo.Server;

/// <summary>Stores, for each stage, every player's play with the most points, and its replay.</summary>
static class Replays
{
    const int SuperPlays = 5, LongestVersion = 256;

    /// <summary>
    /// Whether a play takes the place of the player's best one: with more points, or with as many when that one cannot be watched, since it has
    /// no replay or one of another version.
    /// </summary>
    public static bool IsNewBest(Call call, SoloPlayDataInfo play)
    {
        if (play.playResultType != (int)PlayResultType.eSuccess) return false;
        if (FindBest(call.Sql, play.soloStageId, call.Player.Id) is not { } best) return true;
        var points = Scores.Unmask(play.technicalPoint);
        return points > best.technicalPoint
            || points == best.technicalPoint && (best.replayDataPath == "" || best.inGameVersion != play.inGameVersion);
    }

    /// <summary>Whether a play may name this as the version of its game. It is sent to everybody who looks at the replays of the stage.</summary>
    public static bool IsVersion(string? text) => (text?.Length ?? 0) <= LongestVersion;

    public static APISoloReplayUploadUrlGetResponse AllowUpload(Call call, APISoloReplayUploadUrlGetRequest request)
    {
        var play = request.playDataInfo;
        Refusal.Unless(play != null && Plays.FindStage(call, play.soloStageId) != null, SOLO_STAGE_DOES_NOT_EXIST);
        Refusal.Unless(IsNewBest(call, play), SOLO_STAGE_REPLAY_CAN_NOT_UPLOAD);
        return new() { soloStageId = play.soloStageId, replayUploadURL = NewUploadAddress(call, KeyOf(play)) };
    }

    /// <param name="play">A name for the play, by which the uploaded replay is found when the play is saved.</param>
    public static string NewUploadAddress(Call call, string play)
    {
        call.Site.Limits.Take(Rate.Uploads, call.Player.Id);
        return $"{call.Caller.Origin}{Paths.Uploads}/{Uploads.Allow(call.Sql, call.Player.Id, play, call.Now)}";
    }

    /// <summary>Replaces the player's best play. The old replay is deleted even when the new play has none.</summary>
    public static void KeepBest(Call call, SoloPlayDataInfo play, int points)
    {
        var sql = call.Sql;
        var player = call.Player.Id;
        var old = FindBest(sql, play.soloStageId, player);
        if (old != null) Uploads.Delete(sql, old.replayDataPath);
        sql.Run(
            "REPLACE INTO best_plays VALUES (?1, ?2, ?3, ?4, ?5, ?6, ?7, ?8, ?9, 0)", play.soloStageId, player, points, play.shotCount, play.charaId,
            play.replayUploadFlag ? Uploads.Claim(sql, player, KeyOf(play)) : "", (old?.replayVersion ?? 0) + 1, play.inGameVersion ?? "", call.Now);
    }

    public static SoloStageSuperPlayInfo? FindBest(Sql sql, int stage, int player) =>
        sql.Rows("SELECT * FROM best_plays WHERE stage = ?1 AND player = ?2", Read, stage, player).FirstOrDefault();

    /// <summary>When the latest replay of the stage was uploaded, in Unix seconds; 0 if there is none.</summary>
    public static long LatestUpload(Sql sql, int stage) => sql.Number("SELECT max(time) FROM best_plays WHERE stage = ?1 AND path <> ''", stage);

    /// <summary>Lists the plays with the most points. Those of the latest play's version come first, as others cannot be watched any more.</summary>
    public static APISoloSuperPlayListGetResponse ListSuperPlays(Call call, APISoloSuperPlayListGetRequest request) => new()
    {
        soloStageId = request.soloStageId,
        superPlayInfoList = call.Sql.Rows(
            """
            SELECT * FROM best_plays WHERE stage = ?1 AND path <> ''
            ORDER BY game_version <> (SELECT game_version FROM best_plays WHERE stage = ?1 AND path <> '' ORDER BY time DESC), points DESC, time
            LIMIT ?2
            """, Read, request.soloStageId, SuperPlays),
    };

    public static void CountView(Call call, APIReplayViewCountIncrementRequest request)
    {
        var type = (ReplayType)request.replayType;
        if (type != ReplayType.eTourReplay)
            call.Sql.Run(
                "UPDATE best_plays SET views = views + 1 WHERE stage = ?1 AND player = ?2 AND replay_version = ?3",
                request.replayStageId, request.replayUserId, request.replayVersion);
        if (type is ReplayType.eSoloSuperPlay or ReplayType.eSoloPickupSuperPlay) Missions.Count(call, MissionConditionType.eSuperPlayViewTotal);
        Missions.Count(call, MissionConditionType.eReplayViewTotal);
    }

    /// <summary>Copies one of the player's replays to the developers' files, under the requested name.</summary>
    public static APIDebugGcsBlobPublishResponse Publish(Call call, APIDebugGcsBlobPublishRequest request)
    {
        var options = call.Site.Options;
        if (!options.HasDeveloperStorage || FindByName(call, request.path) is not { } path || Uploads.Fetch(call.Sql, path) is not { } replay)
            throw Refusal.NotOffered;
        SafeFile.Write(Path.Combine(options.DeveloperFolder, request.path), replay);
        return new() { url = $"{call.Caller.Origin}{Paths.Developer}/{request.path}" };
    }

    /// <summary>
    /// Finds a replay by a name made of the ids of player and stage. Only digits fit where the ids stand, so no name can lead to another folder.
    /// </summary>
    static string? FindByName(Call call, string name)
    {
        const string Id = "([0-9]{1,9})";
        var player = call.Player.Id;
        if (Numbers($"replay/solo/stage/{player}/{Id}_1") is [var stage]) return FindBest(call.Sql, stage, player)?.replayDataPath;
        return Numbers($"replay/tour/{Id}/{player}/{Id}_{Id}") is [var tour, var tourStage, var day]
            ? Tours.FindReplay(call, tour, tourStage, day) : null;

        int[] Numbers(string pattern) =>
            [.. Regex.Match(name, $@"^{pattern}\.bytes\z").Groups.Values.Skip(1).Select(group => int.Parse(group.Value))];
    }

    static string KeyOf(SoloPlayDataInfo play) => $"stage {play.soloStageId} at {play.playDateTime}";

    static SoloStageSuperPlayInfo Read(Microsoft.Data.Sqlite.SqliteDataReader row) => new()
    {
        userId = row.GetInt32(1), technicalPoint = row.GetInt32(2), shotCount = row.GetInt32(3), charaId = row.GetInt32(4),
        replayDataPath = row.GetString(5), replayVersion = row.GetInt32(6), inGameVersion = row.GetString(7),
        superPlayDatetime = row.GetInt64(8), insertDatetime = row.GetInt64(8),
        viewCount = row.GetInt32(9), replayType = (int)ReplayType.eSoloSuperPlay,
    };
}
