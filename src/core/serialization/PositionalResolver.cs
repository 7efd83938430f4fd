using System.Reflection;
using MessagePack;
using MessagePack.Formatters;
using MessagePack.Resolvers;

namespace kx.core;

/// <summary>
/// Stores plain classes as arrays: the public fields in the order in which they are declared, those of the base class first. So the order
/// of the fields is the format of files and messages. Append new ones, never move any.
/// </summary>
public sealed class PositionalResolver : IFormatterResolver
{
    static readonly PositionalResolver own = new();

    /// <summary>The built-in formatters for numbers, texts, lists and maps, and this resolver for everything else.</summary>
    public static readonly IFormatterResolver Instance =
        CompositeResolver.Create(BuiltinResolver.Instance, DynamicGenericResolver.Instance, own);

    /// <summary>
    /// The form of saved files and of messages: the old MessagePack, which has no short strings and no binary type. The library's standard
    /// options would do for a start, but they compile code as soon as they are named.
    /// </summary>
    public static readonly MessagePackSerializerOptions Options =
        new MessagePackSerializerOptions(Instance).WithOldSpec().WithSecurity(MessagePackSecurity.UntrustedData);

    public IMessagePackFormatter<T>? GetFormatter<T>() => Formatter<T>.Instance as IMessagePackFormatter<T>;

    sealed class Formatter<T> : IMessagePackFormatter<T?>
    {
        public static readonly Formatter<T>? Instance =
            typeof(T) is { IsAbstract: false, IsPrimitive: false } type && type != typeof(object) ? new() : null;

        readonly Member[] members = [.. Fields(typeof(T)).Select(Member.Of)];

        public void Serialize(ref MessagePackWriter writer, T? value, MessagePackSerializerOptions options)
        {
            if (value is null)
            {
                writer.WriteNil();
                return;
            }
            writer.WriteArrayHeader(members.Length);
            foreach (var member in members) member.Write(ref writer, value, options);
        }

        /// <summary>Fields that are absent or nil keep their defaults. Values beyond the last field are skipped.</summary>
        public T? Deserialize(ref MessagePackReader reader, MessagePackSerializerOptions options)
        {
            if (reader.TryReadNil()) return default;
            options.Security.DepthStep(ref reader);
            object value = Activator.CreateInstance<T>()!;
            var count = reader.ReadArrayHeader();
            for (var i = 0; i < count; i++)
                if (i < members.Length) members[i].Read(ref reader, value, options);
                else reader.Skip();
            reader.Depth--;
            return (T)value;
        }

        static IEnumerable<FieldInfo> Fields(Type? type) => type is null ? [] : Fields(type.BaseType).Concat(
            type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly).OrderBy(field => field.MetadataToken));
    }

    abstract class Member
    {
        public static Member Of(FieldInfo field) => (Member)Activator.CreateInstance(typeof(Member<>).MakeGenericType(field.FieldType), field)!;
        public abstract void Write(ref MessagePackWriter writer, object row, MessagePackSerializerOptions options);
        public abstract void Read(ref MessagePackReader reader, object row, MessagePackSerializerOptions options);
    }

    sealed class Member<T>(FieldInfo field) : Member
    {
        public override void Write(ref MessagePackWriter writer, object row, MessagePackSerializerOptions options) =>
            options.Resolver.GetFormatterWithVerify<T>().Serialize(ref writer, (T)field.GetValue(row)!, options);

        public override void Read(ref MessagePackReader reader, object row, MessagePackSerializerOptions options)
        {
            if (!reader.TryReadNil()) field.SetValue(row, options.Resolver.GetFormatterWithVerify<T>().Deserialize(ref reader, options));
        }
    }
}
