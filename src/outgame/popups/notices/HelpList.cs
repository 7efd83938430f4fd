/*
 * Builds one menu row for each help topic and opens the topic's answer as a text page when its row
 * is chosen. A topic's value in the enum is its index into the table of title numbers, and the
 * number of the answer is that of the title plus one, so the answers need no table of their own.
 */
using view;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;
using static kx.gameplay.language.MessageDefine.TypeDefine;
using static kx.gameplay.language.MessageDefine.TypeOption;

namespace com.popup.help;

/// <summary>The menu of help topics, each of which opens its answer.</summary>
public sealed class List : MenuContent
{
    /// <summary>The number of each topic's title, in the order of <see cref="MenuType"/>. Its answer is the next text.</summary>
    static readonly int[] kTitles =
    [
        (int)e_BasicPlayTitle, (int)e_BasicOperationsTitle, (int)e_CharacterTitle, (int)e_LinkageTitle, (int)e_HelpTitle01,
        .. EveryOther(e_HelpTitle02, e_HelpTitle13), .. EveryOther(e_HelpTitle16, e_HelpTitle39),
    ];

    /// <summary>
    /// A new topic must go in at the same position here and in kTitles, or the topics after it show
    /// the wrong texts. Max only marks the end and is no topic, so CreateRows leaves it out.
    /// </summary>
    public enum MenuType
    {
        BasicWayOfPlay, BasicOperation, Character, AccountLinkage, QuestionAboutGame, QuestionFree, QuestionOffline, QuestionSingle,
        QuestionTours, QuestionEnergy, QuestionHeart, QuestionCoin, QuestionGem, QuestionDevice, QuestionMultipleUsers, QuestionDeviceShare,
        QuestionUserID, QuestionMission, QuestionFavorite, QuestionShare, QuestionSuperPlay, QuestionStageClear, QuestionProfile,
        QuestionRanking, QuestionAle, QuestionSlidePad, QuestionBigCap, QuestionLongGuide, QuestionGimmickGuide, QuestionPowerShot,
        QuestionCharaAbility, QuestionCapPosition, QuestionVacuumCup, QuestionDoubleTap, QuestionDash, QuestionMiniJump, QuestionRider,
        QuestionChlamydellaChinensis, QuestionDoubleSpin, QuestionAbilityCopy, QuestionHint, Max,
    }

    public static TextMessage GetText(MenuType menu) => new(e_Option, kTitles[(int)menu]);
    public static int GetDetailTextId(MenuType menu) => kTitles[(int)menu] + 1;
    public static void ShowDetailDeialog(MenuType menu) => other.Template.Open(e_Option, GetText(menu).TextId, GetDetailTextId(menu));

    protected override IEnumerable<PopupOptionTableViewData> CreateRows() => Enum.GetValues<MenuType>().Where(menu => menu != MenuType.Max)
        .Select(menu => new PopupOptionTableViewData(GetText(menu), () => ShowDetailDeialog(menu)));

    /// <summary>
    /// Skips the numbers in between, which belong to the answers. Both ends are included: from 10
    /// to 14 the count is (14 - 10) / 2 + 1 = 3, which gives 10, 12 and 14.
    /// </summary>
    static IEnumerable<int> EveryOther(TypeOption first, TypeOption last) =>
        Enumerable.Range(0, (last - first) / 2 + 1).Select(i => (int)first + 2 * i);
}
