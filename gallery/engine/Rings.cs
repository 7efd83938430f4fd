/*
 * Draws a labelled ring at each current touch, anew in each update. Show puts one Rings behaviour
 * on a layer that fills the screen. Update first adds rings until there are enough for the
 * touches, then moves, colours and labels them; surplus rings are hidden and kept for later
 * touches.
 */
using Zarvo.Content;
using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Gallery;

/// <summary>Shows a ring with its number under each finger, and the data of its touch.</summary>
sealed class Rings : Behaviour
{
    static readonly Sprite ring = Shapes.Draw("""
        <circle cx="60" cy="60" r="52" fill="#FFFFFF" fill-opacity="0.35" stroke="#FFFFFF" stroke-width="8"/>
        """, 120, 120);
    static readonly Colour[] colours = [Palette.Stop, Palette.Go, Palette.Gem, Palette.Attention, Palette.Heart];

    readonly List<RectNode> rings = [];

    public static void Show() => UiScenes.Screenful(
        Card("help", 592, 250, y: 400).WithChildren(Label(
            "help", "One finger: left button\nTwo side by side: right button\nPinch: wheel\nOne pinned: Ctrl and left button",
            size: 28, width: 540, align: TextAlign.Left)),
        Stretch("rings").With(new Rings()));

    protected override void Update()
    {
        var touches = Touches.All;
        while (rings.Count < touches.Count)
        {
            // Both anchors are at the bottom left, so that the position of a touch can be used
            // directly as the anchored position.
            var made = new RectNode("ring", 120, 120) { AnchorMin = Vec2.Zero, AnchorMax = Vec2.Zero };
            made.With(IgnoreTouches(new Image { Sprite = ring })).WithChildren(
                Label("id", size: 44, bold: true), Label("phase", y: -84, size: 24, width: 300));
            made.SetParent(Node, keepWorld: false);
            rings.Add(made);
        }
        for (var i = 0; i < rings.Count; i++)
        {
            // Rings beyond the number of touches are switched off, and the next line skips them
            // because there is no touch to read.
            rings[i].Active = i < touches.Count;
            if (i >= touches.Count) continue;
            var touch = touches[i];
            rings[i].Anchored = touch.Position;
            // The colour follows the id and not the index, so a finger keeps its colour when
            // another one before it in the list is lifted. Ids 0 and 5 share a colour.
            rings[i].Get<Image>().Colour = colours[touch.Id % colours.Length];
            var phase = rings[i].FindAny<Text>("phase");
            // Every other ring has its text above, so that the texts of two neighbours do not overlap.
            phase.Rect.Anchored = new(0, i % 2 == 0 ? 84 : -84);
            rings[i].FindAny<Text>("id").Content = $"{touch.Id}";
            phase.Content = touch.FromWheel ? $"{touch.Phase}, wheel" : $"{touch.Phase}";
        }
    }
}
