using com.applicationtext;
using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The fades, the touch filter and the ground behind the logo.</summary>
public static class ShellTemplates
{
    public static void Add()
    {
        Assets.Add("ui/filter/filter", () => new Template(Stretch("filter").With(new Canvas())
            .WithChildren(Stretch("image_filter").With(new Image { Colour = Colour.Clear }, new com.tutorial.COMTutorialFilter()))));
        Assets.Add("ui/bundle/starting_logo", () => new Template(Stretch("starting_logo").With(new Canvas())
            .WithChildren(Stretch("ground").With(new Image { Colour = Palette.SkyTop }))));
        foreach (var name in (string[])["wipe_to_ingame", "wipe_to_outgame", "fade_under", "fade_center"])
            Assets.Add("ui/loading/loading_" + name, () => new Template(Cover()));
        Assets.Add("ui/loading/loading_fade_with_tips", () =>
        {
            RectNode banner = Area("banner", 400, 300).With(new Image()), left = QuietButton("left", "<", -160, -400),
                right = QuietButton("right", ">", 160, -400), title = Label("title", y: 300).With(new ApplicationText()),
                text = Label("text", y: -240).With(new ApplicationText());
            return new Template(Cover().WithChildren(banner, left, right, title, text).With(new com.fade.COMFadeFadeWithTipsView
            {
                BannerImage = banner.Get<Image>(), LeftButton = left.Get<Button>(), RightButton = right.Get<Button>(),
                Title = title.Get<ApplicationText>(), Desc = text.Get<ApplicationText>(),
            }));
        });
    }

    static RectNode Cover() => Stretch("")
        .With(new Canvas(), new Animator { Controller = Motions.InOut() }, new kx.frontend.gui.StateMachineBase(), new kx.frontend.asm.ASM())
        .WithChildren(Stretch("cover").With(new Image { Colour = Palette.SkyTop }));
}
