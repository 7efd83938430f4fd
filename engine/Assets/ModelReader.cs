/*
 * Parses a glTF file held in memory and turns its default scene into engine objects. The
 * constructor builds the whole node tree first and remembers which engine node came from which
 * glTF node. Drawers and animations look nodes up there, so they can only be read afterwards.
 * ReadTemplate adds both to the tree, while ReadController reads the animations alone and drops
 * the tree. Meshes, materials and textures are remembered by their source, so nodes that share one
 * there share it here.
 */
using SharpGLTF.Schema2;
using Gltf = SharpGLTF.Schema2;
using Numerics = System.Numerics;

namespace Zarvo.Engine;

/// <summary>
/// Makes templates out of glTF files: nodes, meshes, skins, materials, and an animator with one state for each clip. glTF is
/// right-handed, so x changes its sign and triangles are turned over: what faces +z there faces +z here.
/// </summary>
sealed class ModelReader
{
    readonly Dictionary<Gltf.Node, Node> nodes = [];
    readonly Dictionary<Gltf.Mesh, Mesh> meshes = [];
    readonly Dictionary<Gltf.Material, Material> materials = [];
    /// <summary>
    /// A null is remembered too, so an image that gave no texture is not decoded again.
    /// </summary>
    readonly Dictionary<Gltf.Image, Texture?> textures = [];
    readonly ModelRoot model;
    readonly Node root = new();

    ModelReader(byte[] file)
    {
        // A model has to be one file: it cannot refer to others.
        model = ReadContext.Create(name => throw new InvalidDataException($"\"{name}\" is not inside of the model."))
            .ReadSchema2(new MemoryStream(file));
        foreach (var node in model.DefaultScene?.VisualChildren ?? []) root.WithChildren(Build(node));
    }

    public static Template ReadTemplate(byte[] file)
    {
        var reader = new ModelReader(file);
        // Drawers wait until the tree is complete, because a skin may name joints anywhere in it.
        foreach (var (from, to) in reader.nodes)
            if (from.Mesh is not null) reader.AddDrawer(from, to);
        if (reader.ReadMotions() is { } controller) reader.root.Add(new Animator { Controller = controller });
        return new(reader.root);
    }

    /// <summary>Reads only the animations, for a model with the same nodes.</summary>
    public static AnimatorController? ReadController(byte[] file) => new ModelReader(file).ReadMotions();

    Node Build(Gltf.Node from)
    {
        // The transform may be given as a matrix, so it is split up first. Scale keeps its signs:
        // mirroring x before and after it cancels out.
        var place = from.LocalTransform.GetDecomposed();
        var node = new Node(NameOf(from.Name, "node", from.LogicalIndex))
        {
            Position = Turn(place.Translation), Rotation = Turn(place.Rotation), Scale = new(place.Scale.X, place.Scale.Y, place.Scale.Z),
        };
        nodes[from] = node;
        foreach (var child in from.VisualChildren) node.WithChildren(Build(child));
        return node;
    }

    void AddDrawer(Gltf.Node from, Node to)
    {
        // There is one material for each primitive, in the order in which MeshOf numbers the index
        // lists.
        var drawer = new MeshDrawer { Mesh = MeshOf(from.Mesh), Materials = [.. from.Mesh.Primitives.Select(part => MaterialOf(part.Material))] };
        if (from.Skin is { } skin)
        {
            // Bones and bind poses both keep the order of the skin's joints, which is what the
            // joint numbers in the vertex weights count. Each joint must belong to the default
            // scene, or the lookup throws.
            drawer.Bones = [.. skin.Joints.Select(joint => nodes[joint])];
            drawer.Mesh.BindPoses = [.. skin.InverseBindMatrices.Select(Turn)];
        }
        to.Add(drawer);
    }

