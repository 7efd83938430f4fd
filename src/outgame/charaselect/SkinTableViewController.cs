using com.data;
using com.table;
using Zarvo.Engine;

namespace view.outgame.charaselect;

/// <summary>A column of the table: two skins, one above the other, or one that is as high as two.</summary>
public sealed record CharaInfoPair(CharaInfo Upper, CharaInfo? Under);

/// <summary>What all cells of the skin table share.</summary>
public sealed class SkinTableViewContext
{
    /// <summary>Gets null from an empty cell.</summary>
    public Action<CharaInfo?>? OnPressedCell;
    /// <summary>The answer is null when the picture failed, and may never come.</summary>
    public Action<int, Action<Texture?>>? OnRequestGetCharaThumbnail;
    public int FavoritedCharaId;
}

/// <summary>Lists the skins of one character: a few side by side, many in columns of two.</summary>
public sealed class SkinTableViewController : TableViewController<CharaInfoPair, SkinTableViewContext?>
{
    public const float kCellSize = 125;
    /// <summary>The columns that are seen without scrolling.</summary>
    const int kVisibleColumns = 3;

    /// <summary>The favourite character; −1 without a context. The cells show a new one at their next update.</summary>
    [NotCopied]
    public int FavoritedCharaId
    {
        get => context?.FavoritedCharaId ?? -1;
        set => context?.FavoritedCharaId = value;
    }

    /// <summary>Shows these skins from the start of the list.</summary>
    public void UpdateData(List<CharaInfo> skins)
    {
        StopMovement();
        InitializeScrollPosition(Vec2.Zero);
        SetData(skins);
        UpdateContents(true);
    }

    public void SetData(List<CharaInfo> skins) =>
        tableData = [.. skins.Chunk(skins.Count <= kVisibleColumns ? 1 : 2).Select(pair => new CharaInfoPair(pair[0], pair.ElementAtOrDefault(1)))];

    public List<CharaInfo> GetData() => [.. tableData.SelectMany(pair => new[] { pair.Upper, pair.Under }).OfType<CharaInfo>()];

    public void SetSelected(int charaId)
    {
        foreach (var skin in GetData()) skin.IsSelected = skin.MCharacter.charaId == charaId;
        UpdateContents(false);
    }

    protected override float CellSizeAtIndex(int index) => kCellSize;
}
