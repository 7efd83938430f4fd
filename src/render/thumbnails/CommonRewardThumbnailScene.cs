namespace com.reward;

/// <summary>Plays the sequence of a coin, a gem or a life, for its thumbnail.</summary>
public sealed class CommonRewardThumbnailRenderScene : thumbnail.RenderScene
{
    CommonRewardType _type;

    public bool InitializeReward(CommonRewardType type)
    {
        _type = type;
        return InitializeComponent();
    }

    public override bool GetCacheFilename(out string? filename) => rna.Thumbnail.GetCommonRewardCacheFilename(_type, out filename);

    // Unknown fails like any other type without a sequence: a scene that waited for a type would hold up all later thumbnails.
    protected override string? GetSceneFilename() => _type switch
    {
        CommonRewardType.Coin => "asm/reward/coin/asm_thumbnail",
        CommonRewardType.Gem => "asm/reward/ruby/asm_thumbnail",
        CommonRewardType.Life => "asm/reward/life/asm_thumbnail",
        _ => null,
    };

    protected override void TermScene() => _type = CommonRewardType.Unknown;
}
