/*
 * Turns the text of an event's value into typed parts, in layers. SplitEventValue and
 * SplitValueToKeyAndData cut it up, EventValueToData gathers the pairs in a map, and ParseTexts,
 * ParseTarget and ParseSamplingPoint read their keys from that map. ParseTalk, ParseCutin,
 * ParseLockObject and ParseFinger wrap these for their kinds of event, and CreateStep calls the
 * parsers while the script loads. When a parser answers false, its out parameters may be half
 * filled and must not be used.
 */
using System.Globalization;
using Zarvo.Engine;
using static com.tutorial.TutorialLog;
using static kx.gameplay.language.MessageDefine;

namespace com.tutorial;

// The value of an event is a list of pairs in which nothing is trimmed: "type0:e_Tutorial,id0:12,locale:Bottom".
// An unknown key is logged and passed over.
public partial class Player
{
    public static bool SplitEventValue(string? value, out string[] pairs) => (pairs = string.IsNullOrEmpty(value) ? [] : value.Split(',')) is not [];

    public static bool SplitValueToKeyAndData(string pair, out string key, out string data)
    {
        // Exactly one colon is allowed, so data cannot hold one: "a:b:c" fails.
        var parts = pair.Split(':');
        (key, data) = parts.Length == 2 ? (parts[0], parts[1]) : ("", "");
        // An empty pair, as after a trailing comma, fails without a log.
        return parts.Length == 2 || pair != "" && Fail("invalid split data");
    }

    public static bool EventValueToData(string? value, out OrderedDictionary<string, string> map)
    {
        map = [];
        if (!SplitEventValue(value, out var pairs)) return false;
        foreach (var pair in pairs)
        {
            // One bad pair or repeated key spoils the whole value. The map is then emptied, so a
            // caller that ignores the answer finds no keys.
            if (SplitValueToKeyAndData(pair, out var key, out var data) && (map.TryAdd(key, data) || Fail("do already key"))) continue;
            map.Clear();
            return false;
        }
        return true;
    }

    /// <summary>
    /// The "type" keys alone set the number of texts; an id adds none.
    /// </summary>
    public static bool DataToTextCount(OrderedDictionary<string, string> map, out int count) =>
        (count = map.Keys.Count(key => key.Contains("type"))) > 0;

    public static void CreateText(int count, out TypeDefine[] text_types, out int[] text_ids)
    {
        text_types = new TypeDefine[count];
        // A text whose id is not given keeps kUnknownTextId instead of 0.
        text_ids = [.. Enumerable.Repeat(kx.gameplay.language.AppText.kUnknownTextId, count)];
    }

    /// <summary>An empty name is e_None.</summary>
    public static bool TypeStringToTypeDefine(string name, out TypeDefine type)
    {
        // Compares the exact name, so digits or another case do not match.
        type = Array.Find(Enum.GetValues<TypeDefine>(), each => each.ToString() == name);
        if (type is not (>= TypeDefine.e_Common and <= TypeDefine.e_Roulette or TypeDefine.e_Error or TypeDefine.e_AppVersion))
            type = TypeDefine.e_None;
        // Only the empty name may give e_None: "type0:" passes, while "type0:e_None" fails.
        return type != TypeDefine.e_None || name == "" || Fail("not support type: " + name);
    }

    public static bool LocaleStringToLocaleDefine(string name, out TalkLocales locale)
    {
        locale = name switch { "Top" => TalkLocales.Top, "Bottom" => TalkLocales.Bottom, _ => TalkLocales.Center };
        // An unknown name gives Center too, but fails; an empty one is accepted.
        return name is "" or "Top" or "Center" or "Default" or "Bottom" || Fail("not support locale: " + name);
    }

    public static bool ParseTalk(string? value, out TypeDefine[] text_types, out int[] text_ids, out TalkLocales locale)
    {
        // The answer can be ignored: after a failure the map is empty, and ParseTexts fails for
        // want of a type.
        EventValueToData(value, out var map);
        return ParseTexts(map, out text_types, out text_ids, out locale);
    }

    /// <param name="images">Null when the value has no "cutin" key.</param>
    public bool ParseCutin(string? value, out Node[]? images, out TypeDefine[] text_types, out int[] text_ids)
    {
        EventValueToData(value, out var map);
        // The default pair has a null Value, so path is null without a "cutin" key. With several
        // such keys the last wins.
        var path = map.LastOrDefault(NamesPages).Value;
        // The page keys are taken out because ParseTexts would log them as unknown.
        var texts = map.Where(pair => !NamesPages(pair));
        images = null;
        return ParseTexts(new(texts), out text_types, out text_ids, out _) && (path == null || CreateImages(path, out images));

        static bool NamesPages(KeyValuePair<string, string> pair) => pair.Key.Contains("cutin");
    }

