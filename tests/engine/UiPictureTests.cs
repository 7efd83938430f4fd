/*
 * Draws small screens into a texture with Picture.Of and checks single pixels of the result. Each
 * test builds its nodes inside the callback that it hands over, then reads the returned picture
 * through At with screen coordinates. Plain fills are compared exactly, while blended colours and
 * letters go through Near, which allows for rounding.
 */
using Zarvo.Engine;
using static Zarvo.Tests.engine.Ui;

namespace Zarvo.Tests.engine;

public class UiPictureTests
{
    /// <summary>
    /// The pixels lie row after row in one array, so x = 180, y = 568 is index 568 * Width + 180.
    /// </summary>
    static Colour At(Texture picture, int x, int y) => picture[y * picture.Width + x];

    [Fact]
    public void Widgets_cover_each_other_in_tree_order_and_are_cut_at_their_list()
    {
        var picture = Picture.Of(() =>
        {
            var content = new RectNode("content", 100, 400).With(new Image { Colour = "#00FF00" });
            Screenful(
                new RectNode("back", 300, 300).With(new Image { Colour = "#FF0000" }),
                new RectNode("list", 200, 200).With(new ScrollView { Content = content }).WithChildren(content),
                new RectNode("faded", 50, 50).With(new Image { Colour = "#0000FF" }, new WidgetGroup { Alpha = 0.5f }));
        });
        // 140 left of the middle is inside the back, which reaches 150, but outside the list,
        // which reaches 100. Likewise 90 down is still in the list and 110 is not, although the
        // content itself reaches 200. In the middle, blue at half alpha over opaque green gives
        // (0, 0.5, 0.5), without any red.
        Assert.Equal("#FF0000", At(picture, 320 - 140, 568));
        Assert.Equal("#00FF00", At(picture, 320, 568 + 90));
        Assert.Equal("#FF0000", At(picture, 320, 568 + 110));
        Assert.Equal(new Colour(0, 0.5f, 0.5f), At(picture, 320, 568), Near);
    }

    [Fact]
    public void Letters_are_drawn_in_their_colour_on_widgets_and_on_the_overlay()
    {
        var picture = Picture.Of(() =>
        {
            Screenful(new RectNode("text", 400, 200).With(new Text { Content = "■", Size = 200, Colour = "#FFC233" }));
            Overlay.DrawOverlay += Draw;
        });
        Assert.Equal("#FFC233", At(picture, 320, 568), Near);
        Assert.Equal("#FF0000", At(picture, 50, 1000), Near);
        Assert.Equal(Colour.Black, At(picture, 50, 800), Near);

        static void Draw(IOverlay overlay) => overlay.Text(new(0, 900, 200, 200), "■", "#FF0000", 100);
    }

    [Fact]
    public void A_large_drawing_is_shown_again_in_the_next_run()
    {
        var drawing = Sprite.FromSvg(
            "<svg xmlns='http://www.w3.org/2000/svg' width='600' height='600'><rect width='600' height='600' fill='#0f0'/></svg>"u8);
        // The sprite is made once, before the loop, so the second run has to draw one that an
        // earlier run has already used.
        for (var run = 0; run < 2; run++)
            Assert.Equal("#00FF00", At(Picture.Of(() => Screenful(new RectNode("sky", 600, 600).With(new Image { Sprite = drawing }))), 320, 568));
    }

    [Fact]
    public void A_question_that_was_hidden_when_the_atlas_ran_full_is_shown_whole()
    {
        var picture = Picture.Of(() =>
        {
            var question = Box("question", width: 200, height: 200);
            var other = Box("other", 0, -400);
            question.Get<Image>().Sprite = Square("#f00");
            other.Get<Image>().Sprite = Square("#0f0");
            Screenful(question, other);
            Canvas.LayoutNow();
            question.Active = false;
            var atlas = App.Current.Layout.Atlas;
            var version = atlas.Version;
            // Each pass gives the other box a size that it has not had yet (300, 299, 298 and so
            // on), so that the atlas has to take in more until its version changes. The question
            // is inactive meanwhile and must get a valid place again when it returns.
            for (var side = 300; atlas.Version == version; side--)
            {
                other.Size = new(side, side);
                Canvas.LayoutNow();
            }
            question.Active = true;
        });
        Assert.Equal("#FF0000", At(picture, 320, 568));

        static Sprite? Square(string colour) => Sprite.FromSvg(System.Text.Encoding.UTF8.GetBytes(
            $"<svg xmlns='http://www.w3.org/2000/svg' width='9' height='9'><rect width='9' height='9' fill='{colour}'/></svg>"));
    }

    /// <summary>
    /// The limit holds for the sum over three channels: 0.03 is between 7 and 8 steps of 255
    /// altogether. Alpha is not compared.
    /// </summary>
    static bool Near(Colour a, Colour b) => MathF.Abs(a.R - b.R) + MathF.Abs(a.G - b.G) + MathF.Abs(a.B - b.B) < 0.03f;
}
