using apinetwork;
using Zarvo.Engine;

namespace com.popup.profile;

/// <summary>Fills in the name, the character and the flag of a profile.</summary>
public sealed class UserInformation : Component
{
    readonly character.ThumbnailRender thumbnail_render_ = new();
    UserInformationView? view_;

    public void InitializeView(UserInformationView view) => view_ = view;

    /// <summary>False when the character's picture cannot be made; name and flag are shown all the same.</summary>
    public bool SetUser(UserBasicInfo info)
    {
        if (view_ == null) return false;
        view_.user_name_text.Content = outgame.ranking.ScoreText.NameOf(info);
        view_.national_flag.SetId(info.countryId);
        return thumbnail_render_.RequestCreatingThumbnail(info.charaId, (success, texture) =>
        {
            if (success && view_?.user_thumbnail_icon_image is { } image)
            {
                image.Texture = texture;
                image.Colour = Colour.White;
            }
        });
    }

    protected override bool BeforeLoad() => thumbnail_render_.SetKernelThumbnailFactory();

    protected override bool WaitLoading()
    {
        Process();
        return thumbnail_render_.condition == Conditions.Process || thumbnail_render_.IsFailed();
    }

    protected override void Process() => thumbnail_render_.UpdateCOM();

    protected override void Term()
    {
        view_ = null;
        thumbnail_render_.Shutdown();
    }
}
