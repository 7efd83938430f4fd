using System.Collections;
using kx.core;
using MessagePack;

namespace Zarvo.Server;

/// <summary>Packs and unpacks records in the game's MessagePack format. Unlike the game's own reader it throws on errors and logs nothing.</summary>
static class Wire
{
    public const int LongestList = 100;

    static readonly MessagePackSerializerOptions options =
        MessagePackSerializerOptions.Standard.WithResolver(PositionalResolver.Instance).WithOldSpec().WithSecurity(MessagePackSecurity.UntrustedData);

    public static byte[] Pack(object record) => MessagePackSerializer.Serialize(record.GetType(), record, options);

    public static T Unpack<T>(byte[] bytes) => (T)Unpack(typeof(T), bytes);

    public static object Unpack(Type type, byte[] bytes) =>
        MessagePackSerializer.Deserialize(type, bytes, options) ?? throw new MessagePackSerializationException("The message is nil.");

    /// <summary>Whether no list in a request is too long or contains null.</summary>
    public static bool HasSoundLists(object? value) => value switch
    {
        null or string or ValueType => true,
        IList list => list.Count <= LongestList && list.Cast<object?>().All(item => item != null && HasSoundLists(item)),
        _ => value.GetType().GetFields().All(field => field.FieldType.IsValueType || HasSoundLists(field.GetValue(value))),
    };
}
