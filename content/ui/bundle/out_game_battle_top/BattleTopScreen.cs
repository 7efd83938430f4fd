/*
 * Supplies two node trees and one texture, each under the template name in its attribute. Make
 * lays out the screen and Record the player's figures, with most texts left empty, so the widget
 * names from Gui and Title are the link to whatever fills them in. Banners draws its picture as
 * SVG and does not depend on the other two. No state is shared: Record relies on Figure for its
 * columns, and NamePitch concerns only the band of names in Make.
 */
using com.outgame.battle.top;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static System.FormattableString;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The battle top screen: the player's record, the banner, the band of stage names and the free match.</summary>
static class BattleTopScreen
{
    /// <summary>
    /// Both the width of a stage name and the step between two names, so neighbours touch without
    /// overlapping. The four slots are shifted by -232, 0, 232 and 464.
    /// </summary>
    const float NamePitch = 232;

    [Template(Gui.PrefabName)]
    public static Node Make() => ScreenRoot(
        Card("", 512, 274).AtTop(300).WithChildren(
            Picture(Gui.Banner0, null, 500, 261).AtTop(5),
            Area("", 502, 263).AtTop(4).With(IgnoreTouches(Sliced(Shapes.Frame, Colour.White))),
            Picture(Gui.Banner1, null, 308, 141).AtTop(-10), Treasure("", "trophy_gold", 120).AtBottom(32).Idles(Idle.Swell),
            Character(1001, 146, turn: 22, hopDelay: 0).AtBottomLeft(34, 18), Character(1002, 146, turn: -22, hopDelay: 0.5f).AtBottomRight(34, 18)),
        Area("", 640, 52).AtBottom(260).With(new Image { Colour = ((Colour)"#0F3568").WithAlpha(0.85f), TakesTouches = false }).WithChildren(
        [
            .. new[] { Gui.StageName0, Gui.StageName1, Gui.StageName2, Gui.StageName3 }.Select((name, slot) =>
                Label(name, "", Heavy(30).White, NamePitch).Shifted(right: (slot - 1) * NamePitch).With(new CustomOutline { outlineCount = 0 })),
            Tag(Gui.StageTextBG, "", 120, Tone.Purple).TextNamed(Gui.StageText).At(24, -32).Tilted(4),
        ]),
        BlankButton(Gui.FreeMatchButton, Tone.White, 288, 88, 24,
            Icon("", "users-three-fill", Palette.Sea, 40).AtLeft(24), Label(Gui.FreeMatchButtonText, "", Heavy(28), 200).AtRight(16))
            .WithoutLock().AtBottom(162).Enters(Entrance.Last));

    /// <summary>
    /// The title text stands at 78, 115 because BattleTitleBar puts its pennant at 0, 108 and the
    /// text at 78, 7 within it. Move one and the other has to follow.
    /// </summary>
    [Template(Title.PrefabName)]
    public static Node Record() => Area("", 640, 1136).WithChildren(
        Label(Title.TitleText, "", Heavy(36).On(Tone.Purple).Left, 150).At(78, 115),
        PushButton(Title.RankingButton, "", Tone.White, 200, 88, 26, "ranking").AtTopRight(24, 100),
        Card("", 592, 92).AtTop(196).WithChildren(
            Label("", TypeBattle.e_Battle_RankMatch, Heavy(22), 100, lines: 2).AtLeft(12).Shifted(down: -2),
            Well("", 456, 72).AtRight(14).Shifted(down: -2).WithChildren(
                Figure(Title.BattleNumText, Title.BattleNum, -1), Figure(Title.WinNumText, Title.WinNum, 0),
                Figure(Title.TrophyText, Title.TrophyNum, 1))));

    /// <summary>
    /// The texture of the banners. The upper 280 rows have rays in the colours of the two teams, the lower left corner the name of the cup.
    /// </summary>
    [Template(Banner.BannerTextureName)]
    public static Texture Banners()
    {
        // Each of the 18 wedges starts at the origin and is 72 wide at a distance of 420, which is
        // close to 10 degrees. With a step of 20 degrees, rays and gaps are about equally wide.
        var rays = string.Concat(Enumerable.Range(0, 18).Select(i => $"""<path d="M0 0L-36 -420H36Z" transform="rotate({i * 20})"/>"""));
        var (name, box) = Font.Default.Trace("Island Cup", 50, bold: true);
        // Invariant keeps a decimal point in the traced coordinates, since a decimal comma would
        // change the meaning of the SVG. The clip path stops rays and glow at row 280; from their
        // centre at row 180 they would otherwise run into the name. Subtracting the centre of the
        // box puts the middle of the name at 140, 448. Its last path has no stroke and covers the
        // inner half of the outline, leaving 5 units visible around the letters.
        return Shapes.Draw(Invariant($"""
            <clipPath id="banner"><rect width="512" height="280"/></clipPath>
            <radialGradient id="glow"><stop stop-color="#FFFFFF" stop-opacity="0.6"/><stop offset="1" stop-color="#FFFFFF" stop-opacity="0"/>
            </radialGradient>
            <g clip-path="url(#banner)">
              <rect width="512" height="280" fill="#FFBA3D"/><path d="M0 0H290L222 280H0Z" fill="#7653DD"/>
              <g transform="translate(256 180)" fill="#FFFFFF" fill-opacity="0.18">{rays}</g><circle cx="256" cy="180" r="210" fill="url(#glow)"/>
            </g>
            <g transform="translate({140 - box.Centre.X} {448 - box.Centre.Y})" stroke="#22304A" stroke-width="10" stroke-linejoin="round">
              <path d="{name}" transform="translate(0 3)"/><path d="{name}"/><path d="{name}" fill="#FFFFFF" stroke="none"/>
            </g>
            """), 512, 512).Texture.Copy();
    }

    /// <summary>
    /// Column runs from -1 to 1 and gives an x of -150, 0 or 150, so three figures take 450 of the
    /// 456 units of the well. Caption and number are widget names, not texts.
    /// </summary>
    static RectNode Figure(string caption, string number, int column) => Area("", 150, 72, x: column * 150).WithChildren(
        Label(caption, "", Heavy(22).Muted, 146).AtTop(3), Label(number, "", Heavy(32), 146).AtBottom(-1));
}
