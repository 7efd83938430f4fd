/*
 * Registers, under fixed asset paths, functions that each build a tree of nodes. The fades start
 * from Cover, which brings the canvas, the in-and-out animation and the coloured sheet, and the
 * one with tips puts its content on top of that. The filter and the logo's ground have no animator
 * and are built directly.
 */
using com.applicationtext;
using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The fades, the touch filter and the ground behind the logo.</summary>
public static class ShellTemplates
{
    public static void Add()
    {
        // The image is clear but stretched over its whole parent, which gives the filter an unseen
        // surface for touches to hit.
        Assets.Add("ui/filter/filter", () => new Template(Stretch("filter").With(new Canvas())
            .WithChildren(Stretch("image_filter").With(new Image { Colour = Colour.Clear }, new com.tutorial.COMTutorialFilter()))));
        Assets.Add("ui/bundle/starting_logo", () => new Template(Stretch("starting_logo").With(new Canvas())
            .WithChildren(Stretch("ground").With(new Image { Colour = Palette.SkyTop }))));
        foreach (var name in (string[])["wipe_to_ingame", "wipe_to_outgame", "fade_under", "fade_center"])
            Assets.Add("ui/loading/loading_" + name, () => new Template(Cover()));
        Assets.Add("ui/loading/loading_fade_with_tips", () =>
        {
            // Held in variables because each node is used twice: as a child of the cover, and as
            // the source of a component that the view refers to.
            RectNode banner = Area("banner", 400, 300).With(new Image()), left = Arrow("left", false).Shifted(-160, 400).WithoutLock(),
                right = Arrow("right", true).Shifted(160, 400).WithoutLock(), title = Label("title", "", Heavy(36), 500).Shifted(down: -300),
                text = Label("text", "", Regular(28), 500, lines: 3).Shifted(down: 240);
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
