using System.Net;

namespace Zarvo.Tests;

/// <summary>A web server with the files that a test gives it. All other files are missing. It remembers every request.</summary>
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
