using kx.lowlevelrender;
using Zarvo.Engine;
using SceneNode = Zarvo.Engine.Node;
using Source = kx.frontend.asm.Source;

namespace asm.source;

/// <summary>A node of a sequence that stands for a thing of the game. The game places its root; the clip moves its child "trans".</summary>
public abstract class Node
{
    Source? source_;

    public virtual bool Init(Source? source)
    {
        source_ = source;
        return source_ != null || Defines.Refuse("invalid variables");
    }

    public virtual SceneNode? GetRoot() => source_?.GetRoot();
    public virtual SceneNode? GetTransformNode() => null;
    public virtual void LateUpdate() { }

    private protected bool SetupTransformNode([NotNullWhen(true)] out SceneNode? transform)
    {
        transform = GetRoot()?.Child(Defines.GetTransformNodeName());
        return transform != null || Defines.Refuse("failed to create transform node");
    }
}

/// <summary>A placeholder that needs the animated child.</summary>
public abstract class AnimatedNode : Node
{
    SceneNode? transform_;

    public override bool Init(Source? source) => base.Init(source) && SetupTransformNode(out transform_);

    public override SceneNode? GetTransformNode() => transform_;
}

/// <summary>Stands for a character, and carries the model that is attached to it.</summary>
public sealed class Character : AnimatedNode
{
    float offset_radius_;

    public Model? attached_model { get; private set; }

    /// <summary>The model's parent must stand at the origin: the model gets a world position as its local one.</summary>
    public bool AttachModel(Model? model)
    {
        attached_model = model ?? attached_model;
        return model != null;
    }

    public bool DetachModel()
    {
        var was_attached = attached_model != null;
        attached_model = null;
        return was_attached;
    }

    /// <summary>Sets how far above the placeholder the model's centre is.</summary>
    public void SetCharacterOffsetRadius(float radius) => offset_radius_ = radius;

    public override void LateUpdate()
    {
        if (attached_model?.model is not { } root || GetTransformNode() is not { } transform) return;
        root.Position = transform.WorldPosition + Vec3.Up * offset_radius_;
        root.WorldRotation = transform.WorldRotation;
    }
}

/// <summary>Stands for a target, whose model it takes as a child while that is attached.</summary>
public sealed class Target : AnimatedNode
{
    Model? attached_model_;
    SceneNode? attached_model_parent_;

    public bool AttachModel(Model? model)
    {
        if (model?.model is not { } root) return false;
        DetachModel();
        attached_model_ = model;
        attached_model_parent_ = root.Parent;
        root.SetParent(GetTransformNode(), keepWorld: false);
        root.Position = Vec3.Zero;
        root.Rotation = Quaternion.Identity;
        root.Scale = Vec3.One;
        return true;
    }

    public bool DetachModel()
    {
        if (attached_model_ == null) return false;
        attached_model_.model?.SetParent(attached_model_parent_, keepWorld: false);
        attached_model_ = null;
        attached_model_parent_ = null;
        return true;
    }
}

/// <summary>Stands where the obstacle is.</summary>
public sealed class Obstacle : AnimatedNode;

/// <summary>Stands where the ball touched something.</summary>
public sealed class ContactPoint : Node;

/// <summary>Stands for the camera, which follows the placeholder's own root.</summary>
public sealed class Camera : Node
{
    public SceneNode? transform => GetRoot();

    public override bool Init(Source? source) => base.Init(source?.GetRoot() != null ? source : null);
}
