using System.Globalization;

namespace scene.transition;

// Tutorials name a screen in a short text such as "sceneId=15;singleStageId=7". The parser makes a map of it, the builder a parameter.

/// <summary>Splits a text into keys and values.</summary>
public class StringParameterParser
{
    public const char kDefaultDelimiterForParameter = ';', kDefaultDelimiterForKeyValue = '=';

    char _delimiterForParameter = kDefaultDelimiterForParameter, _delimiterForKeyValue = kDefaultDelimiterForKeyValue;

    public bool SetDelimiter(char parameter, char keyValue)
    {
        _delimiterForParameter = parameter;
        _delimiterForKeyValue = keyValue;
        return true;
    }

    /// <summary>False for an empty text. Pieces that are no pair are skipped; of equal keys the first counts.</summary>
    public bool Parse(string? stringParameter, [NotNullWhen(true)] out Dictionary<string, string>? map)
    {
        map = string.IsNullOrEmpty(stringParameter) ? null : [];
        if (map == null) return false;
        foreach (var piece in stringParameter!.Split(_delimiterForParameter))
            if (piece.Split(_delimiterForKeyValue) is [var key, var value]) map.TryAdd(key, value);
        return true;
    }
}

/// <summary>A destination with the values that its screen needs.</summary>
public abstract class Parameter
{
    public IDs SceneId { get; private set; }
    public bool IsValid { get; private set; }

    public bool Parse(IDs sceneId, IReadOnlyDictionary<string, string>? map)
    {
        if (map == null) return false;
        SceneId = sceneId;
        IsValid = ParseMap(map);
        return IsValid;
    }

    protected abstract bool ParseMap(IReadOnlyDictionary<string, string> map);

    internal static bool TryGetNumber(IReadOnlyDictionary<string, string> map, string key, out int number) =>
        int.TryParse(map.GetValueOrDefault(key), CultureInfo.InvariantCulture, out number);
}

/// <summary>Stage select with one stage selected.</summary>
public class ParameterForSingleStageSelect : Parameter
{
    public const string kKeyForSingleStageId = "singleStageId";

    int _singleStageId;

    public int SingleStageId => _singleStageId;

    protected override bool ParseMap(IReadOnlyDictionary<string, string> map) => TryGetNumber(map, kKeyForSingleStageId, out _singleStageId);
}

/// <summary>Makes the parameter that belongs to the scene named in a map.</summary>
public class ParameterBuilder
{
    public const string kKeyForSceneId = "sceneId";

    public bool Build(IReadOnlyDictionary<string, string>? mapParameter, [NotNullWhen(true)] out Parameter? parameter)
    {
        if (mapParameter != null && Parameter.TryGetNumber(mapParameter, kKeyForSceneId, out var id)
            && CreateParameter((IDs)id, out parameter) && parameter.Parse((IDs)id, mapParameter)) return true;
        parameter = null;
        return false;
    }

    /// <summary>False for a scene that takes no parameter.</summary>
    public bool CreateParameter(IDs sceneId, [NotNullWhen(true)] out Parameter? parameter) =>
        (parameter = sceneId == IDs.kSingleStageSelect ? new ParameterForSingleStageSelect() : null) != null;
}
