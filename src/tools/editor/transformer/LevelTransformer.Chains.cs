using com.tessarunvald.level;
using kx.core.math;
using static com.tessarunvald.ui.DialLevelTransformer;

namespace com.tessarunvald.ui;

// The tools that drag the ends of a bumper, a conveyor or a way. They are offered only for a chain that is alone in the workspace.
public sealed partial class LevelTransformer
{
    const int kLoneChainId = 0;
    /// <summary>World units by which everything is drawn further away while an end is dragged, to show it above the finger.</summary>
    const double kViewOffset = 5;

    /// <summary>The tools by the name of their icon.</summary>
    readonly Dictionary<string, ChainTool> chain_tools_ = [];
    /// <summary>Names the tool for the chain in the workspace; null when there is none.</summary>
    string? chain_icon_;
    /// <summary>The place on the course under the finger that drags an end; null before its first step.</summary>
    Vector3? ground_;
    /// <summary>The pieces before the finger has come to another height; null when it has gone on from there.</summary>
    PieceSet? before_rise_;
    /// <summary>Where the finger has come to that height, and how far from the place before.</summary>
    (Vector3 place, double leap) rise_;

    sealed record ChainTool(Pivot pivot, EndPointer pointer, Func<Chain> get_chain, Func<Chain.Points, Vector3, bool> move_end);

    void AddChainTools()
    {
        AddChainTool(kBumper, AddTool<LevelBumper>(Childs.LevelBumper, kBumper), new(
            Add<PivotBumper>(Childs.PivotBumper), Add<LevelTranslatePointerForBumper>(Childs.LevelTranslatePointerForBumper),
            () => workspace.bumpers[kLoneChainId], (end, to) => workspace.TranslateBumperPoint(kLoneChainId, end, to)));
        AddChainTool(kConveyor, AddTool<LevelConveyor>(Childs.LevelConveyor, kConveyor), new(
            Add<PivotConveyor>(Childs.PivotConveyor), Add<LevelTranslatePointerForConveyor>(Childs.LevelTranslatePointerForConveyor),
            () => workspace.conveyors[kLoneChainId], (end, to) => workspace.TranslateConveyorPoint(kLoneChainId, end, to)));
        AddChainTool(kWay, AddTool<LevelWay>(Childs.LevelWay, kWay), new(
            Add<PivotWay>(Childs.PivotWay), Add<LevelTranslatePointerForWay>(Childs.LevelTranslatePointerForWay),
            () => workspace.ways[kLoneChainId], (end, to) => workspace.TranslateWayPoint(kLoneChainId, end, to)));
    }

    void AddChainTool(string icon, ToolPanel panel, ChainTool tool)
    {
        chain_tools_[icon] = tool;
        panel.CloseEvent += () => ShowEnds(false);
        tool.pointer.EndedEvent += EndDrag;
        tool.pointer.RequestCameraTransformEvent += _ =>
        {
            if (is_finger_in_the_way && camera_work.GetFront(out Vector3 front)) OffsetLevelRender(front * kViewOffset);
        };
    }

    void ShowEnds(bool visible)
    {
        var tool = chain_tools_[chain_icon_!];
        tool.pivot.SetEnable(visible);
        tool.pointer.SetEnable(visible);
        EndDrag();
        tool.pivot.SetPivotPoint(Pivot.Points.Free, MarkEnds(tool));
    }

    void EndDrag()
    {
        OffsetLevelRender(Vector3.zero);
        ground_ = null;
        before_rise_ = null;
    }

    void TakeChainStep()
    {
        if (chain_icon_ == null || chain_tools_[chain_icon_] is var tool && !tool.pointer.Begin()) return;
        tool.pointer.End();
        var place = tool.pointer.calc_translate_point;
        var ground = tool.pivot.SetPivotPoint(Pivot.Points.Free, place);
        // Past the side of a land the place under the finger jumps. A chain that just went on would run along that side.
        if (ground_ is { } last && !Scalar.FuzzyEqual(ground.y, last.y, Scalar.kEpsilon))
        {
            before_rise_ = workspace.GetPieces();
            rise_ = (place, (place - last with { y = 0 }).Length());
        }
        else if ((place - rise_.place).Length() > rise_.leap) before_rise_ = null;
        ground_ = ground;
        Change(() => (before_rise_ == null || workspace.Restore(before_rise_)) && LeadEnd(tool, place));
        MarkEnds(tool);
    }

    /// <summary>Drags the grabbed end to a place step by step. In one go it would keep the first direction, and go too far.</summary>
    bool LeadEnd(ChainTool tool, Vector3 place)
    {
        var end = tool.pointer.select_point;
        // Conveyors and ways are drawn by whole tiles, of two pieces each, from their start on. Turned inside of one, they would have a gap.
        var pieces = tool.get_chain() is Bumper ? 1 : 2;
        var half_tile = gameplay_parameter.level.half_tile_scale.x;
        // A number of points that ends with a tile. Chains of the game's own courses end with half of one, which goes first.
        var whole_count = end == Chain.Points.End ? 1 : tool.get_chain().point_count;
        tool.get_chain().GetSegmentDirection(end, out var outwards);
        var way = outwards * -pieces * half_tile;
        for (var left = Bumper.kCapacityPoint; left > 0 && tool.get_chain().GetPoint(end, out var at); left--)
        {
            // Dragged back, a chain loses one piece at a time. The other half of the tile goes the same way, wherever the finger is.
            var is_whole = (tool.get_chain().point_count - whole_count) % pieces == 0;
            if (is_whole) way = place - at;
            if (is_whole && way.Length() < pieces * half_tile) break;
            // Half a piece more is enough for a bumper's diagonal.
            if (!tool.move_end(end, at + way * Math.Min(1, (pieces + 0.5) * half_tile / way.Length()))) return false;
        }
        return true;
    }

    /// <summary>Tells markers and pointer where the ends are; the result is the place of the last marker.</summary>
    static Vector3 MarkEnds(ChainTool tool)
    {
        var chain = tool.get_chain();
        chain.GetPoint(Chain.Points.Start, out var start);
        chain.GetPoint(Chain.Points.End, out var end);
        // An end is grabbed where its marker is seen, which is on the ground. Past the rim there is none, and it is as high as the other one.
        end = tool.pivot.SetPivotPoint(Pivot.Points.End, end);
        start = tool.pivot.SetPivotPoint(Pivot.Points.Start, start with { y = end.y });
        end = tool.pivot.SetPivotPoint(Pivot.Points.End, end with { y = start.y });
        tool.pointer.SetPoints(start, end);
        return end;
    }

    void OffsetLevelRender(Vector3 translate)
    {
        course.GetRootLevel(out var course_root);
        workspace.GetRootLevel(out var workspace_root);
        Get<renderer.level.Grid>(COMs.RendererLevelGrid).GetRootGrid(out var grid_root);
        foreach (var node in chain_tools_.Values.Select(tool => tool.pivot.root_pivot).Concat([course_root, workspace_root, grid_root]))
            node?.Position = translate.ToEngine();
    }
}
