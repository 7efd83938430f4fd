using com.applicationtext;
using view.common;
using Zarvo.Engine;

namespace view;

/// <summary>The widgets of the tour top around its pages.</summary>
public sealed class OutGameTourTopView : Behaviour
{
    public Text RankingNumber = null!, RankNumber = null!, UserNameTxt = null!, ShotNumber = null!, ScoreNumber = null!;
    public Button RuleBtn = null!, MissionBtn = null!, RewardBtn = null!, RankingBtn = null!, ScoreboardBtn = null!;
    public Button LeftBtn = null!, RightBtn = null!;
    public Animator Tourtop = null!, PagerLeft = null!, PagerRight = null!;
    public RectNode MissionNotiIconRTF = null!, RankingTag = null!;
    /// <summary>The parent of the pages.</summary>
    public RectNode BaseRoot = null!;
    public TextureImage UserIcon = null!;
    public NationalFlagView CountryIcon = null!;
}

/// <summary>Finds the widgets of one page of the tour top by their names.</summary>
public sealed class OutGameTourTopPickupContentView : Behaviour
{
    public Animator UIRootAnimator => Get<Animator>();
    public Text StartDate => Node.FindAny<Text>("left_number");
    public Text EndDate => Node.FindAny<Text>("right_number");
    public ApplicationText DayCount => Node.FindAny<ApplicationText>("day_txt");
    public Image EventFinishImage => Node.FindAny<Image>("event_finish");
    /// <summary>The model of the prize stands on it.</summary>
    public Image PickupContentImage => Node.FindAny<Image>("chara_raw");
    public ApplicationText PickupContentTxt => Node.FindAny<ApplicationText>("content_txt");
    public ApplicationText PickupContentNameTxt => Node.FindAny<ApplicationText>("name_txt");
}
