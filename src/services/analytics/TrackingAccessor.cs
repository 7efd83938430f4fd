/*
 * Reports installs, sessions, the user and milestones of play to an advertising service through
 * the replaceable Sdk. The initialize phase activates that Sdk with the settings of both platforms
 * and then reports the install. Milestones all run through TrackEventParameter, which finds the
 * event's name and point number in kEvents, builds a TrackingEvent and hands it to Track.
 */
using com.services;
using kx.core;

namespace com.adtracking;

/// <summary>The game's one way to the service that measures its advertising.</summary>
public sealed class TrackingAccessor : Component
{
    static readonly Dictionary<Ltv, (string Name, int PointId)> kEvents = new()
    {
        [Ltv.TutorialComplete] = ("_tutorial_complete", 10535),
        [Ltv.RegisterComplete] = ("_register_complete", 10901),
        [Ltv.TermOfServiceAgree] = ("_terms_of_service_agree", 10902),
        [Ltv.PrivacyPolicyAgree] = ("_privacy_policy_agree", 10903),
        [Ltv.AccountLinkage] = ("_account_linkage", 10921),
    };

    /// <summary>The events that count towards a player's lifetime value.</summary>
    public enum Ltv { TutorialComplete = 0, RegisterComplete = 2, TermOfServiceAgree, PrivacyPolicyAgree, AccountLinkage }

    /// <summary>
    /// An Sdk set after the initialize phase has run gets no Activate call from here, so a
    /// replacement belongs before it.
    /// </summary>
    public ITrackingSdk Sdk { get; set; } = new DesktopTracking();

    public void TrackInstall() => Sdk.TrackInstall();
    public void TrackSession() => Sdk.TrackSession();
    /// <summary>
    /// An id that parses as a long goes out as a bare number, so 007 becomes {"uid": 7}; any other
    /// is quoted.
    /// </summary>
    public void SetUserInfo(string userId) => Sdk.SetUserInfo($"{{\"uid\": {(long.TryParse(userId, out var id) ? id : Json.Quote(userId))}}}");
    public string GetTrackingId() => Sdk.GetUniqueId();

    public void TrackTutorialComplete(string? buid = null) => TrackEvent(Ltv.TutorialComplete, buid);
    public void TrackTutorialCompleteParameter(string? buid, string[]? names, string[]? ids) =>
        TrackEventParameter(Ltv.TutorialComplete, buid, names, ids);
    public void TrackRegisterComplete(string? buid = null) => TrackEvent(Ltv.RegisterComplete, buid);
    public void TrackTermOfServiceAgree(string? buid = null) => TrackEvent(Ltv.TermOfServiceAgree, buid);
    public void TrackPrivacyPolicyAgree(string? buid = null) => TrackEvent(Ltv.PrivacyPolicyAgree, buid);
    public void TrackAccountLinkage(string? buid = null) => TrackEvent(Ltv.AccountLinkage, buid);

    /// <summary>False for an unknown event.</summary>
    public bool TrackEvent(Ltv ltv, string? buid) => TrackEventParameter(ltv, buid, null, null);

    public void Track(TrackingEvent? trackingEvent)
    {
        if (trackingEvent != null) Sdk.Track(trackingEvent);
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, (_, out completed) =>
    {
        Sdk.Activate(AppOf("ios"), AppOf("android"));
        TrackInstall();
        return completed = true;
    });

    static TrackingApp AppOf(string os) =>
        new(Settings.Get($"tracking: {os} id"), Settings.Get($"tracking: {os} key"), Settings.Get($"tracking: {os} salt"));

    bool TrackEventParameter(Ltv ltv, string? buid, string[]? names, string[]? ids)
    {
        // An Ltv without an entry, such as (Ltv)1, sends nothing.
        if (!kEvents.TryGetValue(ltv, out var info)) return false;
        var trackingEvent = new TrackingEvent(info.Name, info.PointId) { buid = buid };
        // Names and ids pair up by position, so lists of unequal length are dropped whole, and the
        // event still goes out without parameters.
        if (names is { Length: > 0 } && ids?.Length == names.Length)
        {
            trackingEvent.Parameters.AddRange(names.Zip(ids).Where(pair => !string.IsNullOrEmpty(pair.First) && !string.IsNullOrEmpty(pair.Second)));
            // Unlike Parameters, the JSON keeps pairs with an empty half: names a and b with ids 1
            // and "" give one parameter, but {"a":"1","b":""} here.
            trackingEvent.EventInfo = Json.Object(names.Zip<string, string?>(ids));
        }
        Track(trackingEvent);
        return true;
    }
}
