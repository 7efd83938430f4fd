using apinetwork;
using com.outgame.ranking;
using Zarvo.Engine;

/// <summary>What the rows of a ranking share and ask of their screen.</summary>
public class OutGameRankingTableViewContext
{
    // Both get a user id.
    public required Action<int> OnRequestOpenScoreboard, OnRequestOpenProfile;
    public required Action<int, Action<UserBasicInfo>> OnRequestGetUserBasicInfo;
    public required Action<int, Action<Texture?>> OnRequestGetCharaThumbnail;
    /// <summary>The row that is highlighted; -1 for none.</summary>
    public int FocusIndex = -1;

    readonly Dictionary<int, string> _numberTexts = [];

    /// <summary>Each number is written once, however often its row scrolls into view.</summary>
    public string TextOf(int number) => _numberTexts.TryGetValue(number, out var text) ? text : _numberTexts[number] = ScoreText.Of(number);
}
