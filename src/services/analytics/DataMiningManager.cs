/*
 * Marks enter through Mark, where one switch on the mark type and its argument list picks the
 * calls to make. The component owns three children, created in AddChildPhase: the advertising
 * identifier, the collector client and the device locale. Tracking and push are instead looked up
 * among the global components at each use, so either may be absent. Posts to the collector go
 * through SendToAnalysisServer, which adds conditions of its own.
 */
using apinetwork.datamining;
using com.adtracking;
using com.device;
using com.notification;
using Services = rna.GlobalCOM.Type;

namespace com.datamining;

/// <summary>Hands each analytics mark to the services that count it: collector, ad tracking, push tags and Facebook.</summary>
public sealed class Manager : Component
{
    readonly Qon.Library.Platform.Service.Facebook _facebookService = new();
    EngineAdvertisingIdentifier? _identifier;
    Client? _analysisClient;
    DeviceLocale? _deviceLocale;

    public enum COMType { AdvertisingIdentifier, AnalysisClient, DeviceLocale, Max }

    /// <summary>
    /// Each read is a fresh lookup that logs an error on failure, so without the service the two
    /// tracking calls under Registration log two errors.
    /// </summary>
    static TrackingAccessor? Tracking => Find<TrackingAccessor>(Services.TrackingAccessor, "tracking");
    static PushNotificationManager? Push => Find<PushNotificationManager>(Services.PushNotificationManager, "push");

    /// <summary>False before the component has started, and for a mark with the wrong number of arguments. A missing service is skipped.</summary>
    public bool Mark(MarkType markType, int[] arguments, string[]? names = null, string[]? ids = null)
    {
        if (!IsInitialized() || _analysisClient == null) return false;
        // The list patterns check the argument count: Registration with [7] matches, but with []
        // it falls to the default and returns false. CompletedPlayTutorialInDetail ignores its
        // arguments.
        switch (markType, arguments)
        {
            case (MarkType.Registration, [var userId]):
                // The post takes the user id from the user state, not from the argument, so that
                // state must be set before this mark.
                SendToAnalysisServer();
                Tracking?.TrackInstall();
                Tracking?.TrackRegisterComplete();
                Push?.SetUserId(userId);
                Push?.TrackUserRegistration();
                break;
            case (MarkType.SuspendApplication or MarkType.ResumeApplication, []):
                SendToAnalysisServer();
                Tracking?.TrackSession();
                if (markType == MarkType.ResumeApplication) _facebookService.ActivateApp();
                break;
            case (MarkType.CompletedPlayTutorial, [var tutorialId]):
                // Other tutorials are not tracked, yet the mark still returns true.
                if (tutorialId == kernel.Global.statesystem?.config.GetTutorialBreakthroughID()) Tracking?.TrackTutorialComplete();
                break;
            case (MarkType.CompletedPlayTutorialInDetail, _): Tracking?.TrackTutorialCompleteParameter(null, names, ids); break;
            case (MarkType.TermOfServiceAgree, []): Tracking?.TrackTermOfServiceAgree(); break;
            case (MarkType.PrivacyPolicyAgree, []): Tracking?.TrackPrivacyPolicyAgree(); break;
            case (MarkType.AccountLinkage, []): Tracking?.TrackAccountLinkage(); break;
            case (MarkType.ChangeLanguage, [var languageId]): Push?.SetLanguageId(languageId); break;
            case (MarkType.StartGame or MarkType.LaunchedApplication, []):
                if (markType == MarkType.LaunchedApplication) _facebookService.ActivateApp();
                Push?.SetCountryCode(_deviceLocale!.GetISOCountryCode());
                if (kernel.Global.statesystem is { } session) Push?.SetLanguageId(session.systemSettings.Load().languageId);
                break;
            default: return false;
        }
        return true;
    }

    /// <summary>
    /// Max equals the number of children only while it stays last and the values run from 0.
    /// </summary>
    protected override int GetCapacityChild() => (int)COMType.Max;

    protected override bool AddChildPhase()
    {
        _identifier = AddChild<EngineAdvertisingIdentifier>((int)COMType.AdvertisingIdentifier);
        if (_identifier == null) return false;
        _analysisClient = AddChild<Client>((int)COMType.AnalysisClient);
        if (_analysisClient == null) return false;
        _deviceLocale = AddChild<DeviceLocale>((int)COMType.DeviceLocale);
        return _deviceLocale != null;
    }

    /// <summary>
    /// Clearing the client also makes later marks return false.
    /// </summary>
    protected override void Finish()
    {
        _identifier = null;
        _analysisClient = null;
        _deviceLocale = null;
    }

    static T? Find<T>(Services key, string name) where T : Component
    {
        if (!kernel.COM.GetCOM<T>(key, out var service)) kx.Log.Error(dna.LogChannel.kCOM, $"can not get {name} component object");
        return service;
    }

    /// <summary>Posts only for a registered player on a device that has both identifiers.</summary>
    void SendToAnalysisServer()
    {
        // The conditions run left to right, so tracking is looked up only once a nonzero user id
        // and an advertising identifier are there. The result of the request is dropped: Mark
        // returns true even when nothing was posted.
        if (state.User.GetUserId() is not 0 and var userId && _identifier!.Get(out var advertisingId) &&
            Tracking?.GetTrackingId() is { Length: > 0 } deviceId)
            _analysisClient!.Request(new(userId, advertisingId, apinetwork.Define.kOsType, deviceId));
    }
}
