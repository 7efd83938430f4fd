/*
 * Wraps the MessagePack packing for the status client and turns a null result into false, so that
 * callers can branch on the call itself.
 */
using kx.gameplay.apinetwork;

namespace apinetwork.serverstatus.v1;

/// <summary>Packs and unpacks the status messages.</summary>
public sealed class Serializer : com.Component
{
    public string GetContentType() => PackInterface.kPackFormatMsgPack;
    public bool Serialize<T>(T src, [NotNullWhen(true)] out byte[]? bytes) => (bytes = PackInterface.PackRequest(src)) != null;
    public bool Deserialize<T>(byte[] bytes, [NotNullWhen(true)] out T? dest) => (dest = PackInterface.UnPackResponse<T>(bytes)) != null;
}
