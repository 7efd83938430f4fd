using System.Net;

namespace Zarvo.Tests;

/// <summary>Answers with the files that it was given, and remembers what it was asked for. All others are missing.</summary>
sealed class FileServer : LocalServer
{
    public Dictionary<string, byte[]> Files { get; } = [];
    public List<string> Asked { get; } = [];

    protected override void Answer(HttpListenerRequest request, HttpListenerResponse response)
    {
        var path = request.Url!.AbsolutePath[1..];
        lock (Asked) Asked.Add(path);
        var file = Files.GetValueOrDefault(path);
        response.StatusCode = file == null ? 404 : 200;
        response.Close(file ?? "<html>Not here</html>"u8.ToArray(), false);
    }
}
