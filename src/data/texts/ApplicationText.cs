using System.Globalization;
using System.Text.RegularExpressions;
using kx.gameplay.language;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;

namespace com.applicationtext;

/// <summary>Fills the text of its node by category and number, and keeps both for a later refresh.</summary>
public partial class ApplicationText : Behaviour
{
    /// <summary>Names of the category and of the text, or its number, for templates that have their texts from the start.</summary>
    public string text_type_for_serialization_ = "", text_id_for_serialization_ = "";

    Text? _text;
    TextMessage? _textMessage;

    public TextMessage? TextMessageInfo => _textMessage;

    Text? Text
    {
        get
        {
            if (_text == null && !TryGet(out _text)) kx.Log.Error(dna.LogChannel.kCOM, "Text component not found");
            return _text;
        }
    }

    public bool SetTextId(TypeDefine textType, int textId, params object[] replaceStrings)
    {
        SetText(new TextMessage(textType, textId, replaceStrings));
        return true;
    }

    public void SetTextId(Enum name, params object[] replaceStrings) => SetText(new TextMessage(name, replaceStrings));

    public void SetText(TextMessage? textMessage)
    {
        _textMessage = textMessage;
        SetTextDirect(textMessage?.ToString() ?? "");
    }

    public bool SetEmpty()
    {
        SetText(null);
        return true;
    }

    /// <summary>Shows a text that a refresh will not bring back.</summary>
    public void SetTextDirect(string str)
    {
        if (Text is { } text) text.Content = str;
    }

    public bool LoadFromSerialization()
    {
        var name = text_type_for_serialization_.Length == 0 ? nameof(TypeDefine.e_None) : text_type_for_serialization_;
        if (!Enum.IsDefined(typeof(TypeDefine), name) || name == nameof(TypeDefine.e_Max)) return false;
        var type = Enum.Parse<TypeDefine>(name);
        if (text_id_for_serialization_.Length == 0) return true;
        if (type is TypeDefine.e_Maintenance or TypeDefine.e_Language or TypeDefine.e_AppVersion) return false;
        if (int.TryParse(text_id_for_serialization_, CultureInfo.InvariantCulture, out var number)) return SetTextId(type, number);
        return typeof(MessageDefine).GetNestedType("Type" + name["e_".Length..]) is { } ids
            && Enum.TryParse(ids, text_id_for_serialization_, out var id)
            && SetTextId(type, (int)id);
    }

    protected override void OnCreated()
    {
        if (_textMessage != null || text_type_for_serialization_ is "" or nameof(TypeDefine.e_None) || LoadFromSerialization()) return;
        kx.Log.Error(dna.LogChannel.kLanguageString, $"{Node.Path} names no text: {text_type_for_serialization_} {text_id_for_serialization_}");
    }

    /// <summary>A text by category and number, with values for its "{0}", "{1}" ...</summary>
    public partial class TextMessage
    {
        static readonly HashSet<(TypeDefine, int)> faulty = [];

        object[]? _replaceStrings;

        /// <summary>A width or precision of three digits or more, which could claim any amount of memory.</summary>
        [GeneratedRegex(@"\{\d+\s*(,\s*-?\d{3}|(,[^:}]*)?:[A-Za-z]\d{3})")]
        private static partial Regex HugeNumberInPlace();

        public TextMessage(TypeDefine textType, int textId, params object[] replaceStrings) => SetMessage(textType, textId, replaceStrings);

        /// <summary>A text by its name, such as <see cref="TypeHome.e_Home_Main_Btn"/>.</summary>
        public TextMessage(Enum name, params object[] replaceStrings) : this(CategoryOf(name.GetType()), (int)(object)name, replaceStrings) { }

        public static implicit operator TextMessage(Enum name) => new(name);

        public TypeDefine TextType { get; private set; }
        public int TextId { get; private set; }

        /// <summary>Chooses another text. Without new values the earlier ones are kept.</summary>
        public void SetMessage(TypeDefine textType, int textId, params object[] replaceStrings)
        {
            TextType = textType;
            TextId = textId;
            if (replaceStrings.Length > 0) _replaceStrings = replaceStrings;
        }

        public void Reset()
        {
            TextType = TypeDefine.e_None;
            TextId = AppText.kUnknownTextId;
            _replaceStrings = null;
        }

        public override string ToString()
        {
            if (TextType == TypeDefine.e_None || TextId == AppText.kUnknownTextId) return "";
            var text = AppText.GetText(TextType, TextId);
            if (_replaceStrings == null) return text;
            try
            {
                if (HugeNumberInPlace().IsMatch(text)) throw new FormatException();
                return string.Format(CultureInfo.InvariantCulture, text, _replaceStrings);
            }
            catch (FormatException)
            {
                // The server sends texts, so one may ask for values that nobody gives.
                if (faulty.Add((TextType, TextId))) kx.Log.Error(dna.LogChannel.kLanguageString, $"{TextType}-{TextId} has bad places for values");
                return text;
            }
        }
    }
}
