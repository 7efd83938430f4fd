using Zarvo.Engine;

/// <summary>Lays the thumbnails of the items out in three columns, in the order in which they finish. It needs a started session.</summary>
public sealed class ItemThumbnailMain : Behaviour
{
    public const int kThumbnailWidth = 128, kThumbnailHeight = 128;
    const int kColumns = 3;

    readonly com.item.ThumbnailRender thumbnail_render_ = new();
    readonly RectNode canvas_ = new RectNode("Canvas").With(new Canvas());
    int num;

    protected override void OnStarted()
    {
        canvas_.SetParent(Node);
        thumbnail_render_.InitializeComponent();
        thumbnail_render_.SetKernelThumbnailFactory();
        // The renderer refuses requests until its first update.
        thumbnail_render_.UpdateCOM();
        foreach (var item in database.table.MItemData.GetMItemData().GetDNAInfoDict().Values)
            thumbnail_render_.RequestCreatingThumbnail((uint)item.itemId, OnFinishedCreating);
    }

    protected override void OnDestroyed() => thumbnail_render_.Shutdown();

    void OnFinishedCreating(bool is_success, Texture? texture)
    {
        if (!is_success || texture == null) return;
        Vec2 place = new((num % kColumns - 1) * kThumbnailWidth, (1 - num / kColumns) * kThumbnailHeight);
        canvas_.WithChildren(
            new RectNode($"Image_{num++:00}", kThumbnailWidth, kThumbnailHeight) { Anchored = place }.With(new Image { Sprite = new(texture) }));
    }
}
