using apinetwork.enums;
using database.table;
using dna.database;

namespace com.baseurl;

/// <summary>The addresses of the server's storage, by type.</summary>
public sealed class Manager : Component
{
    Dictionary<BaseUrlType, string>? _database;

    /// <summary>The address in a row. It ends with a slash, and is empty for a row without protocol or domain.</summary>
    public static string CreateUrl(MBaseUrl? row) => row is { protocol.Length: > 0, domain.Length: > 0 }
        ? $"{row.protocol}://{string.Concat(new[] { row.domain, row.bucket, row.directory }.Where(part => part != "").Select(part => part + "/"))}"
        : "";

    public bool TryGetBaseUrl(BaseUrlType key, [NotNullWhen(true)] out string? url)
    {
        url = null;
        if (_database == null) return false;
        if (_database.TryGetValue(key, out url)) return true;
        kx.Log.Error(dna.LogChannel.kCOM, key + ": no such key found");
        return false;
    }

    /// <summary>Reads the table again. False before the component has started.</summary>
    public bool Reload()
    {
        if (_database == null) return false;
        _database.Clear();
        foreach (var row in MBaseUrlData.GetMBaseUrlData().GetDNAInfoDict().Values) _database[(BaseUrlType)row.baseUrlType] = CreateUrl(row);
        if (_database.TryGetValue(BaseUrlType.eGcsResource, out var resources)) kx.core.Path.ResourcePath = resources;
        return true;
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, (_, out completed) =>
    {
        _database = [];
        return completed = Reload();
    });

    protected override void Finish() => _database = null;
}
