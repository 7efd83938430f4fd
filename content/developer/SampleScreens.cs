/*
 * Builds the node trees of the sample screens, popups and test objects, and the Template
 * attributes tie each builder to the path under which its tree is known. Most screens are a
 * scrolling Page from DeveloperKit, a Strip of two buttons, or a CanvasRoot with its own layout,
 * while the contents of popups are areas without a canvas. The builders keep no state. Buttons
 * carry only a name and a caption, and behaviour comes from attached components and views. Many
 * names and sizes are taken from constants of the sample classes, so both sides stay in step.
 */
using kx.frontend.gui;
using particle2d;
using sample;
using sample.particle2d;
using sample.particle2devent;
using sample.popup;
using sample.scroll;
using sample.soundtest;
using Zarvo.Engine;
using static Zarvo.Content.DeveloperKit;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The screens of the samples, each of which tries one part of the engine.</summary>
static class SampleScreens
{
    [Template(SampleParticle2DView.kCanvas)]
    public static Node Particles() => CanvasRoot(Card("", Width, 200)
        .WithChildren(Action("button_back", "Behind", Tone.Blue, 3).AtLeft(64), Action("button_front", "In front", Tone.Gold, 3).AtRight(64)));

    /// <summary>
    /// The values after the path in each attribute become the arguments of this method, so one
    /// builder gives three objects. Order 0 also selects the sea colour, and any other order
    /// selects the coin colour. Effects.Look loads the star texture while the tree is built, so
    /// Effects.Add must have registered it before.
    /// </summary>
    [Template(SampleParticle2DView.kBackParticle, "back_particle", 0, true), Template(SampleParticle2DView.kFrontParticle, "front_particle", 2, true)]
    [Template(SampleParticle2DEventView.kParticle, "test_particle2d", 2, false)]
    public static Node Stars(string name, int order, bool playsAtOnce) =>
        new Node(name).With(new Particle2DSystemBase { sorting_order = order }, new ParticleSystem
        {
            Rate = 30, LifeTime = (1, 2), StartSpeed = (0.2f, 0.4f), StartSize = (0.1f, 0.2f), SizeOverLife = [0, 1, 1, 0], Spin = (-90, 90),
            StartColour = order == 0 ? Palette.Sea : Palette.Coin, Material = Effects.Look("star"), PlayOnStart = playsAtOnce,
        });

    [Template(SampleParticle2DEventView.kCanvas)]
    public static Node ParticleEvents()
    {
        // Taking the event's name from the method itself means that renaming the method cannot
        // leave the animations calling an old name. Both event strings below end in
        // "test_particle2d", the node name that Stars receives for kParticle, so they must change
        // together with it.
        const string Event = nameof(AnimationEventBase.EventArgumentString);
        var comes = Motions.Fade(0, 1, Motions.InSeconds).AddEvent(Motions.InSeconds, Event, "c-s-test_particle2d");
        // The event sits at time 0, at the start of the fade-out, while that of the fade-in waits
        // until the fade has ended.
        var goes = Motions.Fade(1, 0, Motions.InSeconds).AddEvent(0, Event, "e-test_particle2d");
        return CanvasRoot(Card("", Width, 200).WithChildren(Action("test_button", "Play out", Tone.Blue))).WithStates(
            new("hidden", Motions.Hidden), new("shown"), new("ui_in", comes) { Next = "shown" }, new("ui_out", goes) { Next = AnimatorState.Exit });
    }

    /// <summary>
    /// The start point (0.5, 1) is the middle of the top edge, so the list is laid out from the top
    /// downwards.
    /// </summary>
    [Template(SampleScrollView.kVertical)]
    public static Node ListDown() => CanvasRoot(
        List(Width, SampleScrollView.kVerticalRange, Cell("Row", Width, 80), new(0.5f, 1)).AtTop(BarHeight + 24));

    /// <summary>
    /// The range is the width here, and (0, 0.5) is the middle of the left edge, so the list is
    /// laid out from the left.
    /// </summary>
    [Template(SampleScrollView.kHorizontal)]
    public static Node ListAcross() => CanvasRoot(
        List(SampleScrollView.kHorizontalRange, 160, Cell("Tile", 140, 160), new(0, 0.5f)).AtTop(BarHeight + 400));

    [Template(SamplePopupMain.kPrefabName)]
    public static Node Popup() => Strip(("OnButtonClick", "Open"), ("OnTerm", "Release"));

    [Template(SamplePopupContent.kPrefabName)]
    public static Node PopupContent() =>
        Area("", CuteWidth, 300).WithChildren(Action("content_button", "Close", Tone.Blue)).WithAnimator(Motions.InOut());

    [Template(DebugPopupContent.kPrefabName)]
    public static Node DebugContent() => Area("", CuteWidth, 300).WithChildren(
        Label(DebugPopupContent.kTextName, "", Regular(28), CuteWidth, lines: 4).AtTop(0),
        Action(DebugPopupContent.kButtonName, "OK", Tone.Green).AtBottom(0));

