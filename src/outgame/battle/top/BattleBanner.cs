/*
 * Requests one texture and cuts it into two sprites at fixed rectangles when it arrives. The
 * sprites and the texture instance belong to this component until Term, so a holder can show them
 * only between a true IsSprite and that call.
 */
using kx.resource;
using Zarvo.Engine;

namespace com.outgame.battle.top;

/// <summary>Loads the picture of the battle mode and cuts its two banners from it.</summary>
public class Banner : Component
{
    public const string BannerTextureName = "gui/dl/outgame/battle/top/mainimg_battle";

    Instance<Texture>? texture_;

    public string resource_path { get; set; } = BannerTextureName;
    /// <summary>Called once.</summary>
    public Action? on_load_failed_ { get; set; }

    public Sprite? banner_0 { get; private set; }
    public Sprite? banner_1 { get; private set; }

    public bool IsSprite() => banner_0 != null && banner_1 != null;

    protected override bool LoadRequest()
    {
        if (resource_path == "") return false;
        texture_ = Api.LoadRequest<Texture>(resource_path, ResourceErrorAction.Title, null);
        return texture_ != null;
    }

    protected override bool WaitLoading()
    {
        if (!texture_!.load_finish) return false;
        if (texture_.load_failed)
        {
            on_load_failed_?.Invoke();
            // WaitLoading goes on returning false after a failed load and may be called again, so
            // clearing the action here limits the report to one.
            on_load_failed_ = null;
        }
        else if (texture_.resource_object?.asset is Texture picture)
        {
            banner_0 = new(picture, new(0, 232, 512, 280));
            banner_1 = new(picture, new(0, 0, 280, 128));
        }
        return IsSprite();
    }

    protected override void Term()
    {
        // The sprites go before the instance that owns the texture they were cut from.
        banner_0?.Destroy();
        banner_1?.Destroy();
        Api.DisposeInstance(texture_);
        on_load_failed_ = null;
        banner_0 = null;
        banner_1 = null;
        texture_ = null;
    }
}
