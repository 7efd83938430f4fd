using System.Net;
using apinetwork;
using kx.gameplay.apinetwork;

namespace Zarvo.Tests.net;

/// <summary>Makes the game use this server address until it is disposed.</summary>
sealed class ServerAddress : IDisposable
{
    readonly string? before = Define.ServerAddress;

    public ServerAddress(string address) => Define.ServerAddress = address.TrimEnd('/');

    public void Dispose() => Define.ServerAddress = before;
}

/// <summary>A server whose answers are written by a test. It remembers every request.</summary>
sealed class ScriptedServer(Func<ScriptedServer.Call, ScriptedServer.Reply> script) : LocalServer
{
    public sealed record Call(string Method, string Path, byte[] Body, System.Collections.Specialized.NameValueCollection Headers)
    {
        public string Text => System.Text.Encoding.Latin1.GetString(Body);
    }

    public sealed record Reply(byte[] Body, int Status = 200)
    {
        public static implicit operator Reply(string text) => new(System.Text.Encoding.UTF8.GetBytes(text));

        /// <summary>An answer of the game server that holds only its common block.</summary>
        public static Reply Common(int status) => new(PackInterface.PackRequest(new ResponseBase
        {
            common = new() { status = status, titleTextId = 101, messageTextId = 102 },
        })!);
    }

    public List<Call> Calls { get; } = [];

    public string[] Paths => [.. Calls.Select(call => call.Path)];

    protected override void Answer(HttpListenerRequest request, HttpListenerResponse response)
    {
        using var body = new MemoryStream();
        request.InputStream.CopyTo(body);
        var call = new Call(request.HttpMethod, request.RawUrl!, body.ToArray(), request.Headers);
        lock (Calls) Calls.Add(call);
        var reply = script(call);
        response.StatusCode = reply.Status;
        response.Close(reply.Body, willBlock: true);
    }
}
