using kx.gameplay.apinetwork;

namespace kx.gameplay.database;

/// <summary>A row of a table. Files and the server store the fields as an array, so append new ones and never move any.</summary>
public abstract class CommonInfo
{
    internal CommonInfo Clone() => (CommonInfo)MemberwiseClone();
}

public static class CommonInfoExtensions
{
    /// <summary>A row with the same values, which may be changed without changing its table.</summary>
    public static T Copy<T>(this T row) where T : CommonInfo => (T)row.Clone();
}

/// <summary>A table as the server sends it.</summary>
public abstract class CommonInfoForNetwork : ResponseBase
{
    public string tableName = "";
}

public sealed class CommonInfoForNetwork<TData> : CommonInfoForNetwork where TData : CommonInfo
{
    public List<TData>? tableDataList;
}
