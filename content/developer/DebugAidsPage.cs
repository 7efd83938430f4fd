using Zarvo.Engine;
using static Zarvo.Content.DeveloperKit;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The switches of the debug aids, below a dark field on which the score board can be read.</summary>
static class DebugAidsPage
{
    [Template(debug.DebugAids.kPrefabName)]
    public static Node Make() => Page(
    [
        Plate("", 640, 200, 0, Palette.Ink).WithChildren(Label("frame_rate", "", Heavy(24).White, 260).AtRight(24)),
        .. Grid(2,
        [
            Action("safe_area", "Safe area"), Action("score_board", "Score board"), Action("resource_list", "Count resource paths"),
            Action("auto_touch", "Random taps, until you click", Tone.Coral),
        ]),
    ]);
}
