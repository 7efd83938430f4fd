using kx.gameplay.apinetwork;

namespace Zarvo.Server;

/// <summary>
/// One path of the game's API, with the rule that answers it. The path, and whether a request uses the token, come from the client's endpoint.
/// </summary>
sealed record Route(Endpoint Endpoint, Type Request, Type Response, Func<Call, RequestBase, ResponseBase> Answer)
{
    public bool NeedsSession { get; init; } = true;

    /// <summary>Whether the rule runs on the writing thread. Requests that use the token do so unless this is set to false.</summary>
    public bool Writes { get; init; } = Endpoint.TokenControl != TokenControlType.None;

    /// <summary>Whether the request may report tutorials as seen.</summary>
    public bool CarriesTutorials { get; init; }

    /// <summary>Whether the request logs a device in. Its answer then also tells which tutorials the player has seen.</summary>
    public bool LogsIn { get; init; }

    /// <summary>Whether the request or its answer holds a secret. Then neither is stored for a repeat.</summary>
    public bool IsSecret { get; init; }

    /// <summary>Slow work that is done before the rule, outside the writing thread. It can only read.</summary>
    public Func<Call, RequestBase, object?>? Prepare { get; init; }

    /// <summary>Something that the request has to wait for first, outside any transaction. It gets the id of the player.</summary>
    public Func<Site, int, RequestBase, Task>? Await { get; init; }

    public static Route To<TRequest, TResponse>(Endpoint<TRequest, TResponse> endpoint, Func<Call, TRequest, TResponse> answer)
        where TRequest : RequestBase where TResponse : ResponseBase =>
        new(endpoint, typeof(TRequest), typeof(TResponse), (call, request) => answer(call, (TRequest)request));

    /// <summary>Makes a route whose answer has nothing but the common block.</summary>
    public static Route Accept<TRequest, TResponse>(Endpoint<TRequest, TResponse> endpoint, Action<Call, TRequest>? act = null)
        where TRequest : RequestBase where TResponse : ResponseBase, new() => To(endpoint, (call, request) =>
        {
            act?.Invoke(call, request);
            return new();
        });

    public static Route Refuse<TRequest, TResponse>(Endpoint<TRequest, TResponse> endpoint, Status status = MAINTENANCE_FUNCTION)
        where TRequest : RequestBase where TResponse : ResponseBase => To(endpoint, (_, _) => throw new Refusal(status));
}