    /// <summary>The children of a node of the script that carry an image.</summary>
    public bool CreateImages(string path, [NotNullWhen(true)] out Node[]? images)
    {
        images = null;
        if (path == "" || script_object_ == null) return false;
        if (script_object_.Find(path) is not { } node) return Fail("not found node: " + path);
        Node[] pages = [.. node.Children.Where(child => child.TryGet<Image>(out _))];
        if (pages is []) Fail("not found images");
        else images = pages;
        return images != null;
    }

    /// <summary>
    /// A "degree" key counts as unknown here: it is logged and passed over.
    /// </summary>
    public static bool ParseLockObject(string? value, out string canvasname, out string objectname) =>
        ParseTarget(value, has_degree: false, out canvasname, out objectname, out _);

    public static bool ParseFinger(string? value, out string canvasname, out string objectname, out float degree) =>
        ParseTarget(value, has_degree: true, out canvasname, out objectname, out degree);

    public static bool ParseSamplingPoint(string? value, out string[] names, out string[] ids)
    {
        names = [];
        ids = [];
        if (!EventValueToData(value, out var map)) return false;
        foreach (var (key, data) in map)
        {
            if (key.Contains("id")) ids = [.. ids, data];
            else if (key.Contains("name")) names = [.. names, data];
            else Fail("not support key: " + key);
        }
        // Each list must hold exactly one entry that is not empty: "name:intro,id:3" gives
        // ["intro"] and ["3"], while a second name fails.
        return names is not [not ""] ? Fail("invalid sampling point names") : ids is [not ""] || Fail("invalid sampling point ids");
    }

    static bool ParseTexts(OrderedDictionary<string, string> map, out TypeDefine[] text_types, out int[] text_ids, out TalkLocales locale)
    {
        // Counted before the loop, so the arrays have their size whatever the order of the keys.
        // "type0:e_Tutorial,id0:12" gives a count of 1, and page 0 then gets e_Tutorial and 12.
        var has_texts = DataToTextCount(map, out var count);
        CreateText(count, out text_types, out text_ids);
        locale = TalkLocales.Center;
        if (!has_texts) return false;
        foreach (var (key, data) in map)
        {
            var is_read = true;
            if (key.Contains("id")) is_read = IndexOf(key, "id", out var page) && Number(data, out text_ids[page]);
            else if (key.Contains("type")) is_read = IndexOf(key, "type", out var page) && TypeStringToTypeDefine(data, out text_types[page]);
            else if (key.Contains("locale")) is_read = LocaleStringToLocaleDefine(data, out locale);
            else Fail("not support key: " + key);
            if (!is_read) return false;
        }
        return true;

        // Drops as many letters as the word has, so the word must stand first: "id0" leaves "0",
        // but "xid0" leaves "d0" and fails. The cast turns a negative page into a huge number, so
        // one comparison checks both ends.
        bool IndexOf(string key, string word, out int page) =>
            Number(key[word.Length..], out page) && ((uint)page < count || Fail("invalid index: " + key));
        static bool Number(string text, out int number) =>
            int.TryParse(text, CultureInfo.InvariantCulture, out number) || Fail("invalid number: " + text);
    }

    static bool ParseTarget(string? value, bool has_degree, out string canvasname, out string objectname, out float degree)
    {
        canvasname = "";
        objectname = "";
        degree = 0;
        if (!EventValueToData(value, out var map)) return false;
        foreach (var (key, data) in map)
        {
            // These keys must match whole, space included, unlike the "type" and "id" keys.
            // "canvas name:Main,object name:Button" gives Main and Button.
            if (key == "canvas name") canvasname = data;
            else if (key == "object name") objectname = data;
            else if (key != "degree" || !has_degree) Fail("not support key: " + key);
            else if (!float.TryParse(data, CultureInfo.InvariantCulture, out degree) || !float.IsFinite(degree))
                return Fail("invalid number: " + data);
        }
        // Both names are required; degree is not, and stays 0 when it is left out.
        return canvasname == "" ? Fail("invalid canvas name") : objectname != "" || Fail("invalid object name");
    }
}
