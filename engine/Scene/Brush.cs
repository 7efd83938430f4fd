using System.Runtime.InteropServices;

namespace Zarvo.Engine;

/// <summary>Draws a sorted list. Equal meshes are drawn together in one call, and each layer in its own light.</summary>
sealed class Brush
{
    readonly record struct Look(Mesh Mesh, int Part, Material Material, int Layer, bool IsMirrored);

    // The light of layers without a light of their own: from above and from −z.
    static readonly (Vec3 Direction, Colour Colour) standard = (new Vec3(0.35f, -1, 0.6f).Normalized, Colour.White);
    static readonly Mesh square = new()
    {
        Positions = [new(-0.5f, -0.5f, 0), new(-0.5f, 0.5f, 0), new(0.5f, 0.5f, 0), new(0.5f, -0.5f, 0)],
        Uvs = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
    };

    static Brush() => square.SetIndices(0, [0, 1, 2, 3], MeshShape.Quads);

    readonly (Vec3 Direction, Colour Colour)[] lights = new (Vec3, Colour)[32];
    readonly Dictionary<Look, int> lastOf = [];
    // Equal meshes are chained: Next is the index of the next one, or −1. All but the first of a chain are skipped in the list.
    readonly List<(int Next, bool IsSkipped)> chains = [];
    readonly List<Place> places = [];
    Matrix[] bones = new Matrix[64];
    Matrix toClip;

    public void Draw(ReadOnlySpan<DrawItem> items, Shader? replacement, List<Light> allLights)
    {
        var device = Graphics.Device;
        toClip = device.Projection * device.View;
        FindLights(allLights);
        FindEquals(items);
        (int, long)? owner = null;
        for (var i = 0; i < items.Length; i++)
        {
            ref readonly var item = ref items[i];
            if (chains[i].IsSkipped) continue;
            device.Depth = item.Depth;
            if (item.Depth == DepthUse.Own && owner != OwnerOf(item))
            {
                owner = OwnerOf(item);
                device.ClearOwnDepth();
            }
            if (item.Source is Canvas canvas)
            {
                if (replacement is not null) continue;
                for (var batch = 0; batch < canvas.Picture.Batches.Length; batch++) device.Draw(canvas.Picture, batch, canvas.Node.ToWorld);
            }
            else if (replacement is null || item.Material!.Shader.Tag == replacement.Tag)
                Draw(device, items, i, replacement ?? item.Material!.Shader);
        }
        device.Depth = DepthUse.Shared;
    }

    void Draw(GraphicsDevice device, ReadOnlySpan<DrawItem> items, int i, Shader shader)
    {
        ref readonly var item = ref items[i];
        // The unknown layer −1 counts as layer 31, as in the masks.
        (device.LightDirection, device.LightColour) = lights[item.Layer & 31];
        places.Clear();
        var boneCount = 0;
        if (item.Source is ParticleSystem particles) particles.Write(places, device.View);
        else if (item.Source is MeshDrawer { Bones.Length: > 0 } skinned)
        {
            boneCount = Pose(skinned);
            places.Add(new(Matrix.Identity));
        }
        else
            for (var at = i; at >= 0; at = chains[at].Next)
            {
                var toWorld = items[at].Source.Node.ToWorld;
                if (!new ViewVolume(toClip * toWorld).Misses(item.Mesh!.Bounds)) places.Add(new(toWorld));
            }
        device.Draw(item.Mesh ?? square, item.Part, item.Material!, shader, CollectionsMarshal.AsSpan(places), bones.AsSpan(0, boneCount));
    }

    int Pose(MeshDrawer drawer)
    {
        var poses = drawer.Mesh!.BindPoses;
        var count = Math.Min(drawer.Bones.Length, poses.Length);
        if (bones.Length < count) bones = new Matrix[count];
        for (var i = 0; i < count; i++) bones[i] = drawer.Bones[i].ToWorld * poses[i];
        return count;
    }

    /// <summary>Identifies what shares the second depth buffer: one canvas, or everything else with the same order.</summary>
    static (int, long) OwnerOf(in DrawItem item) => (item.Place.Order, item.Place.Section == 1 ? -1 : item.Place.Turn);

    void FindEquals(ReadOnlySpan<DrawItem> items)
    {
        chains.Clear();
        lastOf.Clear();
        for (var i = 0; i < items.Length; i++)
        {
            chains.Add((-1, false));
            ref readonly var item = ref items[i];
            if (item.Source is not MeshDrawer { Bones.Length: 0 } drawer) continue;
            Look look = new(item.Mesh!, item.Part, item.Material!, item.Layer, new Place(drawer.Node.ToWorld).IsMirrored);
            // Neighbours in the list may always be drawn together. Opaque things may also be drawn earlier than the list says, since the
            // depth decides what is seen.
            if (lastOf.TryGetValue(look, out var last)
                && (last == i - 1 && (item.Depth != DepthUse.Own || OwnerOf(item) == OwnerOf(items[last])) || IsFree(item, drawer)))
            {
                chains[last] = (i, chains[last].IsSkipped);
                chains[i] = (-1, true);
            }
            lastOf[look] = i;
        }
    }

    static bool IsFree(in DrawItem item, MeshDrawer drawer) =>
        item.Depth == DepthUse.Shared && drawer.Materials.Length == 1
        && item.Material is { Blend: Blend.None, Stencil: null, DepthWrite: true, DepthTest: Compare.LessOrEqual or Compare.Less };

    void FindLights(List<Light> all)
    {
        lights.AsSpan().Fill(standard);
        var claimed = 0;
        var lit = 0;
        foreach (var light in all)
        {
            claimed |= light.LayerMask;
            if (!light.IsRunning) continue;
            for (var layer = 0; layer < 32; layer++)
            {
                if ((light.LayerMask & ~lit & 1 << layer) == 0) continue;
                var c = light.Colour;
                var strength = light.Strength;
                lights[layer] = (light.Node.Forward, new(c.R * strength, c.G * strength, c.B * strength));
            }
            lit |= light.LayerMask;
        }
        for (var layer = 0; layer < 32; layer++)
            if ((claimed & ~lit & 1 << layer) != 0) lights[layer] = (standard.Direction, Colour.Black);
    }
}
