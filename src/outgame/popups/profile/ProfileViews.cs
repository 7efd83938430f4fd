using view.common;
using Zarvo.Engine;

namespace com.popup.profile;

/// <summary>The parts of a player's profile.</summary>
public sealed class UserProfilePopupView : Behaviour
{
    public UserInformationView user_information_view = null!;
    public SingleProgressView single_progress_view = null!, single_ex_progress_view = null!;
    public TourResultView tour_result_view = null!;
    public Node user_id_container = null!;
    public TextField user_id = null!;
}

/// <summary>A player's name, character and flag.</summary>
public sealed class UserInformationView : Behaviour
{
    public Text user_name_text = null!;
    public TextureImage user_thumbnail_icon_image = null!;
    public NationalFlagView national_flag = null!;
}

/// <summary>A row of trophies that scrolls sideways, with an arrow at each end where more are hidden.</summary>
public sealed class SingleProgressView : Behaviour
{
    public ScrollView progress_scroll_rect = null!;
    public Animator left_arrow_animator = null!, right_arrow_animator = null!;
    public SingleProgressCellView template_cell_view = null!;
    public RectNode scroll_base_rect = null!;
}

/// <summary>The trophy of one area.</summary>
public sealed class SingleProgressCellView : Behaviour
{
    public TrophyView TrophyView = null!;
}

/// <summary>The three ranges of places in tours.</summary>
public sealed class TourResultView : Behaviour
{
    public TourResultSegmentView[] segments = [];
}

/// <summary>A range of places, and how often the player was in it.</summary>
public sealed class TourResultSegmentView : Behaviour
{
    public Text rank_number_text = null!, rank_count_text = null!;
}
