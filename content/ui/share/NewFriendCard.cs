/*
 * Layers the sea, rays, an island, the character's portrait and the lettering into one picture, in
 * that order.
 */
using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The square picture that a player can share after winning a character.</summary>
static class NewFriendCard
{
    [Sequence("ui/share/skin_get")]
    public static Recipe Make()
    {
        // The recipe takes this node as its source and also as a layer above the island, so both
        // uses need the same object.
        var portrait = TextureSlot("pic_rotate", 640, 640).Shifted(down: -50).Tilted(-5);
        return new Recipe(0.1f).Camera(new CameraKey(0, Vec3.Zero, Yaw: 0, Pitch: 0, Distance: 10)).Source(portrait).Canvas(
            Stretch("").With(new Image { Colour = Palette.Sea }), Drawing("", "rays", 1600), Drawing("", "island", 900).Shifted(down: 270),
            portrait, Lettering.Word("", "Zarvo", 190, y: 420));
    }
}
