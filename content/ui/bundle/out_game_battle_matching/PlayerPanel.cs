using com.outgame.battle.common;
using view.common;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static System.FormattableString;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The card below a player in the stadium, and the mark for a place that is still free.</summary>
static class PlayerPanel
{
    /// <summary>The colours of the grades E to S.</summary>
    static readonly Tone[] gradeTones = [Tone.Green, Tone.Green, Tone.Blue, Tone.Blue, Tone.Coral, Tone.Gold];

    [Template(UserInfoSystem.PrefabName)]
    public static Node Make() => Area("", 256, 100).WithChildren(
    [
        Picture("now_matching_number_bg", Shapes.Draw("""
            <circle cx="75" cy="75" r="71" fill="#22304A" fill-opacity="0.45" stroke="#FFFFFF" stroke-width="6" stroke-dasharray="16 11.9"
                    stroke-linecap="round"/>
            """, 150, 150), 150, 150).Shifted(down: -140).Idles(Idle.Bob).WithChildren(Label("now_matching_number_text", "", Heavy(56).White, 120)),
        Pill("now_matching_bg", 240, 60, Palette.Ink.WithAlpha(0.72f)).AtTop(0).WithChildren(
            Area("indicator_root").AtLeft(-16).Scaled(1.8f), Label("now_matching_text", "", Heavy(26).White, 168).AtRight(14)),
        Picture("user_info_bg", Face(), 256, 100).WithShadow(),
        Area("flag_root", 40, 30).At(18, 13).WithChildren(Picture("flag_image", null, 40, 30).WithShadow(2).With(new NationalFlagView())),
        NameLabel("user_name_text", Heavy(26).Left, 180).At(66, 9),
        Treasure("user_info_icon", "trophy_gold", 28).At(78, 56), Label("user_info_text", "", Heavy(26).Left, 110).At(112, 52),
        .. COMOutGameBattleCommonUserInfoBase.Ranks.Select((name, grade) => Picture(name, Shield(name[^1], gradeTones[grade]), 56, 66).At(-38, 36)),
        Tag("user_info_you", TypeBattle.e_Battle_You, 88, Tone.Blue).At(-44, -26).Tilted(8),
        Picture("user_info_cupin_bg", Plaque(), 150, 40).AtBottomRight(-92, 4).Tilted(8)
            .WithChildren(Label("user_info_cupin_text", "", Heavy(22), 136)),
    ]);

    static RectNode Scaled(this RectNode node, float factor)
    {
        node.Scale = new(factor, factor, 1);
        return node;
    }

    /// <summary>The card with a hollow for the rating, as one picture.</summary>
    static Sprite Face() => Shapes.Draw(
        Shapes.Box(0, 0, 256, 100, 24, Palette.Edge) + Shapes.Box(0, 0, 256, 96, 24, Colour.White)
        + Shapes.Box(16, 51, 224, 36, 18, "#D3DEEC") + Shapes.Box(16, 54, 224, 34, 17, "#EDF3FA"), 256, 100);

    static Sprite Plaque() => Shapes.Draw(Shapes.Box(0, 0, 150, 40, 20, Colour.White) + Shapes.Box(3, 3, 144, 34, 17, Tone.Gold.Face), 150, 40);

    static Sprite Shield(char grade, Tone tone)
    {
        var (letter, box) = Font.Default.Trace($"{char.ToUpperInvariant(grade)}", 30, bold: true);
        return Shapes.Draw(Invariant($"""
            <path d="M28 3L53 12V34Q53 54 28 63Q3 54 3 34V12Z" fill="{Shapes.Hex(tone.Face)}" stroke="#FFFFFF" stroke-width="4"
                  stroke-linejoin="round"/>
            <g transform="translate({28 - box.Centre.X} {32 - box.Centre.Y})">
              <path d="{letter}" stroke="{Shapes.Hex(tone.Outline!.Value)}" stroke-width="6" stroke-linejoin="round"/>
              <path d="{letter}" fill="#FFFFFF"/>
            </g>
            """), 56, 66);
    }
}
