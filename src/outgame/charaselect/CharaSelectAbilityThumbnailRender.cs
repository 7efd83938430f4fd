using Zarvo.Engine;

namespace com.outgame.charaselect;

/// <summary>Shows the picture of an ability in an image.</summary>
public sealed class AbilityThumbnailRender : Component
{
    readonly ability.ThumbnailRender _abilityRender = new();
    Image? _imageAbilityRoot;
    int _abilityId;

    public void SetImageAbilityRoot(Image image) => _imageAbilityRoot = image;

    /// <summary>The image is empty until the picture arrives, and stays so when it fails.</summary>
    /// <param name="abilityId">As the server knows it.</param>
    public void UpdateAbilityThumbnail(int abilityId)
    {
        _abilityId = abilityId;
        _imageAbilityRoot?.Colour = Colour.Clear;
        _abilityRender.RequestCreatingThumbnail(ID.ScrambleID((uint)abilityId), (_, texture) =>
        {
            if (texture != null && abilityId == _abilityId && _imageAbilityRoot is { } image)
            {
                image.Sprite = new(texture);
                image.Colour = Colour.White;
            }
        });
    }

    protected override bool SetupPhase() => _abilityRender.InitializeComponent();
    protected override bool BeforeLoad() => _abilityRender.SetKernelThumbnailFactory();

    protected override bool WaitLoading()
    {
        _abilityRender.UpdateCOM();
        return _abilityRender.IsInitialized();
    }

    protected override void Term()
    {
        _imageAbilityRoot = null;
        _abilityRender.Shutdown();
    }
}
