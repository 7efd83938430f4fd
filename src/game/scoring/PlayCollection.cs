/*
 * Keeps one PlayData for each PlayIDs value and uses the id as the array index. Events arrive
 * through NotifyPlayResult and change a counter by its own rule. CreateResult reports the counters
 * that have something to show, while CreateBinary saves all of them by position, in the form from
 * which InitialLatestTurnState restores them.
 */
using rna.tessarunvald.game;
using InGamePlayInfo = dna.ingame.Result.InGamePlayInfo;

namespace com.tessarunvald.game.result;

/// <summary>Holds the counters of a play. They go to the server with its result; the server takes them and uses none.</summary>
public class PlayCollection : COM
{
    /// <summary>
    /// Indexing by id works because the enum runs from 0 without gaps and the factory keeps its
    /// order.
    /// </summary>
    readonly PlayData[] _playDatas = PlayDataFactory.CreatePlayElements();

    /// <summary>
    /// The cast to uint turns a negative id into a huge number, so one comparison rejects both ends
    /// of the range.
    /// </summary>
    public bool GetPlayData(PlayIDs playID, [NotNullWhen(true)] out PlayData? playData) =>
        (playData = IsInitialized() && (uint)playID < _playDatas.Length ? _playDatas[(int)playID] : null) != null;

    public void NotifyPlayResult(PlayIDs playID, double argument1 = 0, double argument2 = 0, double argument3 = 0)
    {
        if (GetPlayData(playID, out var playData)) playData.CalculateCount(argument1, argument2, argument3);
    }

    /// <summary>The counters above 0, with id and count masked; null when there is none.</summary>
    public bool CreateResult(out InGamePlayInfo[]? playDetails)
    {
        InGamePlayInfo[] details = [.. _playDatas.Where(data => data.Valid())
            .Select(data => new InGamePlayInfo { inGameDetailId = data.GetEncryptionID().GetRaw(), achieveNum = data.GetCount().GetRaw() })];
        playDetails = details.Length > 0 ? details : null;
        return IsInitialized();
    }

    public bool CreateBinary(out byte[]? binary)
    {
        binary = null;
        var datas = new ResultPlayDatas { binaries = new byte[_playDatas.Length][] };
        for (var i = 0; i < _playDatas.Length; i++) _playDatas[i].ToBinary(out datas.binaries[i]);
        // Before initialization the right side is not evaluated, so binary stays null.
        return IsInitialized() && datas.ToBinary(ResultPlayDatas.kVersion, out binary);
    }

    public override bool InitialState()
    {
        foreach (var data in _playDatas) data.Reset();
        return true;
    }

    /// <summary>Takes over all counters of the snapshot, or none.</summary>
    public override bool InitialLatestTurnState()
    {
        var datas = new ResultPlayDatas();
        if (!ResultPlayDatas.FromBinary(gameplay_parameter.dna_rajoin?.latest_turn.result_play_collection, ref datas)) return false;
        // A snapshot may hold fewer or more counters than the array. With 60 saved for 71
        // counters, the last 11 keep their present counts.
        var read = new ResultPlayData[Math.Min(datas.playDataCount, _playDatas.Length)];
        for (var i = 0; i < read.Length; i++)
            if (!ResultPlayData.FromBinary(datas.binaries[i], ref read[i]) || read[i].id != _playDatas[i].GetID()) return false;
        // Counts are set only after every entry was read and its id matched, so a failure leaves
        // all counters untouched.
        for (var i = 0; i < read.Length; i++) _playDatas[i].SetCount(read[i].count);
        return true;
    }

    protected override bool SetupPhase() => true;
}
