/*
 * Ties one animated value of one node to the value it had when it was looked up and to a delegate
 * that writes a new one. Find turns a curve's path and property into such a pair, and Animator
 * keeps it, so clips that move the same value share one mover. While a clip plays, Motion.Pose
 * hands each curve's value to Set unless Layer names a later layer than the one being posed.
 * Animator.Reset calls Restore and then forgets the movers.
 */
namespace Zarvo.Engine;

/// <summary>One value of one node that the clips of an animator move. It is looked up once, and then only set.</summary>
sealed class Mover(Vec4 original, Action<Vec4> set)
{
    /// <summary>The index of the last layer that moves the value now. Earlier layers leave it alone.</summary>
    public int Layer { get; set; }

    public void Set(Vec4 value) => set(value);
    /// <summary>Sets the value that the node had before any clip moved it.</summary>
    public void Restore() => set(original);

    /// <summary>Finds the value that a curve moves; null when the node lacks it.</summary>
    public static Mover? Find(Node root, Curve curve)
    {
        // The animator remembers a null as well, so a node that is added later is not found until
        // Animator.Reset has run.
        if ((curve.Path == "" ? root : root.Find(curve.Path)) is not { } node) return null;
        // Setters for a single axis read v.X even for Y or Z: a key of 5 fills all four parts, but
        // the stored original is (5, 0, 0, 0), so Restore would write 0 from v.Y. They replace one
        // part of the present vector, so curves for X and Y can run side by side.
        return curve.Property switch
        {
            Animated.Position => Of(node.Position, v => node.Position = v.Xyz),
            Animated.X => Of(node.Position.X, v => node.Position = node.Position with { X = v.X }),
            Animated.Y => Of(node.Position.Y, v => node.Position = node.Position with { Y = v.X }),
            Animated.Z => Of(node.Position.Z, v => node.Position = node.Position with { Z = v.X }),
            Animated.Angles => Of(node.Angles, v => node.Angles = v.Xyz),
            Animated.AngleX => Of(node.Angles.X, v => node.Angles = node.Angles with { X = v.X }),
            Animated.AngleY => Of(node.Angles.Y, v => node.Angles = node.Angles with { Y = v.X }),
            Animated.AngleZ => Of(node.Angles.Z, v => node.Angles = node.Angles with { Z = v.X }),
            Animated.Rotation => new(
                new(node.Rotation.X, node.Rotation.Y, node.Rotation.Z, node.Rotation.W),
                v => node.Rotation = new Quaternion(v.X, v.Y, v.Z, v.W).Normalized),
            Animated.Scale => Of(node.Scale, v => node.Scale = v.Xyz),
            Animated.ScaleX => Of(node.Scale.X, v => node.Scale = node.Scale with { X = v.X }),
            Animated.ScaleY => Of(node.Scale.Y, v => node.Scale = node.Scale with { Y = v.X }),
            Animated.ScaleZ => Of(node.Scale.Z, v => node.Scale = node.Scale with { Z = v.X }),
            Animated.Active => Of(node.Active, v => node.Active = v.X >= 0.5f),
            Animated.Enabled => FindSwitch(node, curve.Behaviour),
            Animated.Colour or Animated.Alpha => node.TryGet<Widget>(out var widget) ? FindColour(widget, curve.Property) : null,
            Animated.GroupAlpha => Group() is var group ? Of(group.Alpha, v => group.Alpha = v.X) : null,
            Animated.GroupTouches => Group() is var group ? Of(group.TakesTouches, v => group.TakesTouches = v.X >= 0.5f) : null,
            Animated.MaterialNumber => FindNumber(node, curve.Value),
            _ => node is RectNode rect ? FindRect(rect, curve.Property) : null,
        };

        // Adds the group during the lookup, before any pose is set; Restore puts its value back
        // but leaves the group on the node.
        WidgetGroup Group() => node.TryGet<WidgetGroup>(out var group) ? group : node.Add<WidgetGroup>();
    }

    static Mover? FindRect(RectNode rect, Animated property) => property switch
    {
        Animated.Anchored => Of(rect.Anchored, v => rect.Anchored = new(v.X, v.Y)),
        Animated.AnchoredX => Of(rect.Anchored.X, v => rect.Anchored = rect.Anchored with { X = v.X }),
        Animated.AnchoredY => Of(rect.Anchored.Y, v => rect.Anchored = rect.Anchored with { Y = v.X }),
        Animated.Size => Of(rect.Size, v => rect.Size = new(v.X, v.Y)),
        Animated.Width => Of(rect.Size.X, v => rect.Size = rect.Size with { X = v.X }),
        Animated.Height => Of(rect.Size.Y, v => rect.Size = rect.Size with { Y = v.X }),
        _ => null,
    };

    static Mover? FindSwitch(Node node, Type? kind)
    {
        // The first match wins, derived classes included, and the setter stays bound to that
        // instance.
        foreach (var behaviour in node.Behaviours)
            if (kind is not null && kind.IsInstanceOfType(behaviour)) return Of(behaviour.Enabled, v => behaviour.Enabled = v.X >= 0.5f);
        return null;
    }

    /// <summary>
    /// Alpha keeps the present red, green and blue, while Colour writes the opacity too, so in a
    /// clip with both the later curve decides it.
    /// </summary>
    static Mover FindColour(Widget widget, Animated property) => property == Animated.Alpha
        ? Of(widget.Colour.A, v => widget.Colour = widget.Colour with { A = v.X })
        : new(widget.Colour, v => widget.Colour = new(v.X, v.Y, v.Z, v.W));

    // Looked up each time, because the node may get another material while the clip runs.
    static Mover? FindNumber(Node node, string name)
    {
        var id = Shader.Id(name);
        // Without a material at lookup there is no mover; if it goes later, the setter does
        // nothing.
        return MaterialOf(node) is { } material ? Of(material.Number(id), v => MaterialOf(node)?.Set(id, v.X)) : null;
    }

    static Material? MaterialOf(Node node) =>
        node.TryGet<MeshDrawer>(out var drawer) ? drawer.OwnMaterial : node.TryGet<Widget>(out var widget) ? widget.OwnMaterial : null;

    static Mover Of(float original, Action<Vec4> set) => new(new(original, 0, 0, 0), set);
    static Mover Of(bool original, Action<Vec4> set) => Of(original ? 1 : 0, set);
    static Mover Of(Vec2 original, Action<Vec4> set) => new(new(original, 0), set);
    static Mover Of(Vec3 original, Action<Vec4> set) => new(new(original, 0), set);
}
