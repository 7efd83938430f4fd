using apinetwork;
using static Zarvo.Tests.net.ScriptedServer;

namespace Zarvo.Tests.net;

/// <summary>A line between the program and its server, which a test can watch and disturb.</summary>
sealed class Line : IDisposable
{
    static readonly HttpClient http = new(new SocketsHttpHandler { UseProxy = false });

    readonly ScriptedServer end;

    public Line() => end = new(call => Disturb?.Invoke(call) ?? Forward(call));

    /// <summary>Answers in the server's place; null lets the call through.</summary>
    public Func<Call, Reply?>? Disturb { get; set; }

    public string[] Paths => end.Paths;

    /// <summary>Where the line ends.</summary>
    public string Server { get; private set; } = "";

    /// <summary>Puts the line between a program that has just started and its server. After a restart of the game it is there already.</summary>
    public void PlugIn()
    {
        if (end.Address.TrimEnd('/') is var address && Define.ServerAddress != address)
            (Server, Define.ServerAddress) = (Define.ServerAddress!, address);
    }

    public void PullOut() => Define.ServerAddress = Server;

    public Reply Forward(Call call)
    {
        using HttpRequestMessage request = new(new(call.Method), Server + call.Path) { Content = new ByteArrayContent(call.Body) };
        // The server names its storage after the host that was asked, so transfers come this way too. The relay's sockets cannot.
        if (call.Path != Define.kAPIMultiplayBattletopGet) request.Headers.Host = call.Headers["Host"];
        using var answer = http.Send(request);
        using var body = new MemoryStream();
        answer.Content.ReadAsStream().CopyTo(body);
        return new(body.ToArray(), (int)answer.StatusCode);
    }

    public void Dispose() => end.Dispose();
}
