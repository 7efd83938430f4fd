/*
 * Sorts rewards into one text block per kind. WaitLoadingContent holds the popup back until
 * SetContent has stored the list; InitializeUI then checks the view and passes each row to Append,
 * which adds a line to the text of its kind. The list is read during set-up, so SetContent must
 * come before that.
 */
using com.hud.popup;
using kx.gameplay.language;
using view;
using static kx.gameplay.language.MessageDefine;
using GiftType = apinetwork.APIGiftListGet.GiftType;

namespace com.gui;

/// <summary>Lists rewards by kind, each with its count and, if wanted, its chance. The popup waits for <see cref="SetContent"/>.</summary>
public class PopupRewardList : Content
{
    public const string PrefabName = "ui/popup/content/common/content_reward_list";

    const string Gap = "   ";

    IReadOnlyList<ListData?>? _listData;
    bool _isProbability;

    /// <summary>One line of the list.</summary>
    public class ListData
    {
        public GiftType type;
        public string content = "";
        public int count;
        /// <summary>The chance to win it, in percent.</summary>
        public float probability;
    }

    /// <summary>Opens the list of what can be won, without the chances.</summary>
    public static void OpenPrizes(IReadOnlyList<ListData?> prizes)
    {
        Popup? popup = null;
        // The title callback reads the popup variable that the out argument fills, so it must not
        // run before that is assigned. SetContent can follow the call because the set-up waits for
        // the list.
        if (kernel.Popup.RequestPlayIn<PopupRewardList>(FrameType.Simple, HeaderType.Simple,
            () => popup!.Header!.SetTitle(TypeRoulette.e_OfferListBtn), null, null, out popup))
            ((PopupRewardList)popup.Content!).SetContent(prizes, isProbability: false);
    }

    public void SetContent(IReadOnlyList<ListData?> listData, bool isProbability)
    {
        _listData = listData;
        _isProbability = isProbability;
    }

    protected override string GetPrefabName() => PrefabName;
    /// <summary>
    /// An empty list is enough to go on; only null keeps the popup waiting. InitializeUI relies on
    /// this when it loops over _listData without a check.
    /// </summary>
    protected override bool WaitLoadingContent() => _listData != null;

    protected override bool InitializeUI()
    {
        if (GetView<PopupRewardListView>() is not { } view || !view.IsValid()) return UiLog.Fail("PopupDialogView not found.");
        foreach (var row in _listData!)
        {
            if (row == null) UiLog.Error("failed rewardDetail is null.");
            else Append(view, row);
        }
        view.Scrollbar.Value = 1;
        return true;
    }

    protected override void TermContent() => _listData = null;

    void Append(PopupRewardListView view, ListData row)
    {
        var (title, lines) = row.type switch
        {
            GiftType.kLife => (view.LifeTitleTxt, view.LifeContentTxt),
            GiftType.kCoin => (view.CoinTitleTxt, view.CoinContentTxt),
            GiftType.kGem => (view.RubyTitleTxt, view.RubyContentTxt),
            GiftType.kItem => (view.ItemTitleTxt, view.ItemContentTxt),
            GiftType.kAvatar => (view.SkinTitleTxt, view.SkinContentTxt),
            _ => (null, null),
        };
        if (title == null || lines == null)
        {
            UiLog.Error($"該当するgiftTypeがみつかりません. {row.type}");
            return;
        }
        // A kind's heading and text are switched on by its first row.
        title.Node.Parent!.Active = lines.Node.Active = true;
        // A count of 3 adds a gap, the multiplication text and 3; a chance of 5 then adds a gap
        // and 5%. A count below 1 leaves its part out, and so does a chance of 0 or less.
        var count = row.count >= 1 ? $"{Gap}{AppText.GetText(TypeCommon.e_CommonMultiplication)}{row.count}" : "";
        var chance = _isProbability && row.probability > 0 ? $"{Gap}{row.probability}%" : "";
        // Appends, since several rows may share a kind; the line break keeps them apart.
        lines.Content += $"{row.content}{count}{chance}\n";
    }
}
