/*
 * Lays out the download popup: a cloud, a bar and a text for the percentage. The cloud bobs on a
 * child of the animated node, so the two motions do not drive the same node.
 */
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The progress of the download of all bundles.</summary>
static class DownloadContent
{
    [Template("ui/popup/content/option/content_download_loading")]
    public static Node Make() => PopupBody(CuteWidth, 236,
        Area("Animator", 96, 96).AtTop(12).WithChildren(Sticker("", "cloud-arrow-down", Palette.Shallows, 96).Idles(Idle.Bob))
            .WithAnimator(Motions.InOut()),
        Progress("BarSlider", 440).AtTop(120),
        Label("PercentText", TypeOption.e_DataDLDialogMeasurement, Heavy(28), 440).AtTop(164))
        .WithView<PopupBulkLoadView>();
}