    /// <summary>
    /// Above(0) puts this canvas at the sorting order of the developer tools, 10 places below their
    /// menu.
    /// </summary>
    [Template(scene.DebugPop.kPrefabName)]
    public static Node PopupOperation() => Strip(("OpenButton", "Open"), ("CloseButton", "Close")).Above(0);

    [Template(com.hud.popup.content.Simple.kPrefabName)]
    public static Node SimpleContent() => PopupBody(SimpleWidth, 200, Label("", "A simple content.", Regular(28), CuteWidth));

    [Template(sample.stagepreview.SampleStagePreviewMain.kPrefabName)]
    public static Node StagePreview() => Strip(("OnSceneButtonClick", "Next stage"), ("OnOnSceneClearButtonClick", "Clear"))
        .WithChildren(Label("now_loading", "Now loading", Heavy(32), Width));

    [Template(sample.charactericon.SampleCharacterIconMain.kPrefabName)]
    public static Node CharacterIcons() => Page(Grid(3,
        Enumerable.Range(0, sample.apitest.ApiTestCreator.kMaxChara).Select(_ => Card("", 188, 188).WithChildren(TextureSlot("", 128, 128)))));

    /// <summary>
    /// The 3 is given to both Grid and Actions because they compute widths separately. Three
    /// columns give buttons of (592 + 12) / 3 - 12 = 189.3 units, placed 201.3 apart. With
    /// different numbers the buttons would overlap or leave holes.
    /// </summary>
    [Template(SampleWebviewMain.kPrefabName)]
    public static Node Webview() => Page(Grid(3, Actions(3,
        ("OnWebviewInTop", "From the top"), ("OnWebviewInDwon", "From below"), ("OnWebviewClose", "Close"),
        ("OnWebviewInLeft", "From the left"), ("OnWebviewInRight", "From the right"), ("OnJacaScript", "Run a script"))))
        .WithChildren(Card("webview_parent", Width, 400).Hidden().WithChildren(Label("", "The page is in your browser.", Regular(28), Width)));

    /// <summary>
    /// There is one button for each entry of SoundTest.Operations. The method's name becomes the
    /// name of the button, and Spaced turns it into the caption, so a new operation needs no change
    /// here.
    /// </summary>
    [Template(SoundTestCreator.kPrefabName)]
    public static Node Sounds() =>
        Page(Grid(3, SoundTest.Operations.Select(operation => Action(operation.Method.Name, Spaced(operation.Method.Name), columns: 3))))
            .With(new SoundTest());

    [Template(NativeMovieCreator.PREFAB_NAME)]
    public static Node Movie() => Page(
    [
        Field("nameField", "Path of a movie", Width, "korvexal_3sec.mp4"),
        .. Grid(2, Actions(("StartLocalPlay", "Play"), ("StartDownloadPlay", "Download and play"))),
    ]).WithView<NativeMovie>();

    [Template(TestMain.kPrefabName)]
    public static Node Offscreen() => Page(
        Label("", "Space draws a cube off the screen. D releases it.", Regular(24), Width),
        Card("", 320, 320).WithChildren(Area("raw_image", 256, 256).With(new TextureImage { Enabled = false })));

    [Template(TestMain.kCubePrefabName)]
    public static Node Cube() => new Node().With(new MeshDrawer
    {
        Mesh = new Shaper().At(0, -0.5f, 0).Box(1, 1, 1, Palette.Heart).Build(), Material = new(Shader.Lit),
    });

    /// <summary>Two buttons at the bottom. The rest of the screen takes no touches.</summary>
    static RectNode Strip((string Name, string Caption) left, (string Name, string Caption) right) => CanvasRoot(
        Action(left.Name, left.Caption).AtBottom(24).Shifted(-(HalfWidth + Gap) / 2),
        Action(right.Name, right.Caption).AtBottom(24).Shifted((HalfWidth + Gap) / 2));

    /// <summary>
    /// The card is 8 units smaller than its cell each way, so cells laid edge to edge still show a
    /// gap between their cards.
    /// </summary>
    static RectNode Cell(string word, float width, float height) =>
        Area("scroll_cell", width, height).WithChildren(Card("", width - 8, height - 8).WithChildren(Label("", word, Heavy(28), width)));

    /// <summary>
    /// The outer area takes the touches and holds the scroll component, which moves the content
    /// inside it. The cell must be a child of that content to move along with it.
    /// </summary>
    static RectNode List(float width, float height, RectNode cell, Vec2 start)
    {
        var content = Area("scroll_base", width, height).WithChildren(cell);
        // Equal anchors keep the size fixed instead of stretching it with the parent. With the
        // pivot at the same point, a position of zero puts the cell's starting edge exactly on
        // that of the content.
        foreach (var node in (RectNode[])[content, cell]) node.AnchorMin = node.AnchorMax = node.Pivot = start;
        return Area("", width, height).With(TouchArea(), new CustomScrollRect { Content = content }).WithChildren(content);
    }
}
