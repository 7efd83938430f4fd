using kx.core.math;
using kx.physics.baselevel.collision;
using Zarvo.Engine;
using Attributes = rna.tessarunvald.level.Attributes;

namespace com.tessarunvald.renderer.game;

// The body of the cup, and what the ball asks it in each step. Its axes are computed, never read back from the drawn model: the
// paths of balls depend on their last bit, and the model turns.
public partial class RenderCup
{
    /// <summary>The depth of the cup from its rim to its floor, in world units.</summary>
    const double kDepth = 1;

    int rigidbody_id_ = simulation.PhysicsWorld.kInvalidRigidBodyID;
    Node? pass_node_;
    AABB? pass_aabb_;
    /// <summary>The cup's axes and its place. The two axes across the opening are as long as it is wide.</summary>
    Matrix44 world_matrix_ = Matrix44.identity;
    /// <summary>For each ball, the seconds for which the cup has pulled it since the last aim.</summary>
    double[]? limit_times_;

    /// <summary>
    /// Whether the ball falls in rather than roll on: it is now, and will be after the step, inside a sphere as wide as the cup.
    /// Once its middle is below the rim it stays in the cup, however fast it moves: the land would throw it out.
    /// </summary>
    /// <param name="velocity">The way of one step.</param>
    public bool TestCirclePass(Vector3 position, Vector3 velocity, out bool test)
    {
        test = false;
        if (!IsInitialized()) return false;
        if (!rna_cup_.appeared) return true;
        var reach = rna_cup_.radius * rna_cup_.radius;
        var center = world_matrix_.col3.Xyz;
        test = Vector3.Length2(center - position) <= reach && Vector3.Length2(center - (position + velocity)) <= reach;
        var depth = Vector3.Dot(center - position, world_matrix_.col2.Xyz);
        test |= depth is > 0 and <= kDepth && Vector3.Length2(center - position) - depth * depth <= reach;
        return true;
    }

    /// <summary>Whether a sphere touches the box over the opening.</summary>
    public bool TestAABBPass(Vector3 position, double radius, out bool test)
    {
        test = IsInitialized() && rna_cup_.appeared && pass_aabb_ != null && TestSphereAABB.Test(pass_aabb_, position, radius);
        return IsInitialized();
    }

    /// <summary>The pull of a vacuum cup, towards a point below its opening. False for a ball that was pulled long enough.</summary>
    public bool CalcAbsorption(int ball_index, double time_step, Vector3 position, Vector3 velocity, out Vector3 absorption)
    {
        absorption = Vector3.zero;
        if (!IsInitialized()) return false;
        if (!rna_cup_.appeared || !rna_cup_.valid_vacuumcup) return true;
        if (!ValidLimitTime(ball_index)) return false;
        var gameplay = gameplay_parameter.database.gameplay!;
        var center = world_matrix_.col3.Xyz;
        if (Vector3.Distance(position, center) > gameplay.vacuum_radius) return true;
        var way = center - world_matrix_.col2.Xyz - position;
        var length = way.Length();
        if (length <= Scalar.kEpsilon) return true;
        absorption = way * (1 / length) * gameplay.vacuum_velocity;
        StepLimitTime(ball_index, time_step);
        return true;
    }

    public bool ValidLimitTime(int ball_index) =>
        limit_times_ != null && limit_times_[ball_index] < gameplay_parameter.database.gameplay!.cup_absorption_time;

    public void StepLimitTime(int ball_index, double time_step)
    {
        limit_times_![ball_index] += time_step;
        if (valid_vacuumcup && !ValidLimitTime(ball_index)) asm_player_vacuumcup_?.Stop();
    }

    public void ResetLimitTimes() => Array.Clear(limit_times_ ?? []);

