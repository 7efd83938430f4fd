/*
 * Turns the server's replies about notices into records for the popups. InfoStore passes a whole
 * reply to Information.From, which converts the notices of each type into summaries, and a single
 * notice to Detail.From. A detail is also a summary, so code that takes a summary can show either.
 * The lists are keyed by the number of the InformationType.
 */
using apinetwork;
using apinetwork.enums;

namespace com.popup.info;

/// <summary>A notice as the list shows it.</summary>
public record Summary(
    int informationId, int informationType, bool weightFlg, long issueDatetime, long editDatetime, string title, string? imgPath, bool newFlg)
{
    public bool HasBanner => !string.IsNullOrEmpty(imgPath);

    /// <summary>The day on which it was last edited, or else issued, in local time.</summary>
    public string DateText => PopupTimes.Format(editDatetime != 0 ? editDatetime : issueDatetime, PopupTimes.kDateFormat);

    /// <summary>
    /// The parameter's type is written with its namespace because Information alone means the
    /// record declared below.
    /// </summary>
    public static Summary From(apinetwork.Information notice) => new(
        notice.informationId, notice.informationType, notice.weightFlg, notice.issueDatetime, notice.editDatetime, notice.title, notice.imgPath,
        notice.newFlg);

    public static List<Summary> ListFrom(List<apinetwork.Information>? notices) => notices?.ConvertAll(From) ?? [];
}

/// <summary>A notice with its body, and the scene to which it links (0 for none).</summary>
public sealed record Detail : Summary
{
    public string detail;
    public int transitSceneId, transitSceneStateId;

    /// <summary>
    /// Private, so that a detail is made through From, which turns a missing notice into null.
    /// </summary>
    Detail(InformationDetail notice) : base(
        notice.informationId, notice.informationType, notice.weightFlg, notice.issueDatetime, notice.editDatetime, notice.title, notice.imgPath,
        notice.newFlg)
    {
        detail = notice.detail;
        transitSceneId = notice.transitSceneId;
        transitSceneStateId = notice.transitSceneStateId;
    }

    public static Detail? From(InformationDetail? notice) => notice == null ? null : new(notice);
}

/// <summary>All notices by their type, and the one that the player has not seen yet.</summary>
public sealed record Information(Dictionary<int, List<Summary>> informationMap, List<Summary>? pickupInformaitonList, Detail? newInformationDetail)
{
    public List<Summary> UpdateSummaryList => ListOf(InformationType.eUpdate);
    public List<Summary> EventSummaryList => ListOf(InformationType.eEvent);
    public List<Summary> BugSummaryList => ListOf(InformationType.eBug);

    /// <summary>
    /// A missing map becomes an empty one, but a missing pickup list stays null, which
    /// HasPickupInformation relies on.
    /// </summary>
    public static Information From(APIInformationGetResponse response) => new(
        response.informationMap?.ToDictionary(entry => entry.Key, entry => Summary.ListFrom(entry.Value)) ?? [],
        response.pickupInformationList?.ConvertAll(Summary.From), Detail.From(response.newInformationDetail));

    /// <summary>
    /// Tests for the key only, so a type whose list is empty still counts as present. The same
    /// holds for the next two.
    /// </summary>
    public bool HasUpdateInformation() => informationMap.ContainsKey((int)InformationType.eUpdate);
    public bool HasEventInformation() => informationMap.ContainsKey((int)InformationType.eEvent);
    public bool HasBugInformation() => informationMap.ContainsKey((int)InformationType.eBug);
    public bool HasPickupInformation() => pickupInformaitonList != null;

    /// <summary>
    /// After a true result the compiler lets callers use newInformationDetail without a null check.
    /// </summary>
    [MemberNotNullWhen(true, nameof(newInformationDetail))]
    public bool HasNewInformation() => newInformationDetail != null;

    /// <summary>
    /// For a missing type this is a new list on each call, so adding to it does not change the map.
    /// </summary>
    List<Summary> ListOf(InformationType type) => informationMap.GetValueOrDefault((int)type) ?? [];
}
