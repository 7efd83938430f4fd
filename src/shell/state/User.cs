namespace state;

/// <summary>What the session knows of its player.</summary>
public class User
{
    readonly rna.localdata.UserCharaData chara_ = new();

    public dna.localdata.UserCharaData GetUserCharaData() => chara_.LoadData();
    public void SetUserCharaData(dna.localdata.UserCharaData info) => chara_.SaveData(info);
}
