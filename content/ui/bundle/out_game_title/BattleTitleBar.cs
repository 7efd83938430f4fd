/*
 * Builds the pennant, raises its canvas to the header's priority and then adds the states that
 * bring it in and out.
 */
using Zarvo.Engine;
using static com.outgame.basic.Title;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The purple pennant of the battle screens, with an icon before its text.</summary>
static class BattleTitleBar
{
    [Template(PrefabName)]
    public static Node Make()
    {
        var icon = Sticker(TitleIcon, "flag-pennant", Palette.Stop, 48).At(20, 10)
            .With(new CustomMultiImage { SpriteList = [Art.Sticker("sword", Palette.Attention)] });
        var root = ScreenRoot(Area(TitleRoot, 640, 1136).Enters(Entrance.FromLeft).WithChildren(
            Picture("", Shapes.Pennant(Tone.Purple, 260), 260, 74).WithShadow().At(0, 108)
                .WithChildren(icon, Label(TitleText, "", Heavy(36).On(Tone.Purple).Left, 150).At(78, 7))));
        root.Get<Canvas>().Order = (int)rna.OutGame.Priority.Header;
        // The title's states reuse the entrance and exit clips of the animator that the root
        // already has, so the root must be built first. TitleOut passes on to TitleNone, which
        // keeps the pennant hidden.
        var clips = root.Get<Animator>().Controller!.Clips;
        return root.WithStates(
            new(TitleIn, clips["ui_in"]) { Next = "shown" }, new(TitleOut, clips["ui_out"]) { Next = TitleNone }, new(TitleNone, Motions.Hidden));
    }
}
