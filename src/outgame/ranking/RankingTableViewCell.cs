/*
 * Fills a reusable table row with a player's score and opens that player's scoreboard or profile.
 * The score is in the row's data, while name, flag and picture are requested through the shared
 * context: UpdateContent asks for the user, ShowUser shows the answer and asks for the thumbnail,
 * and a callback shows the picture. SetContext must run before UpdateContent, which reads the
 * context.
 */
using apinetwork;
using com.gui;
using com.outgame.ranking;
using com.table;
using kx.frontend.gui;
using view.common;
using Zarvo.Engine;

namespace view;

/// <summary>One row of a ranking. Name and picture may arrive when the cell shows somebody else, and are dropped then.</summary>
public class OutGameRankingTableViewCell : TableViewCell<ScoreRankingInfo, OutGameRankingTableViewContext>
{
    public Text _text_user_name = null!, _text_shot_count = null!, _text_technical_point = null!, _text_ranking = null!;
    public Button _button_open_scoreboard = null!, _button_open_profile = null!;
    public TextureImage _raw_image_user_icon = null!;
    public NationalFlagView _country_icon = null!;
    public Node _focus_effect = null!;

    // The callbacks are kept, so that scrolling makes no garbage. Those for thumbnails are by character id.
    readonly Dictionary<int, Action<Texture?>> _onThumbnail = [];
    Action<UserBasicInfo> _onUserInfo = null!;
    OutGameRankingTableViewContext _context = null!;
    ScoreRankingInfo _currentData = null!;
    /// <summary>
    /// Null from the request until its answer, so a row that is updated in between asks again.
    /// </summary>
    UserBasicInfo? _currentUserInfo;

    public override void SetContext(OutGameRankingTableViewContext context)
    {
        _context = context;
        _onUserInfo = ShowUser;
        // The handlers read _currentData at the click, so one registration serves all rows the
        // cell will show.
        GuiUtility.AddButtonClickEvent(_button_open_scoreboard, () => context.OnRequestOpenScoreboard(_currentData.userId));
        GuiUtility.AddButtonClickEvent(_button_open_profile, () => context.OnRequestOpenProfile(_currentData.userId));
    }

    public override void UpdateContent(ScoreRankingInfo itemData)
    {
        _currentData = itemData;
        _focus_effect.Active = _context.FocusIndex == DataIndex;
        _text_ranking.Content = _context.TextOf(itemData.ranking);
        _text_shot_count.Content = _context.TextOf(itemData.shotCount);
        _text_technical_point.Content = _context.TextOf(itemData.technicalPoint);
        // An update for the same player, such as a moved highlight, keeps the name and picture
        // instead of blanking them.
        if (_currentUserInfo?.userId != itemData.userId) UpdateUserInfo(itemData.userId);
    }

    void UpdateUserInfo(int userId)
    {
        // Clearing comes before the request, because a known player may be answered inside the
        // call.
        _currentUserInfo = null;
        _text_user_name.Content = "";
        _raw_image_user_icon.Show(null);
        _country_icon.Clear();
        _context.OnRequestGetUserBasicInfo(userId, _onUserInfo);
    }

    void ShowUser(UserBasicInfo user)
    {
        if (user.userId != _currentData.userId) return;
        _currentUserInfo = user;
        _text_user_name.Content = ScoreText.NameOf(user);
        _country_icon.SetId(user.countryId);
        _context.OnRequestGetCharaThumbnail(user.charaId, _onThumbnail.GetValueOrDefault(user.charaId) ?? AddThumbnailCallback(user.charaId));
    }

    Action<Texture?> AddThumbnailCallback(int charaId) => _onThumbnail[charaId] = texture =>
    {
        // This compares characters, not players: if the next player uses the same character, the
        // late picture is still right.
        if (_currentUserInfo?.charaId == charaId) _raw_image_user_icon.Show(texture);
    };
}
