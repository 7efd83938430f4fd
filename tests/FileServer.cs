using System.Net;
using System.Net.Sockets;

namespace Zarvo.Tests;

/// <summary>Answers with the files that it was given, and remembers what it was asked for. All others are missing.</summary>
sealed class FileServer : IDisposable
{
    readonly HttpListener listener = new();

    public Dictionary<string, byte[]> Files { get; } = [];
    public List<string> Asked { get; } = [];
    public string Address { get; }

    public FileServer()
    {
        using (var free = new TcpListener(IPAddress.Loopback, 0))
        {
            free.Start();
            Address = $"http://localhost:{((IPEndPoint)free.LocalEndpoint).Port}/";
        }
        listener.Prefixes.Add(Address);
        listener.Start();
        listener.BeginGetContext(Answer, null);
    }

    void Answer(IAsyncResult result)
    {
        if (!listener.IsListening) return;
        var context = listener.EndGetContext(result);
        listener.BeginGetContext(Answer, null);
        var path = context.Request.Url!.AbsolutePath[1..];
        lock (Asked) Asked.Add(path);
        var file = Files.GetValueOrDefault(path);
        context.Response.StatusCode = file == null ? 404 : 200;
        context.Response.Close(file ?? "<html>Not here</html>"u8.ToArray(), false);
    }

    public void Dispose() => listener.Close();
}
