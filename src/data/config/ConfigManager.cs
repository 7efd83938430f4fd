/*
 * Keeps the server's configuration as text by key and parses a number only when GetInt32 asks for
 * one. The Initialize phase creates the dictionary and fills it through Reload; before that, and
 * after Term, lookups return false without logging.
 */
using System.Globalization;
using database.table;

namespace com.config;

/// <summary>The values of <see cref="dna.ConfigKey"/> that the server has sent.</summary>
public class Manager : Component
{
    Dictionary<string, string>? database_;

    /// <summary>False when the value is missing or no number.</summary>
    public bool GetInt32(string key, out int value)
    {
        value = 0;
        if (!GetString(key, out var text)) return false;
        if (int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out value)) return true;
        kx.Log.Error(dna.LogChannel.kCOM, $"{key}: \"{text}\" is no number");
        return false;
    }

    public bool GetString(string key, [NotNullWhen(true)] out string? value)
    {
        value = null;
        if (database_ == null) return false;
        if (database_.TryGetValue(key, out value)) return true;
        kx.Log.Error(dna.LogChannel.kCOM, key + ": no such key found");
        return false;
    }

    /// <summary>Reads all values again, after new tables have come.</summary>
    public bool Reload()
    {
        if (database_ == null) return false;
        database_.Clear();
        foreach (var row in MConfigData.GetMConfigData().GetDNAInfoDict().Values)
        {
            // Rows without the client flag or without a key are passed over. TryAdd fails on a key
            // that is already there, and the load then stops with the earlier rows still in place.
            if (!row.clientUseFlg || row.configKeyType.Length == 0 || database_.TryAdd(row.configKeyType, row.value)) continue;
            kx.Log.Error(dna.LogChannel.kCOM, "duplicate key found");
            return false;
        }
        return true;
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, InitializeDatabasePhase);

    protected override void Term() => database_ = null;

    bool InitializeDatabasePhase(float time_step, out bool completed)
    {
        database_ = [];
        // A duplicate key makes both the result and completed false.
        return completed = Reload();
    }
}
