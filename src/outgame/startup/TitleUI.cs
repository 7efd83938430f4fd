/*
 * Fills the title canvas with version, user id and language, and turns clicks into the callbacks
 * that the title scene assigns. BeforeLoad names the prefab, AfterLoad checks its view and
 * connects the buttons, and their clicks pass through CallBackUtil, which lets them on only after
 * PlayIn has set enableButton_.
 */
using System.Globalization;
using com.gui;
using com.outgame.gui;
using kx.gameplay.language;
using view;

namespace com.outgame.title;

/// <summary>The canvas of the title scene. Its buttons act once it has played in.</summary>
public class UI : CanvasBase
{
    public const string PrefabName = "ui/title/title";
    const int kCommitIdLength = 5;

    readonly UIAnimationPlayer animationPlayer_ = new();
    bool enableButton_;

    public Action? onTapStart, onCacheClear, onSendMail, onChangeLanguage, onAccountLinkage;

    public TitleView? View { get; private set; }

    public void PlayIn(Action? onCompleted) => animationPlayer_.PlayIn(() =>
    {
        onCompleted?.Invoke();
        // A click before this point runs no callback; CallBackUtil only resets the button control,
        // so that the next click can count.
        enableButton_ = true;
    });

    public void PlayOut(Action? onCompleted) => animationPlayer_.PlayOut(onCompleted);

    protected override bool BeforeLoad()
    {
        canvas_base_prefab_path_ = PrefabName;
        return true;
    }

    protected override bool AfterLoad()
    {
        // Checked before anything is used, so the lines below can rely on every widget that
        // IsValid lists.
        if (!canvas_base_canvas_!.TryGet<TitleView>(out var view) || !view.IsValid() || !animationPlayer_.Initialize(canvas_base_animator_))
            return false;
        View = view;
        canvas_base_canvas_.SetVisible(true);
        // The handlers read the callback fields at the moment of the click, so the scene can
        // assign them after this method has run.
        view.BgMat.Clicked += () => CallBackUtil(onTapStart);
        view.LeftBtn.Clicked += () => CallBackUtil(onCacheClear);
        view.CenterBtn.Clicked += () => CallBackUtil(onSendMail);
        view.RightBtn.Clicked += () => CallBackUtil(onChangeLanguage);
        view.AccountBtn.Clicked += () => CallBackUtil(onAccountLinkage);

        // An id such as 0123456789 is shown as (01234). A missing manifest or id gives an empty
        // text, and the brackets are then left out.
        var commit = string.Concat((kx.cloudbuild.EngineCloudBuildManifest.LoadFromJson()?.scmCommitId ?? "").Take(kCommitIdLength));
        view.VersionText.Content = $"ver{Zarvo.Engine.Platform.Version}" + (commit == "" ? "" : $" ({commit})");
        var userId = state.User.GetUserId();
        view.UserId.Content = userId.ToString(CultureInfo.InvariantCulture);
        view.UserIdContainer.Active = userId != 0;
        view.Language.SetTextId(MessageDefine.TypeDefine.e_Language, AppText.GetLanguage());
        return true;
    }

    protected override void CanvasTerm()
    {
        animationPlayer_.Shutdown();
        View = null;
    }

    void CallBackUtil(Action? callback)
    {
        if (enableButton_ && callback != null) callback();
        else ResetButtonControl();
    }
}
