/*
 * Finds an item's sequence through its row in MItemData. InitializeItem stores the id before
 * starting the component, and InitializeScenePhase fetches the table. GetSceneFilename needs both
 * to read the row's resourcePath.
 */
using com.tessarunvald.renderer;
using database.table;

namespace com.item;

/// <summary>Plays the sequence that an item's row names, for its thumbnail.</summary>
public sealed class ThumbnailRenderScene : thumbnail.RenderScene
{
    public const int kNoneId = -1;

    int _itemId = kNoneId;
    MItemData? _database;

    public bool InitializeItem(int itemId)
    {
        _itemId = itemId;
        return InitializeComponent();
    }

    public override bool GetCacheFilename(out string? filename) => rna.Thumbnail.GetItemCacheFilename(_itemId, out filename);

    protected override string? GetSceneFilename() => AssetPath.FromFilename(_database?.GetDNAInfo(new(_itemId))?.resourcePath);
    /// <summary>
    /// A missing table makes both the result and completed false.
    /// </summary>
    protected override bool InitializeScenePhase(float timeStep, out bool completed) => completed = (_database = MItemData.GetMItemData()) != null;

    protected override void TermScene()
    {
        _itemId = kNoneId;
        _database = null;
    }
}
