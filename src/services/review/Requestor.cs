namespace Qon.Library.Review;

/// <summary>Opens the game's page in the store. A desktop has no store application, so it opens in the browser.</summary>
public static class Requestor
{
    /// <summary>Whether the server names such a page, with an https address.</summary>
    public static bool HasStorePage =>
        database.table.MConfigData.GetMConfigData().GetDNAInfoDict().Values.Any(row => row.configKeyType == dna.ConfigKey.kStoreUrlForAndroid)
        && Address.StartsWith(apinetwork.Define.kServerScheme, StringComparison.Ordinal);

    static string Address => apinetwork.ActiveSession.Config.GetStoreUrlForAndroid();

    public static bool OpenStorePage() => HasStorePage && Zarvo.Engine.Platform.OpenAddress(Address);
}