    Mesh MeshOf(Gltf.Mesh from)
    {
        if (meshes.TryGetValue(from, out var mesh)) return mesh;
        meshes[from] = mesh = new() { Name = from.Name ?? "" };
        List<Vec3> positions = [], normals = [];
        List<Vec2> uvs = [];
        List<Colour> colours = [];
        List<BoneWeights> weights = [];
        // Normals are taken from the file only if each primitive has them. Otherwise the list
        // would be shorter than the positions.
        var hasNormals = from.Primitives.All(part => part.GetVertexAccessor("NORMAL") is not null);
        foreach (var part in from.Primitives)
        {
            // The primitives are joined into one vertex list, so their indices must be shifted.
            // After a first part with 4 vertices, index 0 of the second becomes 4.
            var first = positions.Count;
            positions.AddRange(part.GetVertexAccessor("POSITION").AsVector3Array().Select(Turn));
            var count = positions.Count - first;
            if (hasNormals) normals.AddRange(part.GetVertexAccessor("NORMAL").AsVector3Array().Select(Turn));
            // glTF counts v from the top, the engine from the bottom.
            uvs.AddRange(part.GetVertexAccessor("TEXCOORD_0")?.AsVector2Array().Select(uv => new Vec2(uv.X, 1 - uv.Y)) ?? new Vec2[count]);
            // Colours without alpha get 1. A part without colours is filled up with white, which
            // keeps this list as long as the positions.
            colours.AddRange(part.GetVertexAccessor("COLOR_0")?.AsColorArray(1).Select(c => new Colour(c.X, c.Y, c.Z, c.W))
                ?? Enumerable.Repeat(Colour.White, count));
            // Only the first set of joints is read, which is four bones for each vertex.
            if (part.GetVertexAccessor("JOINTS_0")?.AsVector4Array() is { } joints)
                weights.AddRange(joints.Zip(part.GetVertexAccessor("WEIGHTS_0").AsVector4Array(), (j, w) =>
                    new BoneWeights((int)j.X, (int)j.Y, (int)j.Z, (int)j.W, new(w.X, w.Y, w.Z, w.W))));

            // The library resolves strips, loops and fans into single lines and triangles.
            // Mirroring x reverses the winding, so triangle 0, 1, 2 is stored as 0, 2, 1.
            var (shape, indices) = part.DrawPrimitiveType switch
            {
                PrimitiveType.POINTS => (MeshShape.Points, part.GetPointIndices()),
                PrimitiveType.LINES or PrimitiveType.LINE_STRIP or PrimitiveType.LINE_LOOP =>
                    (MeshShape.Lines, part.GetLineIndices().SelectMany<(int A, int B), int>(line => [line.A, line.B])),
                _ => (MeshShape.Triangles, part.GetTriangleIndices().SelectMany<(int A, int B, int C), int>(t => [t.A, t.C, t.B])),
            };
            mesh.SetIndices(part.LogicalIndex, [.. indices.Select(index => first + index)], shape);
        }
        mesh.Positions = positions.ToArray();
        mesh.Uvs = uvs.ToArray();
        mesh.Colours = colours.ToArray();
        // Weights count only when each vertex has them. If a part of 4 vertices has joints and one
        // of 3 has none, 4 is not 7 and the mesh gets no weights.
        if (weights.Count == positions.Count) mesh.Weights = weights.ToArray();
        if (hasNormals) mesh.Normals = normals.ToArray();
        else mesh.MakeNormals();
        return mesh;
    }

    Material MaterialOf(Gltf.Material? from)
    {
        // A primitive may lack a material. Null cannot be a dictionary key, so each of these gets
        // a new one.
        if (from is null) return new(Shader.Lit);
        if (materials.TryGetValue(from, out var material)) return material;
        materials[from] = material = new(from.Unlit ? Shader.Flat : Shader.Lit)
        {
            Name = from.Name ?? "", Cull = from.DoubleSided ? Cull.None : Cull.Back,
        };
        // Only BLEND is handled here; MASK is drawn like OPAQUE. Without depth writes, a
        // see-through surface does not hide what is drawn behind it later.
        if (from.Alpha == AlphaMode.BLEND)
        {
            material.Group = MaterialGroup.SeeThrough;
            material.Blend = Blend.Alpha;
            material.DepthWrite = false;
        }
        if (from.FindChannel("BaseColor") is not { } look) return material;
        material.Colour = new(look.Color.X, look.Color.Y, look.Color.Z, look.Color.W);
        if (look.Texture?.PrimaryImage is not { } image) return material;
        if (!textures.TryGetValue(image, out var texture))
        {
            texture = Texture.FromPng(image.Content.Content.Span);
            // A missing sampler means repeat, as in glTF, and mirrored repeat becomes plain
            // repeat. Since textures are remembered by image, the first material to use one
            // decides this.
            if (texture is not null && look.TextureSampler?.WrapS != TextureWrapMode.CLAMP_TO_EDGE) texture.Wrap = TextureWrap.Repeat;
            textures[image] = texture;
        }
        material.Texture = texture;
        return material;
    }

