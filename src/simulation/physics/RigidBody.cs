namespace kx.physics.baselevel.rigidbody;

/// <summary>The material of a body.</summary>
public class RigidBody
{
    double mass_, mass_inv_, restitution_, friction_;

    /// <summary>A mass that is not positive counts as endless: nothing pushes the body.</summary>
    public double Mass
    {
        get => mass_;
        set
        {
            mass_ = value;
            mass_inv_ = value > 0 ? 1 / value : 0;
        }
    }

    public double MassInv => mass_inv_;
    public double Restitution { get => restitution_; set => restitution_ = value; }

    /// <summary>The part of the velocity that a contact leaves.</summary>
    public double Friction { get => friction_; set => friction_ = value; }

    public void Reset() => mass_ = mass_inv_ = restitution_ = friction_ = 1;

    public void CopyFrom(RigidBody rigidbody)
    {
        mass_ = rigidbody.mass_;
        mass_inv_ = rigidbody.mass_inv_;
        restitution_ = rigidbody.restitution_;
        friction_ = rigidbody.friction_;
    }
}
