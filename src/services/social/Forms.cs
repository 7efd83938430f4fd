using System.Collections;
using System.Reactive.Linq;
using Zarvo.Engine;

namespace Qon.Library.Platform;

/// <summary>A request that failed, or was answered with an error status.</summary>
/// <param name="rawErrorMessage">The status line, or why there was no answer.</param>
public class HttpErrorException(string rawErrorMessage, string text) : Exception(rawErrorMessage)
{
    public string RawErrorMessage => Message;
    /// <summary>The body of the answer.</summary>
    public string Text => text;
}

/// <summary>Builds and posts the forms that the social networks take.</summary>
static class Forms
{
    static ReadOnlySpan<byte> PngSignature => [0x89, 0x50, 0x4E, 0x47, 0x0D, 0x0A, 0x1A, 0x0A];

    public static bool IsPng(byte[] bytes) => bytes.Length > PngSignature.Length && bytes.AsSpan().StartsWith(PngSignature);

    /// <param name="contentType">Null lets the bytes decide between a PNG and plain data.</param>
    public static void AddFile(this MultipartFormDataContent form, string name, byte[] bytes, string fileName, string? contentType = null)
    {
        var part = new ByteArrayContent(bytes);
        part.Headers.ContentType = new(contentType ?? (IsPng(bytes) ? "image/png" : "application/octet-stream"));
        form.Add(part, name, fileName);
    }

    public static void AddText(this MultipartFormDataContent form, string name, string value) => form.Add(new StringContent(value), name);

    /// <summary>Posts when it is subscribed, and gives the text of the answer or an <see cref="HttpErrorException"/>.</summary>
    public static IObservable<string> Post(string url, HttpContent form, string? authorization = null) => Observable.Create<string>(observer =>
    {
        using var body = new MemoryStream();
        form.CopyTo(body, null, default);
        var request = WebRequest.Post(url, body.ToArray()).Header("Content-Type", $"{form.Headers.ContentType}");
        if (authorization != null) request.Header("Authorization", authorization);
        return EngineContext.instance.GetBehaviour().Run(Report(request, observer)).Stop;
    });

    static IEnumerator Report(WebRequest request, IObserver<string> observer)
    {
        yield return request;
        var text = System.Text.Encoding.UTF8.GetString(request.Bytes);
        if (request.Failed || request.Status is < 200 or > 299)
            observer.OnError(new HttpErrorException(request.Error ?? $"HTTP {request.Status}", text));
        else
        {
            observer.OnNext(text);
            observer.OnCompleted();
        }
    }
}
