using System.Collections;
using System.Collections.Concurrent;
using kx.core;
using MessagePack;

namespace Zarvo.Server;

/// <summary>Packs and unpacks records in the game's MessagePack format. Unlike the game's own reader it throws on errors and logs nothing.</summary>
static class Wire
{
    public const int LongestList = 100;

    static readonly ConcurrentDictionary<Type, Packer> packers = [];

    public static byte[] Pack(object record) => PackerOf(record.GetType()).Pack(record);

    public static T Unpack<T>(byte[] bytes) => (T)Unpack(typeof(T), bytes);

    public static object Unpack(Type type, byte[] bytes) =>
        PackerOf(type).Unpack(bytes) ?? throw new MessagePackSerializationException("The message is nil.");

    /// <summary>Whether no list in a message is too long or contains null. Bytes are no list: the size of the message limits them.</summary>
    public static bool HasSoundLists(object? value) => value switch
    {
        null or string or byte[] or ValueType => true,
        IList list => list.Count <= LongestList && list.Cast<object?>().All(item => item != null && HasSoundLists(item)),
        _ => value.GetType().GetFields().All(field => field.FieldType.IsValueType || HasSoundLists(field.GetValue(value))),
    };

    static Packer PackerOf(Type type) =>
        packers.GetOrAdd(type, type => (Packer)Activator.CreateInstance(typeof(Packer<>).MakeGenericType(type))!);

    /// <summary>Packs records of one type. The library can do it for a type known only at run time too, but compiles code for each of them.</summary>
    abstract class Packer
    {
        public abstract byte[] Pack(object record);
        public abstract object? Unpack(byte[] bytes);
    }

    sealed class Packer<T> : Packer
    {
        public override byte[] Pack(object record) => MessagePackSerializer.Serialize((T)record, PositionalResolver.Options);
        public override object? Unpack(byte[] bytes) => MessagePackSerializer.Deserialize<T>(bytes, PositionalResolver.Options);
    }
}
