using view.outgame.charaselect;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;
using static Zarvo.Engine.Animated;
using Colour = Zarvo.Engine.Colour;

namespace Zarvo.Content;

/// <summary>The carousel of characters on their islands. Below it are the ability and the skins of the one in the middle.</summary>
static class CharaSelectScreen
{
    /// <summary>The distance between two islands, in canvas units. A drag across the viewport passes three.</summary>
    const float Pitch = 280;
    const float ColumnWidth = SkinTableViewController.kCellSize, ColumnHeight = CharaSelectSkinCellUIComponent.kTallHeight;
    const float CellHeight = CharaSelectSkinCellUIComponent.kHeight;

    [Template(scene.CharaSelect.kPrefabName)]
    public static Node Make()
    {
        var root = ScreenRoot(Stretch("CanvasGroupRoot").With(new WidgetGroup()).WithChildren(
            Rays("", 900).AtTop(-40), Carousel().AtTop(210).Enters(Entrance.Grow),
            Treasure("AnimatorLock", "padlock", 84).AtTop(486).Shifted(right: 140).WithAnimator(Motions.InOut()),
            Title(), PageArrow("ButtonArrowLeft", "caret-left", -260), PageArrow("ButtonArrowRight", "caret-right", 260),
            Corner("AnimatorFavoriteButton", RoundButton("ButtonFavorite", Treasure("", "heart", 52), 84), 124),
            Corner("AnimatorShare", RoundButton("ButtonShare", "share-network-fill", 84), 24),
            Ability().AtTop(596).Enters(Entrance.Rise), Skins().AtTop(724).Enters(Entrance.Rise)));
        return root.WithView(new CharaSelectUIComponent { Canvas = root.Get<Canvas>(), AnimatorScene = root.Get<Animator>() });
    }

    /// <summary>An island with a place for a character above it. At a size of 1 the character is 100 units high.</summary>
    public static RectNode Stand(string name, string place, float size)
    {
        // Taken as a texture, because a drawing would be rasterised again at every size that it has in the carousel.
        var island = Art.Drawing("island").Texture;
        return Area(name, 210 * size, 200 * size).WithChildren(
            Area("", 210 * size, 210 * size * island.Height / island.Width).Shifted(down: 48 * size)
                .With(new TextureImage { Texture = island, TakesTouches = false }),
            new Node(place) { Position = new(0, 4 * size, -50 * size), Scale = Vec3.One * size });
    }

    static RectNode Carousel()
    {
        // The times of the clip at which the neighbours of the middle slot stand, when there are six groups.
        const float right = 0.222f, left = 0.778f;
        var path = new Clip(1)
            .Move("", Anchored, (0, new Vec2(1.8f * Pitch, 0)), (1, new Vec2(-1.8f * Pitch, 0), Ease.Linear))
            .Move("", Scale, (0, 0.001f), (right, 0.55f, Ease.Out), (0.5f, 1), (left, 0.55f), (1, 0.001f, Ease.In));
        var slot = Stand("CharacterViewTemplate", "TransformModelContainer", 1.88f).WithStates(new AnimatorState("ui_position", path));
        slot.WithView(new CharacterView { AnimatorScroll = slot.Get<Animator>() });
        return Area("CharaScrollViewport", 3 * Pitch, 420)
            .WithChildren(Stretch("CharacterScrollPresenter").WithChildren(slot).WithView<CharacterScrollPresenter>());
    }

    static RectNode Title()
    {
        var pennant = Pennant("name", "", 412).TextNamed("TextCharacterName");
        var label = pennant.FindAny<RectNode>("TextCharacterName");
        label.Size -= new Vec2(40, 0);
        label.At(26, 7);
        return pennant.WithChildren(Icon("AnimatorCharacterFavorite", "heart-fill", Colour.White, 34).At(338, 17).WithAnimator(Motions.InOut()));
    }

    /// <summary>An arrow that looks like a button but takes no touches: the screen's tap gesture checks whether it was hit.</summary>
    static RectNode PageArrow(string name, string icon, float x) => Area(name, 96, 96).AtTop(208).Shifted(right: x).WithChildren(
        Area("", 72, 80).With(IgnoreTouches(Sliced(Shapes.Button(Tone.White, 80, 36), Colour.White))).WithShadow(4)
            .WithChildren(Icon("", icon, Palette.Sea).Shifted(down: -4)))
        .WithAnimator(Motions.ButtonStates());

    static RectNode Corner(string name, RectNode button, float right) =>
        Area(name, 84, 92).AtTopRight(right, 108).WithChildren(button).WithAnimator(Motions.InOut());

