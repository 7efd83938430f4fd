using database.table;
using kx.resource;
using Zarvo.Engine;

namespace view.common;

/// <summary>Shows the flag of a country on the image of its node.</summary>
public class NationalFlagView : Behaviour
{
    /// <summary>Every flag that it has shown, so that a row of a list changes between them without loading.</summary>
    readonly Dictionary<int, Instance<Sprite>> flags_ = [];
    Instance<Sprite>? resource_;
    bool is_waiting_;

    public Image? national_flag_image => TryGet<Image>(out var image) ? image : null;

    public bool IsValid() => national_flag_image != null;

    /// <summary>The flag appears when it has loaded. False for an unknown country, which leaves the picture as it is.</summary>
    public bool SetId(int country_id)
    {
        if (!flags_.TryGetValue(country_id, out var flag))
        {
            if (MCountryData.GetMCountryData().GetDNAInfo(new(country_id)) is not { } country) return false;
            flag = Api.LoadRequest<Sprite>(country.resourcePath, ResourceErrorAction.Title, null);
            if (flag == null) return false;
            flags_[country_id] = flag;
        }
        resource_ = flag;
        is_waiting_ = true;
        ShowWhenLoaded();
        return true;
    }

    /// <summary>Shows nothing until the next flag has loaded.</summary>
    public void Clear()
    {
        is_waiting_ = false;
        national_flag_image?.Enabled = false;
    }

    protected override void Update() => ShowWhenLoaded();

    protected override void OnDestroyed()
    {
        foreach (var flag in flags_.Values) Api.DisposeInstance(flag);
    }

    void ShowWhenLoaded()
    {
        if (!is_waiting_ || !resource_!.load_finish) return;
        is_waiting_ = false;
        if (resource_.resource_object?.asset is not Sprite flag)
        {
            kx.Log.Error(kx.Log.kGameplayChannel, "failed to load resource");
        }
        else if (national_flag_image is { } image)
        {
            image.Sprite = flag;
            image.Enabled = true;
        }
    }
}
