/*
 * Fills the rows of the best plays and sends their presses and lookups to the screen through a
 * context of callbacks. The controller stores the last display time in that context, and a cell
 * reads it in UpdateContent. The player's data comes in two steps, first the basic info and then
 * the thumbnail, and _currentUserId tells the cell whether an answer still belongs to the player
 * it shows.
 */
using apinetwork;
using com.gui;
using com.table;
using kx.frontend.gui;
using view.common;
using Zarvo.Engine;

/// <summary>What the rows of the list of best plays ask of their screen.</summary>
public class OutGameSuperPlayListTableViewContext
{
    /// <summary>Plays later than this, in Unix seconds, are marked as new.</summary>
    public long LastDisplaySuperPlayTime;
    public required Action<SoloStageSuperPlayInfo> OnPressedButtonPlay;
    // Both get a user id.
    public required Action<int> OnRequestOpenScoreboard, OnRequestOpenUserProfile;
    public required Action<int, Action<UserBasicInfo>> OnRequestGetUserBasicInfo;
    /// <summary>
    /// Takes a character id, not a user id; the answer is null when no thumbnail could be made.
    /// </summary>
    public required Action<int, Action<Texture?>> OnRequestGetCharaThumbnail;
}

/// <summary>The table of a stage's best plays.</summary>
public class OutGameSuperPlayListTableViewController : SettlingTableViewController<SoloStageSuperPlayInfo, OutGameSuperPlayListTableViewContext>
{
    public const float CellHeight = 308;

    /// <summary>
    /// Needs the context to be set already. It redraws nothing, so it has to be called before the
    /// rows are filled.
    /// </summary>
    public void SetLastDisplayDateTime(long date_time) => context.LastDisplaySuperPlayTime = date_time;

    protected override float CellSizeAtIndex(int index) => CellHeight;
}

/// <summary>One of a stage's best plays, with its player.</summary>
public class OutGameSuperPlayListTableViewCell : TableViewCell<SoloStageSuperPlayInfo, OutGameSuperPlayListTableViewContext>
{
    public Text _text_user_name = null!, _text_view_count = null!, _text_comment = null!, _text_shot_count = null!, _text_technical_point = null!;
    public Button _button_scoreboard = null!, _button_play = null!, _button_user_profile = null!;
    public TextureImage _raw_image_user_icon = null!;
    public NationalFlagView _country_icon = null!;
    public Node _game_object_badge_new_root = null!;

    OutGameSuperPlayListTableViewContext _context = null!;
    SoloStageSuperPlayInfo _currentData = null!;
    /// <summary>
    /// With -1 the first real user id differs, so the first row filled is not skipped in
    /// UpdateUserInfo.
    /// </summary>
    int _currentUserId = -1;

    public override void SetContext(OutGameSuperPlayListTableViewContext context)
    {
        _context = context;
        // The handlers read _currentData at the moment of the press, so a cell that has been given
        // another play acts on the one it shows now.
        GuiUtility.AddButtonClickEvent(_button_play, () => context.OnPressedButtonPlay(_currentData));
        GuiUtility.AddButtonClickEvent(_button_scoreboard, () => context.OnRequestOpenScoreboard(_currentData.userId));
        GuiUtility.AddButtonClickEvent(_button_user_profile, () => context.OnRequestOpenUserProfile(_currentData.userId));
    }

    public override void UpdateContent(SoloStageSuperPlayInfo itemData)
    {
        _currentData = itemData;
        _text_shot_count.Content = $"{itemData.shotCount}";
        _text_technical_point.Content = $"{itemData.technicalPoint}";
        _text_view_count.Content = $"{itemData.viewCount}";
        _text_comment.Content = itemData.managementComment;
        // Strictly later: with a last time of 300, a play from 300 is not new and one from 301 is.
        _game_object_badge_new_root.Active = itemData.superPlayDatetime > _context.LastDisplaySuperPlayTime;
        UpdateUserInfo(itemData.userId);
    }

    // The answers may come when the cell shows somebody else.
    void UpdateUserInfo(int userId)
    {
        // When the next play is by the same player, name, flag and picture stay and nothing is
        // requested again.
        if (userId == _currentUserId) return;
        _currentUserId = userId;
        // The former player's data is cleared before the request, so it does not stand beside the
        // new play while waiting, and an answer that comes at once is not wiped.
        _text_user_name.Content = "";
        _raw_image_user_icon.Show(null);
        _country_icon.Clear();
        _context.OnRequestGetUserBasicInfo(userId, user =>
        {
            // If the cell asked for user 5 and now shows user 8, the answer for 5 is dropped here.
            if (userId != _currentUserId) return;
            _text_user_name.Content = com.outgame.ranking.ScoreText.NameOf(user);
            _country_icon.SetId(user.countryId);
            // The character id is known only from the basic info, so this request has to follow
            // it, and its answer needs a check of its own.
            _context.OnRequestGetCharaThumbnail(user.charaId, texture =>
            {
                if (userId == _currentUserId) _raw_image_user_icon.Show(texture);
            });
        });
    }
}
