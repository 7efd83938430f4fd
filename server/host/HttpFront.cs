using System.Text;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Zarvo.Engine;

namespace Zarvo.Server;

/// <summary>The HTTP side of the server: which path leads where, how large a body may be, and which failure gets which status.</summary>
/// <param name="stopping">When it is cancelled, the connections of the relay end.</param>
sealed class HttpFront(Site site, CancellationToken stopping)
{
    const int LargestRequest = 256 << 10, LargestDeveloperFile = 64 << 20;
    /// <summary>The usual replay has 2 KB. Each shot during which the player slides a finger all the time adds some 10 KB.</summary>
    const int LargestReplay = 256 << 10;
    const string MessagePack = "application/x-msgpack", Binary = "application/octet-stream", PlainText = "text/plain; charset=utf-8";

    readonly Dispatcher dispatcher = new(site);

    public async Task Serve(HttpContext http)
    {
        try
        {
            Caller caller = new($"{Caller.HouseholdOf(http.Connection.RemoteIpAddress!)}", new($"{http.Request.Scheme}://{http.Request.Host}"));
            site.Limits.Take(Rate.Requests, caller.Address);
            // Only browsers send this header, and web pages may not use this server.
            if (http.Request.Headers.Origin.Count > 0) http.Response.StatusCode = StatusCodes.Status403Forbidden;
            else if (http.Request.Path == kx.multiplay.relay.RelayFrame.kPath) await RelaySocket.Serve(site, http, stopping);
            else if (await Answer(http, caller) is not ({ } body, var type)) http.Response.StatusCode = StatusCodes.Status404NotFound;
            else
            {
                http.Response.ContentType = type;
                http.Response.ContentLength = body.Length;
                await http.Response.Body.WriteAsync(body);
            }
        }
        catch (Exception e) when (!http.RequestAborted.IsCancellationRequested)
        {
            var status = e switch
            {
                BadHttpRequestException bad => bad.StatusCode,
                InvalidDataException or UriFormatException => StatusCodes.Status400BadRequest,
                TooManyException => StatusCodes.Status429TooManyRequests,
                _ when DatabaseFile.IsFull(e) => StatusCodes.Status507InsufficientStorage,
                _ => StatusCodes.Status500InternalServerError,
            };
            if (!http.Response.HasStarted) http.Response.StatusCode = status;
            // The path of a file is a secret, so only its folder is logged.
            var path = http.Request.Method == "POST" ? http.Request.Path.Value : http.Request.Path.Value?.Split('/').ElementAtOrDefault(1);
            if (status >= StatusCodes.Status500InternalServerError) site.LogFailure($"at {path}", e);
        }
    }

    /// <summary>Answers a request. The body is null when there is nothing at its path.</summary>
    async Task<(byte[]? Body, string Type)> Answer(HttpContext http, Caller caller)
    {
        var path = http.Request.Path.Value ?? "";
        switch (http.Request.Method, path.Split('/', 3))
        {
            case ("POST", _) when path == Define.kAPIServerStatus:
                return (await dispatcher.AnswerStatus(await ReadBody(http, LargestRequest), caller), MessagePack);
            case ("POST", _) when Routes.ByPath.TryGetValue(path, out var route):
                return (await dispatcher.Answer(route, await ReadBody(http, LargestRequest), caller), MessagePack);
            case ("GET", [_, Paths.Replays, var replay]):
                return (site.Store.Read(sql => Uploads.Fetch(sql, replay)), Binary);
            case ("PUT", [_, Paths.Uploads, var ticket]):
                var data = await ReadBody(http, LargestReplay);
                return (await site.Store.Write(sql => Uploads.Put(sql, ticket, data, caller.Address, site.Now)) ? [] : null, Binary);
            case ("GET", [_, Paths.Pages, var page]):
                return (Tours.FindRulePage(site.Book, page) is { } text ? Encoding.UTF8.GetBytes(text) : null, PlainText);
            case ("GET", [_, Paths.Developer, var name]) when FindDeveloperFile(name) is { } file:
                return (SafeFile.Read(file), name.EndsWith(".html") ? "text/html; charset=utf-8" : Binary);
            case ("PUT", [_, Paths.Developer, var name]) when FindDeveloperFile(name) is { } file:
                SafeFile.Write(file, await ReadBody(http, LargestDeveloperFile));
                return ([], Binary);
            default:
                return default;
        }
    }

    string? FindDeveloperFile(string name) =>
        site.Options.HasDeveloperStorage && SafeFile.TryResolve(site.Options.DeveloperFolder, name, out var file) ? file : null;

    static async Task<byte[]> ReadBody(HttpContext http, int largest)
    {
        http.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize = largest;
        using MemoryStream body = new();
        await http.Request.Body.CopyToAsync(body, http.RequestAborted);
        return body.ToArray();
    }
}
