using database.table;
using kx.resource;
using Zarvo.Engine;

namespace view.common;

/// <summary>Shows the flag of a country on the image of its node.</summary>
public class NationalFlagView : Behaviour
{
    Instance<Sprite>? resource_;
    bool is_waiting_;

    public Image? national_flag_image => TryGet<Image>(out var image) ? image : null;

    public bool IsValid() => national_flag_image != null;

    /// <summary>The flag appears when it has loaded. False for an unknown country, which leaves the picture as it is.</summary>
    public bool SetId(int country_id)
    {
        if (MCountryData.GetMCountryData().GetDNAInfo(new(country_id)) is not { } country) return false;
        var previous = resource_;
        resource_ = Api.LoadRequest<Sprite>(country.resourcePath, ResourceErrorAction.Title, null);
        Api.DisposeInstance(previous);
        return is_waiting_ = resource_ != null;
    }

    protected override void Update()
    {
        if (!is_waiting_ || !resource_!.load_finish) return;
        is_waiting_ = false;
        if (resource_.resource_object?.asset is Sprite flag) national_flag_image?.Sprite = flag;
        else kx.Log.Error(kx.Log.kGameplayChannel, "failed to load resource");
    }

    protected override void OnDestroyed() => Api.DisposeInstance(resource_);
}