    static RectNode Ability() => Area("", 592, 112).WithChildren(
        Solid(Card("AnimatorDescriptionCharacterAbility", 592, 112)).WithAnimator(Motions.InOut()).WithChildren(
            Picture("ImageAbilityRoot", null, 88, 88, Colour.Clear).At(14, 10),
            Label("TextAbilityTitle", "", Heavy(32).Left, 460).At(116, 12),
            Label("TextAbilityDescription", "", Regular(26).Left, 464).At(116, 56)));

    static RectNode Skins() => Solid(Card("", 592, 252)).WithChildren(
        Well("", 164, 220).At(14, 14).WithChildren(
            Pill("", 108, 108, Colour.White).AtTop(12).WithChildren(Pill("", 100, 100, "#FFE2C4"), TextureSlot("ImageSelectingCharacter", 96, 96)),
            Tag("", TypeCharacterSelect.e_CharaInPlay, 116, Tone.Blue).AtTop(106),
            Label("TextCountHavingSkin", "", Heavy(40).Right, 64).At(6, 152), Label("TextDelimiterForCountSkin", "", Heavy(28).Muted, 24).At(76, 164),
            Label("TextCountTotalSkin", "", Heavy(28).Muted.Left, 56).At(102, 164)),
        Table().At(185, 0));

    static RectNode Table()
    {
        // The upper cell grows downwards when it stands alone.
        var upper = Cell("UpperCellView");
        upper.Pivot = new(0.5f, 1);
        var column = Area("AnimatorCell", ColumnWidth, ColumnHeight).WithChildren(upper.AtTop(0), Cell("UnderCellView").AtBottom(0));
        column = Mark(column, GroupAlpha).WithView<CharaSelectSkinTableViewCell>().AtLeft(0).Shifted(down: -2).Hidden();
        var content = Area("skins", 0, 252).WithChildren(column);
        content.Pivot = new(0, 0.5f);
        return Area("SkinTableViewController", 399, 252).WithChildren(content.AtLeft(0)).With(
            TouchArea(), new CustomScrollRect { Content = content, Horizontal = true, Vertical = false },
            new SkinTableViewController { cellBase = column, cellSpacing = 0, padding = new(12, 0, 12, 0) });
    }

    static RectNode Cell(string name) => Area(name, 112, CellHeight).WithChildren(Stretch("CanvasGroupRoot").With(new WidgetGroup()).WithChildren(
        Plate("ButtonCell", 0, 0, 18, "#FFEFC2").Inset().AsButton().WithChildren(
            Area("AnimatorCellState", 96, 96).WithChildren(TextureSlot("RawImageCharaThumbnail", 96, 96)).WithStates(
                new("initialize"), new("state_loading", new Clip().Hold("", Scale, 0.7f)),
                new("state_normal", new Clip(0.2f).Move("", Scale, (0, 0.7f), (0.2f, 1, Ease.Back)))),
            Mark(Plate("AnimatorCellLock", 0, 0, 18, "#DCE6F2A0").Inset().WithChildren(Treasure("", "padlock", 40).AtBottomRight(2, 2)), GroupAlpha),
            SelectionRing("FocusEffect", 18).Hidden(),
            Mark(Treasure("AnimatorCellFavorite", "heart", 38).At(-6, -8).Tilted(12), Scale),
            Mark(Tag("BadgeNew", "NEW", 76).AtTopRight(-6, -10).Tilted(-6), Scale),
            Mark(Tag("BadgeGet", "GET", 76, Tone.Gold).AtTopRight(-6, -10).Tilted(-6), Scale),
            Mark(Badge("BadgeExclamationMark").At(-6, -8), Scale)))).WithView<CharaSelectSkinCellUIComponent>();

    /// <summary>Adds the four states in which a mark of a cell comes and goes. They animate this value between 0 and 1.</summary>
    static RectNode Mark(RectNode node, Animated value) => node.WithStates(
        new("initialize", new Clip().Hold("", value, 0)),
        new("ui_in", new Clip(0.2f).Move("", value, (0, 0), (0.2f, 1, value == Scale ? Ease.Back : Ease.Out))) { Next = "ui_wait" },
        new("ui_wait", new Clip().Hold("", value, 1)),
        new("ui_out", new Clip(0.12f).Move("", value, (0, 1), (0.12f, 0, Ease.In))) { Next = "initialize" });

    /// <summary>Makes a card take touches, so that a drag that begins on it does not turn the carousel.</summary>
    static RectNode Solid(RectNode card)
    {
        card.Get<Image>().TakesTouches = true;
        return card;
    }
}
