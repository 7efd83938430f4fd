using Zarvo.Engine;

/// <summary>Shows one of several sprites on an image, each with an offset of its own.</summary>
public class CustomMultiImage : Behaviour
{
    /// <summary>The image that shows the sprites. Unless set, it is the one on this node.</summary>
    public Image? TargetImage;
    public List<Sprite?> SpriteList = [];
    public List<Vec2> OffsetList = [];

    /// <summary>The image's place without the offset; null while none is applied.</summary>
    Vec2? original_;

    public bool ChangeSprite(int num)
    {
        if (TargetImage == null || SpriteList.ElementAtOrDefault(num) is not { } sprite) return false;
        TargetImage.Override = sprite;
        if (num < OffsetList.Count) TargetImage.Rect.Anchored = (original_ ??= TargetImage.Rect.Anchored) + OffsetList[num];
        return true;
    }

    public void ResetSprite()
    {
        if (original_ is { } original) TargetImage?.Rect.Anchored = original;
        TargetImage?.Override = null;
        original_ = null;
    }

    protected override void OnCreated()
    {
        if (TargetImage == null) TryGet(out TargetImage);
    }
}
