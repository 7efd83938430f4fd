using rna.localdata;
using static kx.core.Path.PathType;

namespace rna;

/// <summary>How this device logs in. A login counts only for a player whom <see cref="UserIdInfo"/> knows.</summary>
public sealed class UserAuth() : BaseData<dna.UserAuth>("uha", isSecret: true)
{
    readonly UserIdInfo known = new();

    /// <summary>The old player stays known, so whichever login a crash or a damaged file leaves behind still counts.</summary>
    public override void SaveData(dna.UserAuth info)
    {
        var old = new UserAuth().LoadData();
        known.SaveData(new() { userId = info.userId, userUuId = info.userUuId, oldUserId = old.userId, oldUserUuId = old.userUuId });
        base.SaveData(info);
    }

    public bool IsKnown()
    {
        var login = LoadData();
        var ids = known.LoadData();
        if (login.userUuId.Length == 0) return false;
        if ((login.userId, login.userUuId) == (ids.userId, ids.userUuId) || (login.userId, login.userUuId) == (ids.oldUserId, ids.oldUserUuId))
            return true;
        kx.Log.Error(dna.LogChannel.kState, "Invalid User Id Info");
        return false;
    }
}

/// <summary>Written with every login.</summary>
public sealed class UserIdInfo() : BaseData<dna.UserIdInfo>("ouii", isSecret: true);
public sealed class UserState() : BaseData<dna.UserState>("usd");
public sealed class UserStateInfo() : BaseData<dna.UserStateInfo>("usdi");
/// <summary>The record is read from the file each time, because the tables change it, too.</summary>
public sealed class ServerVersion() : BaseData<dna.ServerVersion>("svn", eTemporaryCache, isKept: false)
{
    public void SetMasterVersion(int version)
    {
        var data = LoadData();
        data.masterVersion = version;
        SaveData(data);
    }
}

public sealed class LanguageVersion()
    : BaseData<dna.LanguageVersion, LanguageVersion.LanguageVersionForJson>("lvn", Convert, Convert, eTemporaryCache)
{
    public class LanguageVersionForJson
    {
        public Dictionary<string, int> languageVersionDict = [];
        public int currentLanguageId;
    }

    public static LanguageVersionForJson? Convert(dna.LanguageVersion? data) => data == null ? null : new()
    {
        languageVersionDict = TextIds.Write(data.languageVersionDict), currentLanguageId = data.currentLanguageId,
    };

    public static dna.LanguageVersion? Convert(LanguageVersionForJson? form) =>
        TextIds.Read(form?.languageVersionDict, "can not convert string to int") is { } versions
            ? new() { languageVersionDict = versions, currentLanguageId = form!.currentLanguageId } : null;
}

/// <summary>Plays that the server has not heard of yet.</summary>
public sealed class SoloPlayData() : BaseData<dna.SoloPlayData>("sapd");
