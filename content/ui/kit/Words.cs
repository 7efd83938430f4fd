using com.applicationtext;
using static kx.gameplay.language.MessageDefine;

namespace Zarvo.Content;

/// <summary>
/// The first text of a label. It is either a text of the tables, by name (<c>TypeCommon.e_YesBtn</c>) or, if it has none, by category and
/// number (<c>(e_Option, 1201)</c>), which follows the language. Or it is a literal, for signs, and "" for what code fills in.
/// </summary>
public readonly record struct Words(string? Literal, string Category = "", string Id = "")
{
    public static implicit operator Words(string literal) => new(literal);
    public static implicit operator Words((TypeDefine Category, int Number) text) => new(null, $"{text.Category}", $"{text.Number}");
    public static implicit operator Words(Enum name) => new(null, "e_" + name.GetType().Name["Type".Length..], $"{name}");

    internal ApplicationText Binding() => new() { text_type_for_serialization_ = Category ?? "", text_id_for_serialization_ = Id ?? "" };
}
