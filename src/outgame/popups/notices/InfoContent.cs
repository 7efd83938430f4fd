/*
 * Fills a popup with one notice and sizes its window to the text and banner. Open hands over the
 * notice, the banner if the caller has it, and the callback for the link before the content loads.
 * A banner that is not handed over is requested on load and then polled for in ProcessContent
 * until it arrives. The link button is shown only for scenes on a fixed list and leaves the change
 * of scene to the callback.
 */
using apinetwork.enums;
using kx.gameplay.language;
using view;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static kx.gameplay.language.MessageDefine.TypeDefine;
using static scene.IDs;

namespace com.popup.info;

/// <summary>Shows one notice, with a button to the screen to which it links.</summary>
public sealed class InfoContent() : ViewContent<PopupNoticeContentView>(PrefabName)
{
    public const string PrefabName = "ui/popup/content/notice/content_notice_content";

    /// <summary>The server chooses the link, so it may lead only to screens that a player reaches anyway.</summary>
    static readonly scene.IDs[] kLinkableScenes =
    [
        kHome, kTitle, kCharaSelect, kRoulette, kBattlePreLoad, kBattleTop, kSingleAreaSelect, kSingleCourseSelect, kSingleStageSelect,
        kSingleRanking, kSuperPlayList, kTourTop, kTourList, kTourRanking, kTourMission,
    ];

    /// <summary>
    /// Null until SetNoticeInfo, which must run before the content has loaded, because the loading
    /// step reads it without a check.
    /// </summary>
    Detail detail_ = null!;
    Sprite? sprite_;
    ResourceLoader? resourceLoader_;
    Action<scene.IDs, int>? onRequestTransitionScene_;

    public static void Open(Detail detail, Sprite? banner, Action<scene.IDs, int>? onRequestTransitionScene, Action? onClosed = null) =>
        PopupOpener.Simple<InfoContent>(TypeInfo.e_News_Title, (_, content) =>
        {
            content.SetNoticeInfo(detail, banner);
            content.OnRequestTransitionScene(onRequestTransitionScene);
        }, onClosed: onClosed);

    /// <summary>
    /// The cast accepts numbers that the enum does not define; they are not on the list either, so
    /// the result is false.
    /// </summary>
    public static bool IsLinkable(int sceneId) => kLinkableScenes.Contains((scene.IDs)sceneId);

    /// <summary>
    /// Updates and unknown types share text 102.
    /// </summary>
    public static string GetInformationTypeText(Summary notice) =>
        AppText.GetText(e_Info,
            (InformationType)notice.informationType switch { InformationType.eEvent => 103, InformationType.eBug => 104, _ => 102 });

    /// <param name="sprite">The banner; without one the popup loads it itself.</param>
    public void SetNoticeInfo(Detail detail, Sprite? sprite)
    {
        detail_ = detail;
        sprite_ = sprite;
    }

    public void OnRequestTransitionScene(Action<scene.IDs, int>? callback) => onRequestTransitionScene_ = callback;

    public override void NotifyCompletedLoadContent()
    {
        UpdateBanner(sprite_);
        if (sprite_ == null && detail_.HasBanner) resourceLoader_ = ResourceLoader.LoadRequest(detail_.imgPath);
        _view.newBaseImage.Node.Active = detail_.newFlg;
        _view.importantBaseImage.Node.Active = detail_.weightFlg;
        _view.contentTxt.Content = $"{GetInformationTypeText(detail_)} | {detail_.DateText}";
        _view.bodyTitleTxt.Content = detail_.title;
        _view.bodyContentTxt.Content = detail_.detail;
        _view.buttonSceneTransition.Node.Active = IsLinkable(detail_.transitSceneId);
        // This comes after the texts are set, because the height is measured from them.
        if (GetPopupContent(out var content)) content.FitWindow((RectNode)_view.scrollRect.Node, HeightOfPage());
    }

    public override void NotifyCompletedPlayIn() => _view.scrollRect.Normalized = new(0, 1);

    protected override void InitializeView(PopupNoticeContentView view)
    {
        view.returnBtn.Clicked += () => kernel.Popup.RequestPlayOut();
        view.buttonSceneTransition.Clicked += () =>
        {
            // Without a callback no scene is requested; only the button control is reset.
            if (onRequestTransitionScene_ == null) kernel.SceneManager.ResetButtonControl();
            else onRequestTransitionScene_((scene.IDs)detail_.transitSceneId, detail_.transitSceneStateId);
        };
    }

    protected override void ProcessContent()
    {
        // CreateInstance gives null until loading has finished. Once the sprite is set, the first
        // test ends the polling.
        if (sprite_ == null && resourceLoader_?.CreateInstance() is { } banner)
        {
            sprite_ = banner;
            UpdateBanner(banner);
        }
    }

    protected override void TermContent()
    {
        // Releases only the banner that this popup requested itself; one that was handed in
        // belongs to the caller's loader.
        resourceLoader_?.Term();
        resourceLoader_ = null;
        sprite_ = null;
        onRequestTransitionScene_ = null;
    }

    // The page is laid out only after this step, but its height is needed now.
    float HeightOfPage()
    {
        const float gap = 16;
        // Room for the banner is counted even if it is still loading, as the window is not fitted
        // again when it arrives. With a banner of 200, a title of 30 and a body of 400 the height
        // is 200 + 16 + 30 + 16 + 400 + 16 = 678; without a banner it is 462.
        var banner = detail_.HasBanner ? ((RectNode)_view.bannerRootImage.Node).Size.Y + gap : 0;
        return banner + _view.bodyTitleTxt.Needed.Y + gap + _view.bodyContentTxt.Needed.Y + gap;
    }

    void UpdateBanner(Sprite? sprite)
    {
        // The image is hidden while there is no sprite.
        _view.bannerRootImage.Sprite = sprite;
        _view.bannerRootImage.Node.Active = sprite != null;
    }
}
