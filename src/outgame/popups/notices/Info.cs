/*
 * Lists the notices of one type at a time and opens a tapped one in a popup of its own. Lists and
 * details are loaded through the store, behind a loading cover. The store lives as long as this
 * popup and keeps the first successful reply, so changing tabs after that sends no new request.
 */
using apinetwork.enums;
using kx.frontend.gui;
using view;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;

namespace com.popup.info;

/// <summary>The list of notices, with a tab for each type.</summary>
public sealed class Info() : ViewContent<PopupNoticeView>(PrefabName)
{
    public const string PrefabName = "ui/popup/content/notice/content_notice";

    readonly InfoStore store_ = new();
    Action<scene.IDs, int>? onRequestTransitionScene_;

    public static void Open(Action<scene.IDs, int>? onRequestTransitionScene) =>
        PopupOpener.Simple<Info>(TypeInfo.e_News_Title, (_, list) => list.OnRequestTransitionScene(onRequestTransitionScene));

    /// <summary>Sets what the link of a notice calls, with its scene and that scene's state.</summary>
    public void OnRequestTransitionScene(Action<scene.IDs, int>? callback) => onRequestTransitionScene_ = callback;

    public override void NotifyCompletedLoadContent() => LoadSummaryList(InformationType.eUpdate);

    protected override void InitializeView(PopupNoticeView view)
    {
        view.tableViewController.SetContext(new(OnCellTap));
        foreach (var (tab, type) in new[] { (view.lBtn, InformationType.eUpdate),
            (view.cBtn, InformationType.eEvent), (view.rBtn, InformationType.eBug) })
            GuiUtility.AddToggleValueChangedEvent(tab, isOn =>
            {
                // The event also comes with false, for the tab that is switched off; only the
                // chosen tab may load.
                if (isOn) LoadSummaryList(type);
            });
    }

    protected override void TermContent() => onRequestTransitionScene_ = null;

    void LoadSummaryList(InformationType type) => LoadingCover.Show(() => store_.FetchInformationList((int)type, list =>
    {
        LoadingCover.Hide();
        // The reply can arrive after the popup was closed, so the cover is hidden in either case,
        // but the widgets are touched only while there is a view.
        if (!HasView) return;
        _view.tableViewController.ResetSummaryList(list);
        // A null list, from a failed request or a type that the reply lacks, counts as empty.
        _view.noData.Active = list is not { Count: > 0 };
    }));

    void OnCellTap(int informationId, Sprite? banner) => LoadingCover.Show(() => store_.FetchInformationDetail(informationId, detail =>
    {
        LoadingCover.Hide();
        // After a failed request the detail is null and the list simply stays open.
        if (HasView && detail != null) InfoContent.Open(detail, banner, onRequestTransitionScene_);
    }));
}
