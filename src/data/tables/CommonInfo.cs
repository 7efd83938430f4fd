using kx.gameplay.apinetwork;

namespace kx.gameplay.database;

/// <summary>A row. Files and the server keep the fields as an array, so append new ones and never move any.</summary>
public abstract class CommonInfo;

/// <summary>A table as the server sends it.</summary>
public abstract class CommonInfoForNetwork : ResponseBase
{
    public string tableName = "";
}

public sealed class CommonInfoForNetwork<TData> : CommonInfoForNetwork where TData : CommonInfo
{
    public List<TData>? tableDataList;
}
