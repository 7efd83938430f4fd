/*
 * Tries out widgets in an app without a window: buttons, toggles, sliders, text fields, dropdowns,
 * labels and the triangles drawn for them. A typical test makes the app, builds a screen with
 * Screenful and Box, puts in touches or keys, steps the app and then looks at the widget or at
 * what its events told. The app comes before the input because Press and the key tests reach it
 * through App.Current. Tests of shape count triangles: six corners make one letter or one plain
 * image.
 */
using Zarvo.Engine;
using static Zarvo.Tests.engine.Ui;

namespace Zarvo.Tests.engine;

public class WidgetTests
{
    /// <summary>
    /// Puts the press and the release with no step between them, so a field has to handle each key
    /// as it arrives and cannot rely on looking at held keys once a step.
    /// </summary>
    static void Press(KeyCode key)
    {
        App.Current.Touches.Keys.Put(key, true);
        App.Current.Touches.Keys.Put(key, false);
    }

    [Fact]
    public void A_button_shows_whether_it_can_be_used()
    {
        using var app = App.WithoutWindow();
        var button = new Button();
        var screen = Screenful(Box("button").With(button));
        var image = button.Get<Image>();
        var clicks = 0;
        button.Clicked += () => clicks++;

        app.Touch(0, TouchPhase.Began, Middle);
        app.Step();
        Assert.NotEqual(Colour.White, image.Tint);
        // A lock switches the button off. That ends the press, and the button looks normal.
        button.Enabled = false;
        // The tint is checked without a step, so switching off has to reset the look itself.
        Assert.Equal(Colour.White, image.Tint);
        // The finger lifts while the button is off, so the press that began before must not become
        // a click when it is on again.
        app.Touch(0, TouchPhase.Ended, Middle);
        app.Step();
        button.Enabled = true;

        button.Interactable = false;
        Assert.NotEqual(Colour.White, image.Tint);
        app.Tap("button");
        button.Interactable = true;
        // The group sits on the parent, so it blocks the button although the button's own
        // Interactable is true again.
        screen.Add(new WidgetGroup { Interactable = false });
        app.Tap("button");
        // This one count covers three cases: the press cut off by Enabled, the tap on a button
        // that is not interactable and the tap inside a blocked group.
        Assert.Equal(0, clicks);
        screen.Get<WidgetGroup>().Interactable = true;
        app.Tap("button");
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void A_texture_takes_one_place_in_the_atlas_however_many_sprites_show_it()
    {
        using var app = App.WithoutWindow();
        Texture picture = new(20, 20);
        for (var i = 0; i < 3; i++)
        {
            var icon = Box("icon");
            // Each pass wraps the same texture in a new sprite on a new screen. If places were
            // given by sprite, the atlas would hold three entries in place of one.
            icon.Get<Image>().Sprite = new(picture);
            Screenful(icon);
        }
        app.Step();
        Assert.Single(app.Layout.Atlas.Sprites);
    }

    [Fact]
    public void A_button_wakes_in_the_state_that_it_has()
    {
        using var app = App.WithoutWindow();
        var plain = new Button { Interactable = false };
        // The button picks its animation by state name, so the layer needs states with just these
        // names.
        var looks = new AnimatorLayer { new AnimatorState("Normal"), new AnimatorState("Pressed") };
        var moving = new Button();
        Screenful(Box("plain", 200).With(plain), Box("moving").With(new Animator { Controller = new() { Layers = { looks } } }, moving));
        app.Step();
        // This happens to the rows of a list: they are copied while inactive, and made usable before they are activated.
        plain.Node.Active = false;
        var copy = plain.Copy();
        copy.Interactable = true;
        copy.Node.Active = true;
        // The copy was taken from a button that looked unusable. Without a fresh look on waking it
        // would keep that tint.
        Assert.Equal(Colour.White, copy.Get<Image>().Tint);

        // The plain button stands 200 to the right and covers 150 to 250, so this touch meets the
        // moving one.
        app.Touch(0, TouchPhase.Began, Middle);
        app.Step();
        Assert.True(moving.Get<Animator>().State().Is("Pressed"));
        // The touch never ends. Going inactive has to drop the press, or the button would wake as
        // Pressed.
        moving.Node.Active = false;
        moving.Node.Active = true;
        app.Step();
        Assert.True(moving.Get<Animator>().State().Is("Normal"));
    }

    sealed class Broken : MeshEffect
    {
        protected internal override void Change(List<UiVertex> triangles) => throw new InvalidOperationException("broken");
    }

    [Fact]
    public void A_faulty_effect_stops_nothing_else()
    {
        using var lines = new LogLines();
        using var app = App.WithoutWindow();
        var screen = Screenful(Box("a").With(new Broken()), Box("b"));
        app.Step(2);
        // Two images of six corners each: the box with the faulty effect is still drawn.
        Assert.Equal(12, screen.Get<Canvas>().Picture.Vertices.Length);
        // Two steps were taken but one line is logged, so the failure is not reported again in the
        // second step. The line names the effect and the path of its node.
        Assert.Contains("Change of Broken on screen/a", Assert.Single(lines));
    }

    [Fact]
    public void Of_a_group_one_toggle_is_on()
    {
        using var app = App.WithoutWindow();
        var group = new ToggleGroup();
        Toggle a = new() { Group = group, IsOn = true }, b = new() { Group = group };
        Screenful(Box("a", -100).With(a), Box("b", 100).With(b)).Add(group);
        List<string> told = [];
        a.Changed += on => told.Add($"a {on}");
        b.Changed += on => told.Add($"b {on}");
        app.Tap("b");
        // The second tap meets the toggle that is already on. It stays on and tells nothing, so
        // the list still has two entries, with the one that went off first.
        app.Tap("b");
        Assert.Equal(["a False", "b True"], told);
        a.IsOn = true;
        Assert.False(b.IsOn);
        // IsOn is set before Group here, so joining a group while on has to switch the others off,
        // just as turning on inside the group does.
        var late = new Toggle { IsOn = true, Group = group };
        Assert.True(late.IsOn && !a.IsOn);
    }

    [Fact]
    public void A_slider_follows_the_finger_in_steps()
    {
        using var app = App.WithoutWindow();
        var handle = Box("handle", width: 0, height: 20);
        var slider = new Slider { Max = 10, WholeNumbers = true, Handle = handle };
        Screenful(Box("bar", width: 200).With(slider).WithChildren(handle));
        List<float> told = [];
        slider.Changed += told.Add;
        // The bar is 200 wide around x = 320, so it runs from 220 to 420. The touch at 282 is 62 /
        // 200 = 0.31 along, which is 3.1 of 10 and rounds to 3. The move far past the end is held
        // at 10.
        app.Touch(0, TouchPhase.Began, Middle + new Vec2(-38, 0));
        app.Step();
        app.Touch(0, TouchPhase.Moved, Middle + new Vec2(500, 0));
        app.Step();
        Assert.Equal([3, 10], told);
        slider.Value = 5;
        // Setting the same value again must tell nothing, so 5 appears once in the list.
        slider.Value = 5;
        Assert.Equal([3, 10, 5], told);
        // 5 of 10 is half of the bar, which puts the handle at 220 + 100 = 320.
        Assert.Equal(320, handle.WorldPosition.X, 0.01);
    }

    [Theory]
    [InlineData(false, 0, "12ab34", KeyCode.Enter, "12ab34", "12ab34")]
    [InlineData(true, 3, "12ab34", KeyCode.Enter, "123", "123")]
    [InlineData(false, 0, "12", KeyCode.Escape, "old", null)]
    public void Text_is_typed_into_the_field_that_was_tapped(bool digits, int limit, string typed, KeyCode end, string content, string? submitted)
    {
        using var app = App.WithoutWindow();
        // The label lies over the field, so it must let touches through for the tap to reach the
        // field.
        var field = new TextField { DigitsOnly = digits, Limit = limit, Content = "old", Label = new Text { TakesTouches = false } };
        Screenful(Box("field").With(field), new RectNode("label").With(field.Label));
        string? told = null;
        field.Submitted += text => told = text;
        app.Tap("field");
        Assert.True(field.HasFocus);
        // Three presses remove "old", which works because the cursor stands at the end after the
        // tap.
        for (var i = 0; i < 3; i++) Press(KeyCode.Backspace);
        App.Current.Touches.Take(new(WindowEventKind.Text, Text: typed));
        Press(end);
        app.Step();
        Assert.Equal((false, content, submitted, content), (field.HasFocus, field.Content, told, field.Label.Content));
        // The Escape that ended typing does not count as the back key.
        Assert.False(Keys.Released(KeyCode.Escape));
        // Now that no field has the focus, the same key does count as the back key.
        Press(KeyCode.Escape);
        app.Step(2);
        Assert.True(Keys.Released(KeyCode.Escape));
    }

    [Fact]
    public void Ctrl_counts_at_once_and_a_held_key_only_where_it_was_pressed()
    {
        using var app = App.WithoutWindow();
        Platform.Clipboard = "pasted";
        var field = new TextField();
        Screenful(Box("field").With(field));
        field.Focus();
        var keys = App.Current.Touches.Keys;
        keys.Put(KeyCode.Control, true);
        Press(KeyCode.V);
        // Control is already up again before any step, so the paste has to happen at the moment V
        // arrives.
        keys.Put(KeyCode.Control, false);
        Assert.Equal("pasted", field.Content);

        // Putting a key that is already down counts as a repeat: three of them turn "pasted" into
        // "pas".
        for (var i = 0; i < 3; i++) keys.Put(KeyCode.Backspace, true);
        Assert.Equal("pas", field.Content);
        for (var i = 0; i < 30; i++)
        {
            // The first Escape takes the focus away and the rest are repeats of the same press. As
            // the key went down inside the field, neither the repeats nor the release may count as
            // the back key.
            keys.Put(KeyCode.Escape, true);
            app.Step();
        }
        keys.Put(KeyCode.Escape, false);
        app.Step();
        Assert.False(field.HasFocus);
        Assert.False(Keys.Released(KeyCode.Escape));
    }

    [Theory]
    [InlineData("Ash", false), InlineData("WWWWWWWWWWWWWWWW", true)]
    [InlineData("ミスターグリーンのたかし", true)]
    public void A_name_that_is_too_long_ends_within_its_rectangle(string name, bool isShortened)
    {
        using var app = App.WithoutWindow();
        var label = new Text { Content = name, Size = 28, MinSize = 22, Shortens = true, Align = TextAlign.Left };
        Screenful(new RectNode("label", 200, 40).With(label));
        app.Step();
        List<UiVertex> triangles = [];
        label.Build(triangles);
        // Six corners make a letter, so fewer letters than runes means that some were left out.
        // Runes are counted and not chars, as a char can be half a character.
        Assert.Equal(isShortened, triangles.Count / 6 < name.EnumerateRunes().Count());
        Assert.True(triangles.Max(vertex => vertex.Position.X) <= label.Rect.Area.Max.X + 1);
    }

    [Theory]
    [InlineData("Netherlands", 1), InlineData("New Zealand", 2), InlineData("ニュージーランド", 2)]
    public void A_word_that_is_wider_than_its_lines_is_shown_smaller_and_not_cut(string name, int lines)
    {
        using var app = App.WithoutWindow();
        var label = new Text { Content = name, Size = 28, MinSize = 10, Wrap = true };
        Screenful(new RectNode("label", 130, 90).With(label));
        app.Step();
        List<UiVertex> triangles = [];
        label.Build(triangles);
        // Keeps the left edge of each letter in reading order. Where the next letter starts
        // further left than the one before, a new line has begun, so the lines are one more than
        // these jumps back.
        var letters = triangles.Chunk(6).Select(letter => letter.Min(corner => corner.Position.X)).ToArray();
        Assert.Equal(lines, 1 + letters.Zip(letters.Skip(1)).Count(pair => pair.Second < pair.First));
    }

    [Theory]
    [InlineData("🐵", 1), InlineData("👍🏽", 1), InlineData("❤️", 1), InlineData("👨‍👩‍👧", 3)]
    public void An_emoji_is_a_picture_and_what_only_changes_it_takes_no_room(string emoji, int pictures)
    {
        foreach (var isBold in (bool[])[false, true])
        {
            var size = new TextSettings(Size: 30, Bold: isBold);
            // The skin tone and the variation selector add no width. The family is three emoji
            // held together by zero-width joiners, and it measures as three pictures.
            Assert.Equal(pictures * Text.Measure("🐵", size).X, Text.Measure(emoji, size).X, 0.01);
            // U+FFFF is no character, so its outline is what the font shows for something that it
            // lacks. A different outline means that the emoji has a picture, in both weights.
            Assert.NotEqual(Font.Default.Trace("\uFFFF", 30, isBold).Path, Font.Default.Trace(emoji, 30, isBold).Path);
        }
    }

    [Fact]
    public void A_dropdown_opens_and_lets_choose()
    {
        using var app = App.WithoutWindow();
        var label = new Text();
        var dropdown = new Dropdown { Options = ["one", "two"], Label = label };
        Screenful(Box("field").With(dropdown).WithChildren(new RectNode("label").With(label)));
        // The label shows the first option as soon as the screen is built, without a step.
        Assert.Equal("one", label.Content);
        app.Tap("field");
        // Options are numbered from 0, so "option1" is "two" and gives the value 1.
        app.Tap("option1");
        Assert.Equal((1, "two", false), (dropdown.Value, label.Content, dropdown.IsOpen));
        app.Tap("field");
        // This touch is far from the field in the middle. It has to close the list without
        // choosing.
        app.Touch(0, TouchPhase.Began, new(10, 10));
        app.Touch(0, TouchPhase.Ended, new(10, 10));
        app.Step(2);
        Assert.False(dropdown.IsOpen);
    }

    [Fact]
    public void A_widget_that_moves_to_where_a_removed_node_stood_is_drawn_there()
    {
        using var app = App.WithoutWindow();
        var gap = new RectNode("gap") { Anchored = new(0, 200) };
        var box = Box("box");
        var screen = Screenful(gap, box);
        app.Step();
        gap.Destroy();
        box.Anchored = gap.Anchored;
        app.Step();
        // The gap has no image, so the first vertex belongs to the box. It is 100 wide and centred
        // on (0, 200), which puts its corner at -50 and 200 - 50 = 150.
        Assert.Equal(new(-50, 150, 0), screen.Get<Canvas>().Picture.Vertices[0].Position);
    }

    [Fact]
    public void Shared_pictures_are_drawn_together_and_once_more_when_they_change()
    {
        using var app = App.WithoutWindow();
        var textures = Enumerable.Range(0, 5).Select(_ => new Texture(16, 16)).ToArray();
        var sprites = textures.Select(t => new Sprite(t)).ToArray();
        var screen = Screenful();
        for (var i = 0; i < 500; i++)
            screen.WithChildren(new RectNode("icon", 16, 16).With(new Image { Sprite = sprites[i % 5] }, new Text { Content = "A" }));
        app.Step(2);
        var picture = screen.Get<Canvas>().Picture;
        // 500 images with five textures and 500 letters end up in one batch, although pictures and
        // letters alternate.
        Assert.Equal(1, picture.Batches.Length);
        var version = picture.Version;
        app.Step();
        Assert.Equal(version, picture.Version);
        // Changing a single pixel is enough to need a new picture, while the step before, with
        // nothing changed, kept the version.
        textures[0][0] = Colour.White;
        app.Step();
        Assert.NotEqual(version, picture.Version);
    }
}
