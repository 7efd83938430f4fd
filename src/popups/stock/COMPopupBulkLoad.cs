/*
 * Runs a bundle download behind a popup and shows its progress. StartDownload keeps the loader and
 * starts it; ProcessContent then reads the loader's counters and sets the text and the bar. The
 * negative button stops the loader and asks the popup manager to close, while TermContent only
 * drops the references.
 */
using com.hud.popup;
using downloader;
using static kx.gameplay.language.MessageDefine;

namespace com.popup;

/// <summary>Shows how far the download of all bundles has come. Only its negative button stops the download.</summary>
public class COMPopupBulkLoad : Content
{
    PopupBulkLoadView? _view;
    AssetBundleAllLoad? _abLoad;

    public void StartDownload(AssetBundleAllLoad abLoad, Action<bool> onComplete) => (_abLoad = abLoad).Load(onComplete);

    public override void NotifyCompletedPlayIn() => _view?.Animator.Play("ui_in");

    public override void NotifyClickNegativeButton()
    {
        _abLoad?.Stop();
        // Without the loader ProcessContent returns early, so the last progress stays visible
        // while the popup plays out.
        _abLoad = null;
        _view?.Animator.Play("ui_out");
        kernel.Popup.RequestPlayOut();
    }

    protected override string GetPrefabName() => "ui/popup/content/option/content_download_loading";

    protected override bool InitializeUI()
    {
        _view = GetView<PopupBulkLoadView>();
        return true;
    }

    protected override void ProcessContent()
    {
        if (_abLoad == null || _view == null) return;
        var total = _abLoad.asset_bundle_total_num_;
        // With 50 of 200 bundles the ratio is 0.25, shown as 25.00; a total of zero keeps the bar
        // at 0 and shows the measurement text.
        var ratio = total > 0 ? _abLoad.downloaded_num_ / (float)total : 0;
        if (total > 0) _view.PercentText.SetTextId(TypeCommon.e_CommonPercent, $"{ratio * 100:0.00}");
        else _view.PercentText.SetTextId(TypeOption.e_DataDLDialogMeasurement);
        _view.BarSlider.Normalized = ratio;
    }

    protected override void TermContent()
    {
        _view = null;
        _abLoad = null;
    }
}
