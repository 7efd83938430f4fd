using apinetwork;

namespace com.outgame.ranking;

/// <summary>Keeps the names, characters and countries of other players, and fetches the missing ones in batches.</summary>
public class UserBasicInfoStore : Component
{
    public const int RequestUserCountLimit = 20;

    readonly Dictionary<int, UserBasicInfo> _acquired_table = [];
    readonly Dictionary<int, Action<UserBasicInfo>> _fetch_completed_action_table = [];
    readonly HashSet<int> _now_request_user_ids = [];
    readonly List<int> _request_user_id_queue = [];

    public bool Has(int user_id) => _acquired_table.ContainsKey(user_id);

    /// <summary>Answers at once for a known player, else after <see cref="SendRequest"/>. Only the latest caller for a player is answered.</summary>
    public void Fetch(int user_id, Action<UserBasicInfo> on_complete)
    {
        if (_acquired_table.TryGetValue(user_id, out var info)) on_complete(info);
        else
        {
            Stocking(user_id);
            _fetch_completed_action_table[user_id] = on_complete;
        }
    }

    /// <summary>Queues a player who will be needed soon.</summary>
    public void Stocking(int user_id)
    {
        if (!Has(user_id) && _now_request_user_ids.Add(user_id)) _request_user_id_queue.Add(user_id);
    }

    /// <summary>Asks for all queued players. Call it at most once a frame.</summary>
    public void SendRequest()
    {
        if (_request_user_id_queue.Count == 0) return;
        var batches = _request_user_id_queue.Chunk(RequestUserCountLimit).ToList();
        _request_user_id_queue.Clear();
        foreach (var batch in batches) Fetch([.. batch], infos => infos?.ForEach(OnCompletedFetch));
    }

    /// <summary>Fetches these players with one request of its own, whether they are stored or not.</summary>
    public void Fetch(List<int> user_ids, Action<List<UserBasicInfo>?> on_complete)
    {
        if (user_ids.Count == 0) return;
        // The players of a failed request may be asked for again.
        new APIUserUserBasicInfoListGet().Send(
            new() { userIdList = user_ids }, response => on_complete(response.userBasicInfoList), _ => _now_request_user_ids.ExceptWith(user_ids));
    }

    protected override void Term() => _fetch_completed_action_table.Clear();

    void OnCompletedFetch(UserBasicInfo info)
    {
        _now_request_user_ids.Remove(info.userId);
        _acquired_table[info.userId] = info;
        if (_fetch_completed_action_table.Remove(info.userId, out var on_complete)) on_complete(info);
    }
}
