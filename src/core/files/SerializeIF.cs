using System.Text.Json;
using MessagePack;
using MessagePack.Resolvers;

namespace kx.core;

public enum SerializeType { EMsgPackCLI = 0, EMsgPackObjectPacker = 1, EJsonFx = 2 }

/// <summary>
/// Converts records to bytes and back: as MessagePack arrays, as MessagePack maps with the names of the fields, or as JSON with those
/// names. What cannot be converted is logged and gives null.
/// </summary>
public static class SerializeIF<T>
{
    static readonly JsonSerializerOptions json = new() { IncludeFields = true };

    static SerializeType serializeType_;

    public static void setType(SerializeType type) => serializeType_ = type;

    public static byte[]? Serialize(T obj) => Serialize(obj, serializeType_);

    public static byte[]? Serialize(T obj, SerializeType type) =>
        type == SerializeType.EJsonFx ? PackFromJsonFx(obj) : Try(() => MessagePackSerializer.Serialize(obj, Options(type)));

    public static T? Deserialize(byte[] bytes) => Deserialize(bytes, serializeType_);

    /// <summary>Reads one object and ignores the bytes after it.</summary>
    public static T? Deserialize(byte[] bytes, SerializeType type) =>
        type == SerializeType.EJsonFx ? UnpackFromJsonFx(bytes) : Try(() => MessagePackSerializer.Deserialize<T>(bytes, Options(type)));

    public static byte[]? PackFromJsonFx(T obj) => Try(() => JsonSerializer.SerializeToUtf8Bytes(obj, json));
    public static T? UnpackFromJsonFx(byte[] bytes) => Try(() => JsonSerializer.Deserialize<T>(bytes, json));

    static MessagePackSerializerOptions Options(SerializeType type) => type == SerializeType.EMsgPackObjectPacker
        ? PositionalResolver.Options.WithResolver(ContractlessStandardResolver.Instance) : PositionalResolver.Options;

    static TResult? Try<TResult>(Func<TResult?> convert)
    {
        try
        {
            return convert();
        }
        catch (Exception e)
        {
            Log.Error(Log.kCoreChannel, $"{typeof(T).Name}: {(e.InnerException ?? e).Message}");
            return default;
        }
    }
}
