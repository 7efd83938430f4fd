using apinetwork;
using static Zarvo.Tests.net.ScriptedServer;

namespace Zarvo.Tests.net;

/// <summary>A connection between the program and its server that a test can watch and disturb.</summary>
sealed class Line : IDisposable
{
    static readonly HttpClient http = new(new SocketsHttpHandler { UseProxy = false });

    readonly ScriptedServer end;

    public Line() => end = new(call => Disturb?.Invoke(call) ?? Forward(call));

    /// <summary>Answers a call instead of the server. When it returns null, the call goes to the server.</summary>
    public Func<Call, Reply?>? Disturb { get; set; }

    public string[] Paths => end.Paths;

    /// <summary>The address of the server to which the requests are forwarded.</summary>
    public string Server { get; private set; } = "";

    /// <summary>Puts this line between a program that has just started and its server. It stays there when the game restarts.</summary>
    public void PlugIn()
    {
        if (end.Address.TrimEnd('/') is var address && Define.ServerAddress != address)
        {
            Server = Define.ServerAddress!;
            Define.ServerAddress = address;
        }
    }

    public void PullOut() => Define.ServerAddress = Server;

    public Reply Forward(Call call)
    {
        using HttpRequestMessage request = new(new(call.Method), Server + call.Path) { Content = new ByteArrayContent(call.Body) };
        // The server gives out addresses of its storage with the host name of the request. With this name, transfers come through this line
        // too. The sockets of the relay cannot, so the request for its address keeps the server's own name.
        if (call.Path != Define.kAPIMultiplayBattletopGet) request.Headers.Host = call.Headers["Host"];
        using var answer = http.Send(request);
        using var body = new MemoryStream();
        answer.Content.ReadAsStream().CopyTo(body);
        return new(body.ToArray(), (int)answer.StatusCode);
    }

    public void Dispose() => end.Dispose();
}
