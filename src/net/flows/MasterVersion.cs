using apinetwork.logic;
using kx.gameplay.language;

namespace com.data.update;

/// <summary>The whole update after the server has called the client's data old: master tables first, then texts.</summary>
public static class MasterVersion
{
    public static void UpdateVersion(int version, Action<bool> onDone) => ServerMasterSyncCheck(version, success =>
    {
        if (success) UpdateLanguage(onDone);
        else onDone(false);
    });

    public static void ServerMasterSyncCheck(int version, Action<bool> onDone) => new MasterUpdate().CheckAndVersionUpMaster(version, onDone.Invoke);

    public static void UpdateLanguage(Action<bool> onDone) =>
        new LanguageUpdate().VersionCheck(AppText.GetLanguage(), AppText.NewVersion, onDone.Invoke);
}
