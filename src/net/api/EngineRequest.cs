using Zarvo.Engine;

namespace kx.gameplay.apinetwork;

/// <summary>One transfer, to be polled or awaited. Disposing it aborts it.</summary>
public interface IHttpRequest : IDisposable
{
    /// <summary>Called once, as soon as it is done.</summary>
    Action? Ended { set; }
    bool IsDone();
    bool IsError();
    string? GetError();
    int GetResponseCode();
    IReadOnlyDictionary<string, string> GetResponseHeaders();
    byte[] GetReceivedData();
}

/// <summary>A transfer through the engine's web request.</summary>
public class EngineRequest(WebRequest mRequest) : IHttpRequest
{
    /// <summary>The size up to which an answer is accepted, in bytes. The largest one is a whole table.</summary>
    const int kSizeLimit = 16 << 20;

    /// <summary>Starts a POST.</summary>
    public static IHttpRequest Send(string url, IReadOnlyDictionary<string, string> headers, byte[]? data) =>
        new EngineRequest(Prepare(WebRequest.Post(url, data ?? []), headers));

    public Action? Ended { set => mRequest.Ended = value; }
    public bool IsDone() => mRequest.Done;
    public bool IsError() => !string.IsNullOrEmpty(mRequest.Error);
    public string? GetError() => mRequest.Error;
    public virtual int GetResponseCode() => mRequest.Status;
    public IReadOnlyDictionary<string, string> GetResponseHeaders() => mRequest.Headers;
    public byte[] GetReceivedData() => mRequest.Bytes;

    public void Dispose()
    {
        if (!mRequest.Done) mRequest.Abort();
    }

    protected static WebRequest Prepare(WebRequest request, IReadOnlyDictionary<string, string> headers)
    {
        request.SizeLimit = kSizeLimit;
        foreach (var (name, value) in headers) request.Header(name, value);
        return request;
    }
}

/// <summary>A transfer that reads its status code from the header "STATUS", and is a GET when it has no body.</summary>
public sealed class OlderRequest(WebRequest mWww) : EngineRequest(mWww)
{
    public static new IHttpRequest Send(string url, IReadOnlyDictionary<string, string> headers, byte[]? data) =>
        new OlderRequest(Prepare(data == null ? WebRequest.Get(url) : WebRequest.Post(url, data), headers));

    /// <summary>The status code; 0 when the header is missing or malformed.</summary>
    public override int GetResponseCode()
    {
        var headers = GetResponseHeaders();
        if (headers.Count == 0) return Fail("no response headers.");
        if (!headers.TryGetValue("STATUS", out var line)) return Fail("response headers has no STATUS.");
        if (line.Split(' ') is not [_, var code, _, ..]) return Fail("invalid response status: " + line);
        return int.TryParse(code, out var status) ? status : Fail("invalid response code: " + code);

        static int Fail(string message)
        {
            Log.Error(message);
            return 0;
        }
    }
}