    public bool UpdatePassAABB()
    {
        if (pass_aabb_ == null || pass_node_ == null || !pass_node_.TryGet<MeshDrawer>(out var drawer) || drawer.Mesh == null) return false;
        var (min, max) = drawer.Mesh.Bounds;
        Vector3 a = ToWorld(min), b = ToWorld(max);
        Vector3.MinPerElement(a, b, out var low);
        Vector3.MaxPerElement(a, b, out var high);
        var half = (high - low) * 0.5;
        var center = low + half;
        // The box is narrower than the opening.
        half = new(half.x * 0.25, half.y, half.z * 0.25);
        pass_aabb_.min = center - half;
        pass_aabb_.max = center + half;
        return true;

        Vector3 ToWorld(Vec3 corner) => (Vector3)(
            pass_node_.WorldPosition + pass_node_.Right * (corner.X * Diameter)
                + pass_node_.Up * (corner.Y * Diameter) + pass_node_.Forward * corner.Z);
    }

    public static bool AddVertexIndices(Mesh? mesh, int mesh_index, int offset, ref List<ushort> indices)
    {
        if (mesh == null || mesh_index >= mesh.Parts) return false;
        foreach (var index in mesh.Indices(mesh_index)) indices.Add(checked((ushort)(index + offset)));
        return true;
    }

    public static bool AddMeshVertices(Mesh? mesh, ref List<double> vertices)
    {
        Morsk.Assert(mesh != null, "invalid variables");
        foreach (var vertex in mesh.Positions) vertices.AddRange([vertex.X, vertex.Y, vertex.Z]);
        return true;
    }

    /// <summary>Collects the collision nodes of the model, which are never drawn. Until the cup appears, nothing touches them.</summary>
    bool CreatePhysicalPhase(double time_step, out bool completed)
    {
        completed = false;
        rna_cup_.radius = gameplay_parameter.cup.radius;
        List<double> vertices = [];
        List<ushort> triangles = [];
        List<int> attributes = [];
        foreach (var node in model_!.nodes!)
        {
            if (node.Name == "bb_pass")
            {
                pass_node_ = node;
                pass_aabb_ = new();
            }
            else if (node.Name is not ("col_normal" or "col_wall02" or "col_goal"))
            {
                continue;
            }
            else
            {
                var mesh = node.TryGet<MeshDrawer>(out var drawer) ? drawer.Mesh : null;
                var offset = vertices.Count / 3;
                for (var part = 0; part < mesh?.Parts; part++)
                {
                    var first = triangles.Count;
                    Morsk.Assert(AddVertexIndices(mesh, part, offset, ref triangles), "failed to create mesh vertex indices");
                    var attribute = node.Name == "col_goal" ? Attributes.Goal : Attributes.Wall02;
                    attributes.AddRange(Enumerable.Repeat((int)attribute, (triangles.Count - first) / 3));
                }
                Morsk.Assert(AddMeshVertices(mesh, ref vertices), "failed to create mesh vertices");
            }
            node.Active = false;
        }
        world_matrix_ = ToWorldMatrix(Vector3.right, Vector3.up, Vector3.front, Vector3.zero);
        if (!simulation_physics_world_!.AddShapeWithLargeMesh(
            [.. vertices], vertices.Count, [.. triangles], triangles.Count, [.. attributes], attributes.Count,
            world_matrix_, false, out rigidbody_id_)) return false;
        return completed = simulation_physics_world_.SetRigidStateOmit(rigidbody_id_, true);
    }

    bool CreateTimeLimitPhase(double time_step, out bool completed)
    {
        limit_times_ = new double[gameplay_parameter.capacity_ball];
        return completed = true;
    }

    bool SetBody(Vector3 right, Vector3 up, Vector3 forward, Vector3 position)
    {
        world_matrix_ = ToWorldMatrix(right, up, forward, position);
        return simulation_physics_world_!.SetRigidBodyShapeWorld(rigidbody_id_, world_matrix_);
    }

    Matrix44 ToWorldMatrix(Vector3 right, Vector3 up, Vector3 forward, Vector3 position)
    {
        var diameter = rna_cup_.radius * 2;
        Matrix44 matrix = default;
        matrix.col0 = new(right * diameter, 0);
        matrix.col1 = new(up * diameter, 0);
        matrix.col2 = new(forward, 0);
        matrix.col3 = new(position, 0);
        return matrix;
    }
}