    /// <summary>
    /// Reads the animations. A clip whose name ends in "loop" repeats, and the first such clip starts by itself. Otherwise the model rests.
    /// </summary>
    AnimatorController? ReadMotions()
    {
        if (model.LogicalAnimations.Count == 0) return null;
        var states = model.LogicalAnimations.Select(Read).ToArray();
        var layer = new AnimatorLayer("Base Layer", states.FirstOrDefault(state => state.Loop)?.Name ?? "rest");
        // With the clips "walk" and "jump" nothing loops, so an empty "rest" state is added to
        // start in. A clip that is itself called "rest" takes that role instead.
        if (layer.Start == "rest" && !states.Any(state => state.Name == "rest")) layer.Add(new("rest"));
        foreach (var state in states) layer.Add(state);
        return new() { Layers = { layer } };

        AnimatorState Read(Animation from)
        {
            // The ending is tested on the changed name and ignores case, so "Run.Loop" becomes
            // "Run_Loop" and repeats.
            var name = NameOf(from.Name, "clip", from.LogicalIndex).Replace('.', '_');
            var clip = new Clip(from.Duration, name);
            // Channels without a target node are skipped, and so are those for which CurveOf
            // returns null, such as morph weights.
            foreach (var channel in from.Channels)
                if (channel.TargetNode is { } target && CurveOf(channel, PathOf(target), from.Duration) is { } curve) clip.Add(curve);
            return new(name, clip) { Loop = name.EndsWith("loop", StringComparison.OrdinalIgnoreCase) };
        }
    }

    /// <summary>
    /// Values are mirrored just as Build does it for nodes, or the first key would throw a node out
    /// of place. Position and scale leave the fourth number at 0.
    /// </summary>
    static Curve? CurveOf(AnimationChannel channel, string path, float length) => channel.TargetNodePath switch
    {
        PropertyPath.translation => new(path, Animated.Position, Keys(channel.GetTranslationSampler(), length, v => new(Turn(v), 0))),
        PropertyPath.scale => new(path, Animated.Scale, Keys(channel.GetScaleSampler(), length, v => new(v.X, v.Y, v.Z, 0))),
        PropertyPath.rotation => new(path, Animated.Rotation, Keys(channel.GetRotationSampler(), length, q => new(q.X, -q.Y, -q.Z, q.W))),
        _ => null,
    };

    static Key[] Keys<T>(IAnimationSampler<T> sampler, float length, Func<T, Vec4> turn)
    {
        if (sampler.InterpolationMode != AnimationInterpolationMode.CUBICSPLINE)
        {
            var ease = sampler.InterpolationMode == AnimationInterpolationMode.STEP ? Ease.Step : Ease.Linear;
            return [.. sampler.GetLinearKeys().Select(key => new Key(key.Item1, turn(key.Item2), ease))];
        }
        // The curve is sampled once a step, with straight lines in between.
        var curve = sampler.CreateCurveSampler(false);
        // The extra key closes the last step, and Min keeps it within the clip. At 50 steps a
        // second, 1.01 s gives 51 + 1 keys, the last at 1.01 instead of 1.02. A length of 0 gives
        // one key.
        var count = (int)MathF.Ceiling(length * Time.Rate) + 1;
        var times = Enumerable.Range(0, count).Select(step => MathF.Min(step / (float)Time.Rate, length));
        return [.. times.Select(time => new Key(time, turn(curve.GetPoint(time)), Ease.Linear))];
    }

    /// <summary>
    /// Paths are complete only when the constructor is done, since Build attaches a node after its
    /// children.
    /// </summary>
    string PathOf(Gltf.Node node) => nodes[node].Path.TrimStart('/');

    /// <summary>
    /// A slash would look like a step in a node's path. The number tells nameless items apart, as
    /// in "node3".
    /// </summary>
    static string NameOf(string? name, string kind, int number) => string.IsNullOrEmpty(name) ? $"{kind}{number}" : name.Replace('/', '_');

    static Vec3 Turn(Numerics.Vector3 v) => new(-v.X, v.Y, v.Z);
    /// <summary>
    /// Mirroring x keeps turns about x and reverses those about y and z. A quarter turn about y
    /// that took +z to +x now takes it to -x.
    /// </summary>
    static Quaternion Turn(Numerics.Quaternion q) => new(q.X, -q.Y, -q.Z, q.W);
    /// <summary>
    /// Numerics keeps the translation in M41 to M43, so the matrix is transposed here. Signs change
    /// where just one of row and column is x: a shift of 2 along x becomes -2, while M11 would
    /// change twice and stays.
    /// </summary>
    static Matrix Turn(Numerics.Matrix4x4 m) => new(
        m.M11, -m.M21, -m.M31, -m.M41,
        -m.M12, m.M22, m.M32, m.M42,
        -m.M13, m.M23, m.M33, m.M43,
        0, 0, 0, 1);
}
