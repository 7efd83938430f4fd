/*
 * Builds a sideways row of trophy cells by copying a template cell once for each record, and keeps
 * the cells and the two end arrows moving. SetRecords rebuilds the whole row, so it may be called
 * again with a new list. Process has to be called every frame, as it alone reads the scroll
 * position.
 */
using apinetwork;
using apinetwork.enums;
using Zarvo.Engine;

namespace com.popup.profile;

/// <summary>Fills a profile's row with one trophy for each area.</summary>
public sealed class SingleProgress(SingleProgressView view)
{
    /// <summary>The share of the way within which the row counts as being at its end.</summary>
    const float kEndShare = 0.05f;

    readonly List<SingleProgressCellView> cells_ = [];
    bool left_arrow_appeared_, right_arrow_appeared_;

    public void SetRecords(List<UserSoloAreaResultInfo> records)
    {
        foreach (var cell in cells_) cell.Node.Destroy();
        cells_.Clear();
        var width = ((RectNode)view.template_cell_view.Node).Size.X;
        foreach (var record in records)
        {
            var cell = (RectNode)view.template_cell_view.Node.Copy();
            // The count is read before the new cell is added, so with a width of 100 the third
            // cell lies 200 right of the template.
            cell.Anchored += new Vec2(cells_.Count * width, 0);
            cell.Active = true;
            cells_.Add(cell.Get<SingleProgressCellView>());
            cells_[^1].TrophyView.SetState(record.soloAreaId, (SoloUserAreaStatus)record.soloUserAreaStatus);
        }
        view.scroll_base_rect.Size = view.scroll_base_rect.Size with { X = cells_.Count * width };
        view.progress_scroll_rect.Normalized = Vec2.Zero;
    }

    public void Process()
    {
        foreach (var cell in cells_) cell.TrophyView.Process();
        // A row that fits into its scroll area has nowhere to scroll, so the arrows keep their
        // state.
        if (((RectNode)view.progress_scroll_rect.Node).Size.X >= view.scroll_base_rect.Size.X) return;
        var position = view.progress_scroll_rect.Normalized.X;
        ShowArrow(view.left_arrow_animator, ref left_arrow_appeared_, position > kEndShare);
        ShowArrow(view.right_arrow_animator, ref right_arrow_appeared_, position < 1 - kEndShare);
    }

    /// <summary>
    /// The trigger is sent only when the state changes; otherwise the animation would be set off
    /// again in every frame.
    /// </summary>
    static void ShowArrow(Animator arrow, ref bool appeared, bool isShown)
    {
        if (appeared != isShown) arrow.Trigger(isShown ? "ui_in" : "ui_out");
        appeared = isShown;
    }
}
