/*
 * Passes registration, events and tags on to an exchangeable IPushSdk. The initialize phase
 * registers the device and stores its token; the tracking and tag methods are thin wrappers that
 * fix the names and turn numbers into text, and go straight to Sdk without checking that the phase
 * has run.
 */
using apinetwork.enums;
using kx.core;

namespace com.notification;

/// <summary>Registers the device with the push service, and feeds it the tags and events by which operators choose whom to tell.</summary>
public sealed class PushNotificationManager : Component
{
    /// <summary>
    /// These names and the tags below are sent as they stand, so a rename also changes what the
    /// push service receives.
    /// </summary>
    public const string EVENT_GAME_START = "event_game_start", EVENT_USER_REGISTRATION = "event_user_registration";
    public const string TAG_STONE = "tag_stone", TAG_AREA_CLEAR = "tag_area_clear", TAG_GIFT_LEFT = "tag_gift_left",
        TAG_COUNTRY_CODE = "tag_country_code", TAG_LANGUAGE_ID = "tag_language_id", TAG_USER_ID = "tag_user_id";

    const PushEnvironment PUSH_ENV = PushEnvironment.Production;

    string _token = "";

    /// <summary>
    /// Another implementation has to be set before the initialize phase, since only the Sdk in
    /// place then is initialized and asked for a token.
    /// </summary>
    public IPushSdk Sdk { get; set; } = new DesktopPush();

    /// <summary>
    /// Empty before the initialize phase and after Finish, and also afterwards with DesktopPush,
    /// which has no token.
    /// </summary>
    public string GetToken() => _token;

    public void TrackEvent(string name, string? value = null) => Sdk.TrackEvent(name, value);
    public void TrackGameStartEvent() => TrackEvent(EVENT_GAME_START);
    public void TrackUserRegistration() => TrackEvent(EVENT_USER_REGISTRATION);

    public void SetTag(string name, string? value = null) => Sdk.SetTag(name, value);
    public void SetUserId(int userId) => SetTag(TAG_USER_ID, $"{userId}");
    public void SetLanguageId(int languageId) => SetTag(TAG_LANGUAGE_ID, $"{languageId}");
    public void SetCountryCode(string countryCode) => SetTag(TAG_COUNTRY_CODE, countryCode);
    public void SetGiftLeftTag(int left) => SetTag(TAG_GIFT_LEFT, $"{left}");
    /// <summary>
    /// The gem count goes out under the tag name "tag_stone".
    /// </summary>
    public void SetGemTag(int left) => SetTag(TAG_STONE, $"{left}");

    /// <summary>Reports how many normal areas are cleared.</summary>
    public void SetAreaClearTag()
    {
        // Counts states from eClear upwards, so an area in a higher state counts too. Areas of
        // other types are left out.
        var cleared = apinetwork.ActiveSession.System.single.GetAreaInfo()
            .Count(area => area.mSoloArea.areaType == (int)SoloAreaType.eNormalArea && area.state >= state.Single.AreaState.eClear);
        SetTag(TAG_AREA_CLEAR, $"{cleared}");
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, InitializePushService);

    protected override void Finish() => _token = "";

    bool InitializePushService(float time_step, out bool completed)
    {
        // The service is initialized first, and the token is requested before it is read. It is
        // read this once and then kept in _token.
        Sdk.Initialize(Settings.Get("push: app id"), Settings.Get("push: credential"), PUSH_ENV);
        Sdk.RequestDeviceToken(Settings.Get("push: sender id"));
        _token = Sdk.GetDeviceToken();
        Sdk.ClearBadge();
        return completed = true;
    }
}
