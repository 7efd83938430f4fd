using view;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine.TypeDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The share popup: the picture, the two networks and the message.</summary>
static class ShareContent
{
    [Template(com.popup.share.PopupShare.PrefabName)]
    public static Node Make()
    {
        var message = Label("", "", Regular(26).Left, 500, lines: 3);
        var hint = Label("", (e_Etc, 657), Regular(26).Muted.Left, 500);
        var field = Area("ShareMessageText", 544, 132).WithChildren(message, hint).With(
            Sliced(Shapes.Slab(Tone.OnCream), Colour.White), new TextField { Label = message.Get<Text>(), Hint = hint.Get<Text>(), Limit = 280 });
        var label = Heavy(32).On(Tone.Green);
        return PopupBody(SimpleWidth, 664,
                Well("", 544, 364, onCream: true).AtTop(20).WithChildren(TextureSlot("RawImageShareThumbnail", 512, 336)),
                Service("TwitterService", "twitter-logo", Palette.Shallows, 635, 655).At(24, 402),
                Service("FacebookService", "facebook-logo", Palette.Sea, 636, 656).AtTopRight(24, 402),
                field.AtTop(516), Area("GuardButton", 544, 132).AtTop(516).AsButton().WithoutLock())
            .WithFooter(136,
                BlankButton("ButtonConfig", Tone.White, 96, 96, 24, Sticker("", "gear", Palette.Muted, 56)).AtLeft(24),
                BlankButton("ButtonSubmit", Tone.Green, 432, 96, 24,
                    Label("TwitterPostButton", (e_Etc, 653), label, 400), Label("FacebookPostButton", (e_Etc, 654), label, 400).Hidden()).AtRight(24))
            .WithView<OutGamePopupShareView>();
    }

    static RectNode Service(string name, string icon, Colour tint, int nameText, int kindText)
    {
        var ring = Area("ForcusImage").Inset(-4).With(IgnoreTouches(Sliced(Shapes.Ring(28, 6), Tone.Gold.Face)));
        var tick = Picture("SelectedAnimator", Shapes.Ticked, 36, 36).AtTopRight(-8, -12).WithAnimator(Motions.InOut());
        return Area(name, 264, 96).WithChildren(Card("SelectButton", 264, 96, Tone.OnCream).AsButton().WithChildren(
                Sticker("", icon, tint, 56).AtLeft(12).Shifted(down: -2), Label("", (e_Etc, nameText), Heavy(28).Left, 180).At(76, 10),
                Label("", (e_Etc, kindText), Regular(22).Muted.Left, 180).At(76, 48)), ring, tick)
            .WithView<OutGamePopupShareServceCellView>();
    }
}
