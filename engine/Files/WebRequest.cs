namespace Zarvo.Engine;

/// <summary>One call over HTTPS. Certificates are always checked.</summary>
public sealed class WebRequest : Request
{
    WebRequest() { }

    public static WebRequest Get(string address) => throw new NotImplementedException();
    public static WebRequest Post(string address, byte[] body, string contentType = "application/octet-stream") => throw new NotImplementedException();
    public static WebRequest Put(string address, byte[] body, string contentType = "application/octet-stream") => throw new NotImplementedException();

    // To be set in the step of the call; sending begins with the next one.
    public WebRequest Header(string name, string value) => throw new NotImplementedException();
    public float TimeOut { get; set; } = 30;
    public long SizeLimit { get; set; } = 256 << 20;

    /// <summary>0 without an answer.</summary>
    public int Status { get; private set; }
    public string? Error { get; private set; }
    public IReadOnlyDictionary<string, string> Headers => throw new NotImplementedException();
    public byte[] Bytes => throw new NotImplementedException();
    /// <summary>0 to 1.</summary>
    public float Progress => throw new NotImplementedException();

    public void Abort() => throw new NotImplementedException();
}
