/*
 * Builds interface nodes for the older HUDs in code: a steering wheel, a wind arrow, banners and a
 * debug panel. The methods marked with Template name the path they serve, and further arguments
 * there become the method's own, so one Banner method yields four cut-ins. SteeringWheel and
 * Touchable carry no path and are called directly by other code in the assembly.
 */
using kx.frontend.gui;
using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The pieces that the two older HUDs share, their banners, and the developer's panel.</summary>
public static class LegacyPieces
{
    public const string DebugPanelPath = "gui_prefab/ingame/debug_hud";
    const string CutIns = "gui_prefab/ingame/cutin/";

    /// <summary>A wheel with a hole in its middle and a pointer at its top.</summary>
    internal static RectNode SteeringWheel(string name, float size) => Picture(name, Shapes.Draw("""
        <circle cx="170" cy="170" r="142" fill="none" stroke="#22304A" stroke-opacity="0.72" stroke-width="52"/>
        <circle cx="170" cy="170" r="142" fill="none" stroke="#FFFFFF" stroke-opacity="0.5" stroke-width="20" stroke-dasharray="4 20.78"/>
        <circle cx="170" cy="170" r="167" fill="none" stroke="#FFFFFF" stroke-width="5"/>
        <path d="M170 10L192 46H148Z" fill="#FFC233" stroke="#FFC233" stroke-width="8" stroke-linejoin="round"/>
        """, 340, 340), size, size).Touchable();

    /// <summary>
    /// Changes the node's existing Widget and returns the same node, so that it can end a chain of
    /// calls. The node must already have a Widget.
    /// </summary>
    internal static RectNode Touchable(this RectNode node)
    {
        node.Get<Widget>().TakesTouches = true;
        return node;
    }

    /// <summary>The wind arrow of the present HUD, sized for a view that is 10 units high.</summary>
    [Template("ui/ortho/wind")]
    public static Node WindArrow()
    {
        var arrow = HudModels.WindArrow();
        arrow.Scale = Vec3.One * 0.02f;
        return new Node().WithChildren(arrow);
    }

    /// <summary>
    /// Shares its path with the arrow's node; the two differ in return type. The material is taken
    /// from a newly built arrow, whose top node must hold the MeshDrawer.
    /// </summary>
    [Template("ui/ortho/wind")]
    public static Material WindMaterial() => HudModels.WindArrow().Get<MeshDrawer>().Material!;

    /// <summary>
    /// The word is fully opaque after 0.1 seconds but still grows until 0.3, and the clip then
    /// holds it until 1.2.
    /// </summary>
    [Template(CutIns + "game_start/game_start_cutin", "Start!", "#FFD24A")]
    [Template(CutIns + "game_goal/game_goal_cutin", "Cup in!", "#FFD24A")]
    [Template(CutIns + "game_hole_in_one/game_hole_in_one_cutin", "Hole in one!", "#FF8FA8")]
    [Template(CutIns + "game_gameover/game_gameover_cutin", "Game over", "#A9BAD2")]
    public static Node Banner(string words, string colour) => CanvasRoot(Lettering.Word("word", words, 88, y: 160, foot: colour).Tilted(6))
        .WithAnimator(Motions.InOut(
            Motions.Fade(0, 1, 0.1f, length: 1.2f).Move("word", Animated.Scale, (0, 0.2f), (0.3f, 1, Ease.Back)), Motions.Fade(1, 0, 0.15f)))
        .With(new RootCanvasBase(), new kx.frontend.asm.ASM());

    [Template(DebugPanelPath)]
    public static Node DebugPanel()
    {
        string[] buttons = ["left", "right", "retire", "retry", "gimmick_guide", "long_guide"];
        // The buttons fill two columns from left to right, with gaps of 16. Button 3, "retry",
        // lands at x 24 + 304 = 328 and y 704 + 104 = 808. The third row ends at 1000, so a
        // seventh button would run into the switch at 1030.
        return CanvasRoot([
            DropdownList("ability_list", 288).At(24, 604),
            Command("play_ability").At(328, 600),
            .. buttons.Select((name, i) => Command(name).At(24 + i % 2 * 304, 704 + i / 2 * 104)),
            Switch("shoot_toggle").At(24, 1030),
            SliderBar("shoot_power", 420, 1).At(168, 1016)]).With(new RootCanvasBase());

        // The node keeps the raw name, and only the label loses its underscores: "long_guide"
        // reads "long guide".
        static RectNode Command(string name) => PushButton(name, name.Replace('_', ' '), Tone.White, 288, 88, 28).WithoutLock();
    }
}
