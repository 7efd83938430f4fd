/*
 * Builds the footer in one pass: the shore stays still while the bar with its three buttons rises
 * over it. The canvas is then given the header's priority. Captions and price start empty and are
 * reached through the names in LegacyFooter.
 */
using Zarvo.Engine;
using static com.outgame.basic.LegacyFooter;
using static Zarvo.Content.Kit;
using Role = com.hud.ButtonAttribute.Attribute;

namespace Zarvo.Content;

/// <summary>
/// The footer of the battle screens, whose green button shows a price. Code writes captions for the side buttons, but their pictures say enough.
/// </summary>
static class BattleFooterBar
{
    [Template(PrefabName)]
    public static Node Make()
    {
        // The two side captions exist but are switched off, so a lookup by name still finds them.
        // Heart and coin occupy the same spot in the price pill and overlap unless one of them is
        // hidden.
        var root = ScreenRoot(
            FooterBar.Shore().Enters(Entrance.None),
            SafeArea("", Area("bar", 640, 148).AtBottom(0).Enters(Entrance.Rise).WithChildren(
                RoundButton(BackButton, "arrow-left", 96).Sounds(Role.Cancel).WithoutLock().AtBottomLeft(24, 24),
                Label(BackText, "", Heavy(22), 136).SwitchedOff(),
                FooterBar.CharacterButton(CharaButton, CharaButtonIcon).WithoutLock().AtBottomRight(24, 24),
                Label(CharaText, "", Heavy(22), 136).SwitchedOff(),
                BlankButton(PlayButton, Tone.Green, 320, 116, 32,
                    Label(PlayText, "", Heavy(40).On(Tone.Green), 280).Shifted(down: -20),
                    Pill(PlayButtonNumBG, 128, 38, Tone.Green.Outline!.Value).Shifted(down: 28).WithChildren(
                        Treasure(PlayButtonHeartIcon, "heart", 40).AtLeft(2), Treasure(PlayButtonCoinIcon, "coin", 40).AtLeft(2),
                        Label(PlayButtonNumText, "", Heavy(26).White, 78).AtRight(8))).Sounds(Role.Play).WithoutLock().AtBottom(24))));
        root.Get<Canvas>().Order = (int)rna.OutGame.Priority.Header;
        return root;
    }
}
