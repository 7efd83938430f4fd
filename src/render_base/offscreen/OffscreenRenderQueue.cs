using kx.resource;
using Zarvo.Engine;

namespace gpu;

/// <summary>
/// Takes pictures of nodes, the oldest request first, with as many cameras as it was given. The owner calls <see cref="Process"/> every
/// frame. Each request is answered once, unless the queue is shut down before.
/// </summary>
public sealed class OffscreenRenderQueue
{
    readonly Queue<Job> queue_ = [];
    readonly List<Texture> texture_pool_ = [];
    Node? root_;

    public sealed record Job(
        Node target, Vec3 camera_position, Quaternion camera_orientation, int width, int height, float near, float far, float fov,
        Action<Zarvo.Engine.Texture?, bool> finished_taking);

    public sealed class Texture(RenderTexture texture)
    {
        public readonly RenderTexture texture = texture;
        public bool is_using;
    }

    public bool Init(int parallel_count)
    {
        if (root_ != null) return false;
        root_ = World.Add(new Node("rendertexture"));
        for (var i = 0; i < parallel_count; i++)
        {
            var node = new Node("item-thumbnail");
            node.SetParent(root_);
            var texture = node.Add<RenderTexture>();
            if (!texture.Initialize()) return false;
            texture_pool_.Add(new(texture));
        }
        return true;
    }

    /// <param name="finished_taking">Called with the picture, which it then owns, and true; or with null and false.</param>
    public bool RequestCreatingTexture(
        Node? target, Vec3 camera_position, Quaternion camera_orientation, int width, int height, float near, float far, float fov,
        Action<Zarvo.Engine.Texture?, bool>? finished_taking)
    {
        if (root_ == null || !target.Exists() || finished_taking == null) return false;
        queue_.Enqueue(new(target, camera_position, camera_orientation, width, height, near, far, fov, finished_taking));
        return true;
    }

    public void Process()
    {
        if (queue_.Count > 0)
        {
            var free = texture_pool_.Find(entry => !entry.is_using);
            if (free != null) Take(queue_.Dequeue(), free);
            else if (texture_pool_.Count == 0) queue_.Dequeue().finished_taking(null, false);
            return;
        }
        // No request is left, so the memory of the pictures is released.
        foreach (var entry in texture_pool_)
            if (!entry.is_using && entry.texture.IsReserved()) entry.texture.ReleaseRenderTexture();
    }

    public void Shutdown()
    {
        queue_.Clear();
        texture_pool_.Clear();
        Api.BehaviourDestroy(root_);
        root_ = null;
    }

    static void Take(Job job, Texture entry)
    {
        var texture = entry.texture;
        texture.FinishedTakingEvent += Finish;
        entry.is_using = true;
        if (!texture.ReserveRenderTexture() ||
            !texture.SetTarget(job.target, job.camera_position, job.camera_orientation, job.near, job.far, job.fov) ||
            !texture.Take(job.width, job.height)) Finish(null, false);

        void Finish(Zarvo.Engine.Texture? picture, bool success)
        {
            texture.FinishedTakingEvent -= Finish;
            entry.is_using = false;
            job.finished_taking(picture, success);
        }
    }
}
