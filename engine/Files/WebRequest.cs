using System.Net;
using System.Net.Security;
using System.Security.Cryptography.X509Certificates;

namespace Zarvo.Engine;

/// <summary>One HTTPS request. Certificates are always checked. Plain HTTP is only allowed to this machine.</summary>
public sealed class WebRequest : Request
{
    readonly HttpRequestMessage message;
    readonly CancellationTokenSource aborted = new();
    readonly Dictionary<string, string> headers = new(StringComparer.OrdinalIgnoreCase);
    /// <summary>The inbox of the program that asks. Should that end and another start meanwhile, the new one must not get the answer.</summary>
    readonly Inbox answers = App.Current.Answers;
    float progress;

    WebRequest(HttpMethod method, string address, byte[]? body = null, string? contentType = null)
    {
        message = new(method, Uri.TryCreate(address, UriKind.Absolute, out var uri) ? uri : null);
        if (body != null)
        {
            message.Content = new ByteArrayContent(body);
            message.Content.Headers.ContentType = new(contentType!);
        }
        // With a clock that is moved by hand, the request is sent and answered in phase 1 of the next step. Otherwise it is sent
        // when this step ends.
        (Worker.IsImmediate ? App.Current.Inbox : App.Current.Outbox).Post(Start);
    }

    internal static HttpClient Client { get; private set; } = Connect(null);

    public static WebRequest Get(string address) => new(HttpMethod.Get, address);
    public static WebRequest Post(string address, byte[] body, string contentType = "application/octet-stream") =>
        new(HttpMethod.Post, address, body, contentType);
    public static WebRequest Put(string address, byte[] body, string contentType = "application/octet-stream") =>
        new(HttpMethod.Put, address, body, contentType);

    /// <summary>
    /// Opens the connection to a server before it is needed. The first request to a server takes much longer than the next ones, because the
    /// two have to agree on keys.
    /// </summary>
    public static void ConnectEarly(string address)
    {
        // Any answer will do.
        if (!Worker.IsImmediate) _ = new WebRequest(HttpMethod.Head, address);
    }

    // Headers may be set until the step of the call ends; then the request is sent.
    public WebRequest Header(string name, string value)
    {
        if (message.Headers.TryAddWithoutValidation(name, value) || message.Content is not { } body) return this;
        // A header that describes the body may have a value there already.
        body.Headers.Remove(name);
        body.Headers.TryAddWithoutValidation(name, value);
        return this;
    }

    /// <summary>The time limit in seconds; 0 waits for ever.</summary>
    public float TimeOut { get; set; } = 30;
    public long SizeLimit { get; set; } = 256 << 20;

    /// <summary>The HTTP status; 0 when there was no answer.</summary>
    public int Status { get; private set; }
    /// <summary>Why no complete answer came. It stays null after an answer with an error status.</summary>
    public string? Error { get; private set; }
    public IReadOnlyDictionary<string, string> Headers => headers;
    public byte[] Bytes { get; private set; } = [];
    /// <summary>Called once, when the answer has arrived or the request has failed.</summary>
    public Action? Ended { get; set; }
    /// <summary>How much of the answer has arrived, from 0 to 1.</summary>
    public float Progress => Volatile.Read(ref progress);

    /// <summary>Cancels the request, which then ends as failed in a later step.</summary>
    public void Abort() => aborted.Cancel();

    /// <summary>Trusts one more certificate besides those of the system.</summary>
    internal static void Trust(X509Certificate2? certificate) => Client = Connect(certificate);

    void Start()
    {
        var sending = Task.Run(Send);
        if (Worker.IsImmediate) Finish(sending.Result);
        else sending.ContinueWith(_ => answers.Post(() => Finish(sending.Result)), TaskScheduler.Default);
    }

