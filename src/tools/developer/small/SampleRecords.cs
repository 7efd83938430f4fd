using kx.gameplay.database;

namespace DNA;

/// <summary>A sample of a row, with a member of each kind.</summary>
public class DBSampleInfo : CommonInfo
{
    public bool sampleFlg;
    public int sampleInt;
    public double sampleFloat;
    public string sampleString = "";
    public List<string>? sampleList;
    public Dictionary<string, string>? sampleDict;
    public DBSampleSubInfo? sampleSubInfo;
}

/// <summary>A sample of a record within a row.</summary>
public class DBSampleSubInfo : CommonInfo
{
    public double sub1, sub2;
    public string sub3 = "";
    public uint sub4, sub6;
}

/// <summary>A sample of a table as a server sends it.</summary>
public class DBSampleInfoFN : CommonInfoForNetwork
{
    public List<DBSampleInfo>? masterData;
}

/// <summary>A sample of a key with two members.</summary>
public sealed record DBSampleInfoKey(int sampleInt, bool sampleFlg)
{
    public override int GetHashCode() => sampleInt ^ (sampleFlg ? 1 : 0);
}
