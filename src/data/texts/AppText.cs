using kx.engineextensions;
using static kx.gameplay.language.MessageDefine;

namespace kx.gameplay.language;

/// <summary>Every text that the player sees, by category and number, in the current language.</summary>
public static class AppText
{
    public const int kUnknownTextId = -1;

    static readonly Dictionary<(int language, TypeDefine type), Dictionary<int, string>?> typeDict_ = [];
    static int languageId_ = (int)LanguageDefine.e_eng;

    /// <summary>The latest version of the texts on the server.</summary>
    public static int NewVersion { get; set; }

    public static int GetLanguage() => languageId_;

    public static void SetLanguage(int languageId)
    {
        if (languageId == languageId_) return;
        languageId_ = languageId;
        typeDict_.Clear();
    }

    public static string GetFileName(int languageId, TypeDefine type) => $"languagedata/language_{languageId}_{(int)type}";

    /// <summary>The texts of one category. Null when there is no such file, which is remembered until the language changes.</summary>
    public static Dictionary<int, string>? GetMessageDict(int languageId, TypeDefine type)
    {
        if (!typeDict_.TryGetValue((languageId, type), out var texts))
            typeDict_[(languageId, type)] = texts = file.MsgPack.LoadFileAndDeserialize<Dictionary<int, string>>(
                GetFileName(languageId, type), core.Path.PathType.eTemporaryCache, false);
        return texts;
    }

    public static void SetMessageDict(int languageId, TypeDefine type, Dictionary<int, string> messageDict)
    {
        typeDict_[(languageId, type)] = messageDict;
        file.MsgPack.SaveLater(messageDict, GetFileName(languageId, type), core.Path.PathType.eTemporaryCache, false);
    }

    /// <summary>One text by its name. Lists ask for texts while they scroll, so this makes no garbage.</summary>
    public static string GetText<T>(T name) where T : unmanaged, Enum => GetText(Names<T>.Category, name.SafeEnumToInt());

    /// <summary>One text in the current language; empty when it does not exist.</summary>
    public static string GetText(TypeDefine type, int messageId)
    {
        if (type == TypeDefine.e_None)
        {
            if (messageId is not (0 or kUnknownTextId))
                Log.Error(dna.LogChannel.kLanguageString, "type: e_Noneの場合、messageId: 0 以外の指定は無効です");
            return "";
        }
        if (GetMessageDict(languageId_, type) is { } texts && texts.TryGetValue(messageId, out var text)) return text;
        Log.Error(dna.LogChannel.kLanguageString, $"GetText Error: {(int)type}-{messageId}");
        return "";
    }

    static class Names<T>
    {
        public static readonly TypeDefine Category = CategoryOf(typeof(T));
    }
}

/// <summary>Texts by their names. A number without a name gives no text.</summary>
public static class AppTextUtility
{
    public static string GetTextCommon(TypeCommon id) => AppText.GetText(TypeDefine.e_Common, id.SafeEnumToInt());
    public static string GetTextTitle(TypeTitle id) => AppText.GetText(TypeDefine.e_Title, id.SafeEnumToInt());
    public static string GetTextHome(TypeHome id) => AppText.GetText(TypeDefine.e_Home, id.SafeEnumToInt());
    public static string GetTextOption(TypeOption id) => AppText.GetText(TypeDefine.e_Option, id.SafeEnumToInt());
    public static string GetText(TypeSingle id) => AppText.GetText(TypeDefine.e_Single, id.SafeEnumToInt());
    public static string GetText(TypeTour id) => AppText.GetText(TypeDefine.e_Tour, id.SafeEnumToInt());
}
