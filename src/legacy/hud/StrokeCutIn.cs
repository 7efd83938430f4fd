/*
 * Shows the number of the current stroke on a banner. Init finds the root and the texts and calls
 * Term if one is missing, so com_canvas_ stays set only after a setup that worked, and a failed
 * Init can be tried again. SetStroke writes the number, and PlayAppear makes the root active and
 * plays it in.
 */
namespace com.ingame.hud;

/// <summary>The short banner with the number of the stroke.</summary>
public sealed class StrokeCutIn : Component
{
    const string kStrokeTextName = "shotcount_number", kStrokeUnitTextName = "shotcount_txt", kRootName = "shotcount_base_root";

    Node? root_;
    Text? stroke_text_;
    Canvas? com_canvas_;

    public bool Init(Canvas? com_hud)
    {
        if (com_hud == null || com_canvas_ != null) return false;
        com_canvas_ = com_hud;
        if (SetupComponents(com_hud.canvas?.root_canvas)) return true;
        Term();
        return Error("Failed to setup components");
    }

    public override bool InitialState()
    {
        SetStroke(1);
        return true;
    }

    /// <param name="stroke">From 1.</param>
    public bool SetStroke(int stroke)
    {
        // A refused number leaves the old one in the text.
        if (stroke < 1) return Error("invalid variable");
        stroke_text_?.Content = $"{stroke}";
        return stroke_text_ != null || Error("do not initialized");
    }

    public bool SetActive(bool is_active)
    {
        root_?.Active = is_active;
        return root_ != null || Error("do not initialized");
    }

    public bool PlayAppear()
    {
        if (com_canvas_ == null) return Error("do not initialized");
        // SetActive(false) may have hidden the root, so it is activated before the animation.
        SetActive(true);
        com_canvas_.Play("shot_number_ui_in");
        return true;
    }

    protected override void Term()
    {
        root_ = null;
        stroke_text_ = null;
        com_canvas_ = null;
    }

    bool SetupComponents(RootCanvasBase? canvas)
    {
        if (canvas == null) return Error("do not initialized");
        root_ = World.Find(kRootName);
        if (root_ == null) return Error("root not found");
        stroke_text_ = canvas.GetText(kStrokeTextName);
        // The unit text is looked up only to prove that it exists; no field keeps it.
        return stroke_text_ != null && canvas.GetText(kStrokeUnitTextName) != null || Error("text components not found");
    }
}
