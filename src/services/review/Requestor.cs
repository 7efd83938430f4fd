namespace Qon.Library.Review;

/// <summary>Opens the game's page in the store.</summary>
public static class Requestor
{
    /// <summary>A desktop has no store application, so the page opens in the browser. False for an address that is not https.</summary>
    public static bool OpenStorePage() =>
        apinetwork.ActiveSession.Config.GetStoreUrlForAndroid() is var url
            && url.StartsWith(apinetwork.Define.kServerScheme, StringComparison.Ordinal) &&
        Zarvo.Engine.Platform.OpenAddress(url);
}
