/*
 * Holds the keys under which kernel.COM adds, finds and deletes the long-lived services.
 */
namespace rna;

public static class GlobalCOM
{
    /// <summary>The services and frame parts that outlive a change of screen.</summary>
    public enum Type
    {
        PopupBase = 0, PopupSmall, OutGameBG, OutGameHeader, OutGameMenu, OutGameLegacyFooter, OutGameFooter, OutGameTitle,
        OutGameBattleBanner = 8, OutGameBattleStage, OutGameBattleUserJoin, InGameDatabase, InGameSetup, CharaIcon, CacheResource,
        ConfigManager = 15, ErrorHandler, PopupNotiController, PopupRouletteRecommendController, PushNotificationManager,
        /// <summary>
        /// VersionUpdateHandler is 21 and BaseUrl 22, but TrackingAccessor is 24: no service has
        /// 23, and Max is 30 for 29 keys.
        /// </summary>
        LocalPushManager = 20, VersionUpdateHandler, BaseUrl, TrackingAccessor = 24, PopupManager, ThumbnailFactory, TapEffect,
        SoundPlayer = 28, RenderMaterial, Max,
    }
}
