using apinetwork;
using kx.gameplay.apinetwork;
using Zarvo.Engine;

namespace sample.apitest;

/// <summary>Sends the request of one row of the <see cref="ApiCatalogue"/> through the game's own endpoint, and logs it and its answer.</summary>
public sealed class ApiTest : ApiTestBase
{
    FinishedDelegate? onDone_;

    /// <summary>The name of its row.</summary>
    public string Row { get; set; } = "";
    /// <summary>When set, it is sent in place of the row's sample.</summary>
    public RequestBase? EditedRequest { get; set; }
    /// <summary>How often it has been run; some samples grow with each run.</summary>
    public int Runs { get; private set; }
    /// <summary>The endpoint of the latest run.</summary>
    public Endpoint? Endpoint { get; private set; }

    public override void RunApiWithCallBack(FinishedDelegate? onDone)
    {
        Log.Info($"ApiTest {Row}");
        onDone_ = onDone;
        Runs++;
        ApiCatalogue.Rows[Row](this);
    }

    /// <summary>Logs the request and the response, by default each after the name of the endpoint.</summary>
    /// <param name="send">Replaces the ordinary way to send.</param>
    internal void Send<TRequest, TResponse>(
        Endpoint<TRequest, TResponse> api, TRequest sample, string? request = null, string? response = null, Action<TRequest>? send = null)
        where TRequest : RequestBase where TResponse : ResponseBase
    {
        Log.Info($"{request ?? api.GetType().Name + "Request: "}{EditedRequest ?? sample}");
        Ask(api, sample, response ?? api.GetType().Name + "Response: ", send: send);
    }

    /// <summary>Logs only the response.</summary>
    /// <param name="then">Follows the line of a success.</param>
    internal void Ask<TRequest, TResponse>(
        Endpoint<TRequest, TResponse> api, TRequest sample, string response, Action<TResponse>? then = null, Action<TRequest>? send = null)
        where TRequest : RequestBase where TResponse : ResponseBase
    {
        var onDone = onDone_;
        var request = (TRequest?)EditedRequest ?? sample;
        Endpoint = api;
        api.OnSuccess = param =>
        {
            var answer = param.responseParam as TResponse;
            Log.Info($"{response}{answer}");
            if (answer != null) then?.Invoke(answer);
            onDone?.Invoke();
        };
        if (send != null) send(request);
        else api.RequestAPI(request);
    }
}
