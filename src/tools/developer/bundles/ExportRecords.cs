/// <summary>A group of bundles as a row of the server's resource table.</summary>
public class MResourceBaseForCSV : kx.gameplay.database.CommonInfo
{
    public string resource_group_path = "";
    public int version;
    public string update_datetime = "", insert_datetime = "";
}

/// <summary>An entry of an export list.</summary>
public class ExportAssetInfo
{
    public string hash = "";
    public DateTime updateTime;
    public List<string> assets = [], dependencies = [];
}
