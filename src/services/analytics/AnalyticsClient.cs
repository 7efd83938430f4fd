using System.Text;
using com.services;
using kx.gameplay.apinetwork;

namespace apinetwork.datamining;

/// <summary>Who is reported to the collector.</summary>
public sealed record Parameter(int UserId, string AdvertisementId, int Os, string DeviceId);

/// <summary>Posts records to the analytics collector. Answers are not read, and nothing is repeated.</summary>
public sealed class Client : com.Component
{
    const int kPoolCount = 100;

    static readonly Dictionary<string, string> kHeaders = new()
    {
        [RequestJob.kHttpHeaderContetType] = PackInterface.kPackFormatJson,
        [RequestJob.kHttpHeaderAccept] = PackInterface.kPackFormatJson,
    };

    readonly List<IHttpRequest> _pool = [];

    /// <summary>False without a collector, and while 100 posts are under way.</summary>
    public bool Request(Parameter? parameter)
    {
        if (parameter == null || !IsInitialized() || Define.getDataMiningUrl() is not { } url) return false;
        if (_pool.Count >= kPoolCount)
        {
            kx.Log.Error(dna.LogChannel.kAPINetwork, "Pool is full");
            return false;
        }
        var body = Json.Object(
            [("uid", $"{parameter.UserId}"), ("aid", parameter.AdvertisementId), ("did", parameter.DeviceId), ("os", $"{parameter.Os}")],
                colon: ": ");
        _pool.Add(EngineRequest.Send(url, kHeaders, Encoding.UTF8.GetBytes(body)));
        return true;
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.RealtimeUpdate, (_, out completed) =>
    {
        _pool.RemoveAll(static request => request.IsDone());
        return completed = true;
    });
}
