namespace Zarvo.Engine;

/// <summary>A place in the tree. What it shows and does are its behaviours.</summary>
public class Node
{
    public Node(string name = "") => Name = name;

    public string Name { get; set; }

    /// <summary>0 to 31; cameras and lights choose by it. Not inherited.</summary>
    public int Layer { get; set; }

    /// <summary>Its own flag; see <see cref="ActiveInTree"/>.</summary>
    public bool Active { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Part of the world, and active like all its parents.</summary>
    public bool ActiveInTree => throw new NotImplementedException();

    public Node? Parent => throw new NotImplementedException();
    public IReadOnlyList<Node> Children => throw new NotImplementedException();
    public IReadOnlyList<Behaviour> Behaviours => throw new NotImplementedException();

    /// <summary>Place among its siblings.</summary>
    public int Index { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>The names from the root down, with slashes.</summary>
    public string Path => throw new NotImplementedException();

    // Seen from the parent.
    /// <summary>A <see cref="RectNode"/> takes it from its anchors and its parent's rectangle.</summary>
    public virtual Vec3 Position { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Quaternion Rotation { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    /// <summary>Degrees; the angles last set are kept as they were given.</summary>
    public Vec3 Angles { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Vec3 Scale { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    // Seen from the world.
    [NotCopied] public Vec3 WorldPosition { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    [NotCopied] public Quaternion WorldRotation { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    [NotCopied] public Vec3 WorldAngles { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Vec3 WorldScale => throw new NotImplementedException();
    public Vec3 Right => WorldRotation * Vec3.Right;
    public Vec3 Up => WorldRotation * Vec3.Up;
    public Vec3 Forward => WorldRotation * Vec3.Forward;
    public Matrix ToWorld => throw new NotImplementedException();
    public Matrix FromWorld => throw new NotImplementedException();

    public Vec3 PointToWorld(Vec3 point) => ToWorld.Point(point);
    public Vec3 PointFromWorld(Vec3 point) => FromWorld.Point(point);
    /// <summary>Turned only, not scaled.</summary>
    public Vec3 DirectionToWorld(Vec3 direction) => WorldRotation * direction;
    public Vec3 DirectionFromWorld(Vec3 direction) => WorldRotation.Inverse * direction;

    public void LookAt(Vec3 point) => LookAt(point, Vec3.Up);
    public void LookAt(Vec3 point, Vec3 up) => WorldRotation = Quaternion.Look(point - WorldPosition, up);

    public T Add<T>() where T : Behaviour, new() => Add(new T());

    /// <summary>On an active node OnCreated and OnEnabled run before this returns.</summary>
    public T Add<T>(T behaviour) where T : Behaviour => throw new NotImplementedException();

    /// <summary>The first behaviour of this class; throws when there is none.</summary>
    public T Get<T>() where T : class => TryGet<T>(out var found) ? found : throw new InvalidOperationException($"{Path} has no {typeof(T).Name}.");
    public bool TryGet<T>([NotNullWhen(true)] out T? found) where T : class => throw new NotImplementedException();

    // Searches include inactive nodes.

    /// <summary>A direct child.</summary>
    public Node? Child(string name) => throw new NotImplementedException();

    /// <summary>A node below this one, such as "panel/buttons/yes".</summary>
    public Node? Find(string path) => throw new NotImplementedException();

    /// <summary>The first of this class on a node of this name, here or below, depth first; throws when there is none.</summary>
    public T FindAny<T>(string name) where T : class =>
        TryFindAny<T>(name, out var found) ? found : throw new InvalidOperationException($"{Path} holds no {typeof(T).Name} named \"{name}\".");
    public bool TryFindAny<T>(string name, [NotNullWhen(true)] out T? found) where T : class => throw new NotImplementedException();

    /// <summary>All of this class, here and below, depth first. <paramref name="activeOnly"/> leaves out what is switched off below this node.</summary>
    public List<T> All<T>(bool activeOnly = false) where T : class => throw new NotImplementedException();

    /// <summary>A child of nothing is a root.</summary>
    public void SetParent(Node? parent, bool keepWorld = true) => throw new NotImplementedException();

    public void SetLayer(int layer, bool all = false) => throw new NotImplementedException();

    /// <summary>Stops everything here at once; the node leaves at the end of the step.</summary>
    public void Destroy() => throw new NotImplementedException();

    /// <summary>Position, rotation or scale give another answer than before: drops what was computed from them, here and below.</summary>
    private protected void Moved() => throw new NotImplementedException();

    /// <summary>For copies: position, rotation and scale; a <see cref="RectNode"/> adds its anchors and size.</summary>
    private protected virtual void TakePlace(Node other) => throw new NotImplementedException();
}
