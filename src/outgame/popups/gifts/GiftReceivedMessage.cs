/*
 * Reports received gifts in up to three parts: a summary, a list with one line per gift, and a
 * notice about what was replaced or left unopened. Open passes the popup to a fill action, which
 * calls a form of UpdateText; both forms end in Show, which hides the parts without content. For
 * the gift box, the ids in the response decide what counts as received, while mission rewards are
 * listed as they come.
 */
using apinetwork;
using com.applicationtext;
using com.data.reward;
using dna.database;
using view;
using static com.applicationtext.ApplicationText;
using static apinetwork.APIGiftListGet;
using static kx.gameplay.language.MessageDefine;

namespace com.popup.gift;

/// <summary>Tells the player what was just received from the gift box or from missions.</summary>
public sealed class GiftReceivedMessage() : ViewContent<PopupMessageGetView>(PrefabName)
{
    public const string PrefabName = "ui/popup/content/gift/content_messege_get";

    /// <param name="fill">Calls one of the two forms of UpdateText.</param>
    public static void Open(Action<GiftReceivedMessage> fill, Action? onClosed = null) =>
        PopupOpener.Cute<GiftReceivedMessage>(TypeGift.e_GiftReceiveBtn, PopupOpener.Ok, null, (_, message) => fill(message), onClosed: onClosed);

    /// <summary>Whether the gift is a character that the player had already, so that something else was given.</summary>
    public static bool CheckAcquired(GiftInfo info, List<SubstituteInfo>? substituteInfoList) =>
        info.giftType == (int)GiftType.kAvatar && substituteInfoList?.Exists(substitute => substitute.charaId == info.giftId) == true;

    /// <param name="reason">Why gifts are still unopened.</param>
    public static TextMessage? ResolveErrorTextMessage(
        List<SubstituteInfo>? substituteInfoList, List<string>? unOpenUserGiftIdList, TypeGift reason = TypeGift.e_GiftErrorDetail) =>
        substituteInfoList is [var first, ..]
            ? new(TypeGift.e_GiftAlreadyPossessed, Utility.GetRewardSubstitute((SubstituteType)first.substituteType).ToString())
        : unOpenUserGiftIdList is { Count: > 0 } ? reason : null;

    /// <param name="giftInfoList">The gifts that were asked for.</param>
    public void UpdateText(APIGiftListOpenResponse response, List<GiftInfo> giftInfoList)
    {
        // A missing list is treated as nothing opened.
        var openedIds = response.openUserGiftIdList ?? [];
        // What had time left did not fit.
        var isTooLate = giftInfoList.TrueForAll(gift => openedIds.Contains(gift.userGiftId) || gift.HasExpired);
        // Of three gifts, two opened and one expired give e_GiftTooLate; if the third still has
        // time, it is e_GiftErrorDetail. With all opened the value is too late as well, but it is
        // used only if the response names unopened gifts.
        var reason = isTooLate ? TypeGift.e_GiftTooLate : TypeGift.e_GiftErrorDetail;
        // Nothing was received, so the reason stands alone and the header needs no update.
        if (openedIds is [])
        {
            Show(null, [], reason);
            return;
        }
        // Groups the opened gifts: true for characters the player had already, false for the rest.
        // A lookup returns an empty group for an absent key, so both can be read unchecked.
        var isReplaced = giftInfoList.Where(gift => openedIds.Contains(gift.userGiftId))
            .ToLookup(gift => CheckAcquired(gift, response.substituteInfoList));
        // With three opened and one of them replaced, the summary says 3, the list has two lines
        // and the notice names the substitute. A single replaced gift gets the notice alone. A
        // substitute takes precedence over the reason for unopened gifts.
        Show(isReplaced[true].Any() && openedIds.Count > 1 ? new(TypeGift.e_GiftReceiveDetail01, openedIds.Count) : null,
            isReplaced[false].Select(gift => LineOf(gift.giftType, gift.giftId, gift.count)),
            ResolveErrorTextMessage(response.substituteInfoList, response.unOpenUserGiftIdList, reason));
        (outgame.basic.Utility.InternalGetComponent(rna.GlobalCOM.Type.OutGameHeader) as outgame.basic.Header)?.UpdateHeaderInfo();
    }

    public void UpdateText(IEnumerable<MCommonRewardDetail> gifts) =>
        Show(null, gifts.Select(row => LineOf(row.giftType, row.giftId, row.count)), null);

    public override void NotifyClickPositiveButton() => kernel.Popup.RequestPlayOut();

    static string LineOf(int giftType, int giftId, int count) => $"・{Utility.GetRewardCount(giftType, giftId, count)}\n";

    void Show(TextMessage? summary, IEnumerable<string> lines, TextMessage? notice)
    {
        Show(_view.ContentMainTxt, summary);
        _view.ContentListTxt.Content = string.Concat(lines);
        // The parent is switched, not just the text, so that an empty list leaves no bare
        // surroundings.
        _view.ContentListTxt.Node.Parent!.Active = _view.ContentListTxt.Content != "";
        Show(_view.ContentErrorTxt, notice);
    }

    static void Show(ApplicationText label, TextMessage? message)
    {
        // A null message hides the label, which is how callers leave out a summary or notice.
        label.Node.Active = message != null;
        label.SetText(message);
    }
}
