/*
 * Lays out the share popup: the picture to be shared, a button for either network, the message
 * field and a footer with the settings and submit buttons. Make builds the field from two labels
 * and takes both network buttons from Service. Parts that replace one another lie in the same
 * place, with one of them hidden at the start.
 */
using view;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The share popup: the picture, the two networks and the message.</summary>
static class ShareContent
{
    [Template(com.popup.share.PopupShare.PrefabName)]
    public static Node Make()
    {
        // Message and hint are made before the field, because the TextField needs the Text
        // component of both and they are its children as well.
        var message = Label("", "", Regular(26).Left, 500, lines: 3);
        var hint = Label("", TypeEtc.e_ShareMessageHint, Regular(26).Muted.Left, 500);
        var field = Area("ShareMessageText", 544, 132).WithChildren(message, hint).With(
            Sliced(Shapes.Slab(Tone.OnCream), Colour.White), new TextField { Label = message.Get<Text>(), Hint = hint.Get<Text>(), Limit = 280 });
        var label = Heavy(32).On(Tone.Green);
        // GuardButton has the place and size of the message field and comes after it, so it lies
        // on top and takes the touches meant for the field while it is active; keep that order and
        // change both sizes together. In the submit button, the two labels also share one place,
        // and the one for Facebook starts hidden.
        return PopupBody(SimpleWidth, 664,
                Well("", 544, 364, onCream: true).AtTop(20).WithChildren(TextureSlot("RawImageShareThumbnail", 512, 336)),
                Row("", 16,
                    Service("TwitterService", "film-strip", TypeEtc.e_ShareMoving,
                        "twitter-logo", Palette.Shallows, TypeEtc.e_Twitter, TypeEtc.e_ShareTwitterKind),
                    Service("FacebookService", "image", TypeEtc.e_ShareFacebookKind,
                        "facebook-logo", Palette.Sea, TypeEtc.e_Facebook, TypeEtc.e_ShareFacebookKind)).AtTop(402),
                field.AtTop(516), Area("GuardButton", 544, 132).AtTop(516).AsButton().WithoutLock())
            .WithFooter(136, Row("", 16,
                BlankButton("ButtonConfig", Tone.White, 96, 96, 24, Sticker("", "gear", Palette.Muted, 56)),
                BlankButton("ButtonSubmit", Tone.Green, 432, 96, 24,
                    Label("TwitterPostButton", TypeEtc.e_ShareTwitterBtn, label, 400),
                    Label("FacebookPostButton", TypeEtc.e_ShareFacebookBtn, label, 400).Hidden())))
            .WithView<OutGamePopupShareView>();
    }

    /// <summary>A network to choose. Without one, the same button chooses only the kind of picture.</summary>
    static RectNode Service(string name, string pictureIcon, TypeEtc picture, string icon, Colour tint, TypeEtc network, TypeEtc kind)
    {
        // The ring is added after the button and so lies over it. It ignores touches, because
        // otherwise it would take the taps meant for the button. The inset of -4 makes it stand
        // out beyond the card.
        var ring = Area("ForcusImage").Inset(-4).With(IgnoreTouches(Sliced(Shapes.Ring(28, 6), Tone.Gold.Face)));
        var tick = Picture("SelectedAnimator", Shapes.Ticked, 36, 36).AtTopRight(-8, -12).WithAnimator(Motions.InOut());
        // Picture and Network fill the same card and Picture starts hidden, so the button first
        // shows the network. Showing one means hiding the other, or their texts overlap.
        return Area(name, 264, 96).WithChildren(Card("SelectButton", 264, 96, Tone.OnCream).AsButton().WithChildren(
                Area("Picture", 264, 96).Hidden().WithChildren(
                    Sticker("", pictureIcon, Palette.Attention, 56).AtLeft(12).Shifted(down: -2),
                    Label("", picture, Heavy(26).Left, 180, lines: 2).AtLeft(76).Shifted(down: -2)),
                Area("Network", 264, 96).WithChildren(
                    Sticker("", icon, tint, 56).AtLeft(12).Shifted(down: -2), Label("", network, Heavy(28).Left, 180).At(76, 10),
                    Label("", kind, Regular(22).Muted.Left, 180).At(76, 48))), ring, tick)
            .WithView<OutGamePopupShareServceCellView>();
    }
}