    void Finish((HttpResponseMessage? Answer, byte[] Bytes, string? Error) result)
    {
        (var answer, Bytes, Error) = result;
        if (answer != null)
        {
            Status = (int)answer.StatusCode;
            foreach (var (name, values) in answer.Headers.Concat(answer.Content.Headers)) headers[name] = string.Join(", ", values);
            answer.Dispose();
        }
        Failed = Error != null;
        Done = true;
        message.Dispose();
        Ended?.Invoke();
    }

    async Task<(HttpResponseMessage?, byte[], string?)> Send()
    {
        var isAllowed = message.RequestUri is { } address && (address.Scheme == "https" || address.Scheme == "http" && address.IsLoopback);
        if (!isAllowed) return (null, [], "not an https address");
        using var ended = CancellationTokenSource.CreateLinkedTokenSource(aborted.Token);
        if (TimeOut > 0) ended.CancelAfter(TimeSpan.FromSeconds(TimeOut));
        HttpResponseMessage? answer = null;
        try
        {
            answer = await Client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, ended.Token);
            return (answer, await ReadBody(answer.Content, ended.Token), null);
        }
        catch (OperationCanceledException)
        {
            return (answer, [], aborted.IsCancellationRequested ? "aborted" : "timed out");
        }
        // Any exception ends the request as failed, because somebody waits for its end.
        catch (Exception e)
        {
            return (answer, [], e.InnerException?.Message ?? e.Message);
        }
    }

    async Task<byte[]> ReadBody(HttpContent content, CancellationToken ended)
    {
        var length = content.Headers.ContentLength;
        if (length > SizeLimit) throw new IOException("too long");
        await using var source = await content.ReadAsStreamAsync(ended);
        using var body = new MemoryStream((int)Math.Min(length ?? 0, 1 << 20));
        var part = new byte[1 << 16];
        while (await source.ReadAsync(part, ended) is var count and > 0)
        {
            if (body.Length + count > SizeLimit) throw new IOException("too long");
            body.Write(part, 0, count);
            if (length > 0) Volatile.Write(ref progress, (float)body.Length / length.Value);
        }
        Volatile.Write(ref progress, 1);
        return body.ToArray();
    }

    static HttpClient Connect(X509Certificate2? trusted)
    {
        var handler = new SocketsHttpHandler
        {
            UseCookies = false, PooledConnectionLifetime = TimeSpan.FromMinutes(5), Proxy = new ProxyForOtherMachines(HttpClient.DefaultProxy),
        };
        if (trusted != null)
        {
            handler.SslOptions.RemoteCertificateValidationCallback = (_, certificate, chain, errors) =>
                errors == SslPolicyErrors.None ||
                errors == SslPolicyErrors.RemoteCertificateChainErrors && certificate != null && IsSignedBy(trusted, certificate, chain);
        }
        return new(handler) { Timeout = Timeout.InfiniteTimeSpan };
    }

    static bool IsSignedBy(X509Certificate2 trusted, X509Certificate certificate, X509Chain? sent)
    {
        using var chain = new X509Chain();
        chain.ChainPolicy.TrustMode = X509ChainTrustMode.CustomRootTrust;
        chain.ChainPolicy.CustomTrustStore.Add(trusted);
        chain.ChainPolicy.RevocationMode = X509RevocationMode.NoCheck;
        if (sent != null)
            foreach (var element in sent.ChainElements) chain.ChainPolicy.ExtraStore.Add(element.Certificate);
        return chain.Build(new(certificate));
    }

    /// <summary>The system's proxy, except for this machine: to the proxy "127.0.0.1" would mean itself.</summary>
    sealed class ProxyForOtherMachines(IWebProxy system) : IWebProxy
    {
        public ICredentials? Credentials { get => system.Credentials; set => system.Credentials = value; }
        public Uri? GetProxy(Uri destination) => destination.IsLoopback ? null : system.GetProxy(destination);
        public bool IsBypassed(Uri host) => host.IsLoopback || system.IsBypassed(host);
    }
}
