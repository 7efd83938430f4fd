using Zarvo.Engine;
using static com.outgame.battle.common.Stadium;

namespace Zarvo.Content;

/// <summary>Paints a stadium's stands in the colour of the half of the screen in which it is shown: coral above, purple below.</summary>
public sealed class StadiumColours : Behaviour
{
    public const string Sky = "sky";

    readonly List<Texture> pictures = [];

    protected override void Update()
    {
        // The stadium is made on the default layer, and moved to that of its half afterwards.
        if (pictures.Count > 0 || Node.Layer == 0) return;
        var tone = Node.Layer == Layers.Find(gpu.Layers.kLayerNameOutGame00) ? Tone.Coral : Tone.Purple;
        Paint(Sky, StadiumPictures.Sky(tone));
        Paint(AudienceA, StadiumPictures.Crowd(tone, seed: 1));
        Paint(AudienceB, StadiumPictures.Crowd(tone, seed: 2));
        Paint(Sponsor, StadiumPictures.Barrier(tone));
    }

    protected override void OnDestroyed()
    {
        foreach (var picture in pictures) picture.Destroy();
    }

    void Paint(string name, Texture picture)
    {
        pictures.Add(picture);
        Node.FindAny<MeshDrawer>(name).OwnMaterial!.Texture = picture;
    }
}
