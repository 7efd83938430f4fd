using act.outgame.battle;
using kx.resource;
using Zarvo.Engine;

namespace com.outgame.battle.common;

/// <summary>One particle effect at several places of a stadium.</summary>
public class ParticleBase : Component
{
    /// <summary>The usual longest delay of a random start, in seconds.</summary>
    public const float DefaultRandomRange = 1;

    readonly List<Effect> effects_ = [];
    Instance<Node>? prefab_;

    public string prefab_path { private get; set; } = "";
    /// <summary>The longest delay of a random start, in seconds.</summary>
    public float random_range { private get; set; } = DefaultRandomRange;

    /// <summary>Makes one effect at each position. False before it has loaded.</summary>
    /// <param name="rot">One for each position, if given.</param>
    public bool CreateInstance(Vec3[] pos, Node? parent, int set_layer, Quaternion[]? rot = null)
    {
        if (condition != Conditions.Process || pos.Length == 0 || parent == null || set_layer < 0 || rot != null && rot.Length != pos.Length)
            return false;
        for (var i = 0; i < pos.Length; i++)
        {
            var node = prefab_!.CreateInstance()!;
            node.SetParent(parent, keepWorld: false);
            Common3D.SetLayer(node, set_layer);
            node.WorldPosition = pos[i];
            node.Rotation = rot?[i] ?? node.Rotation;
            effects_.Add(new(node));
        }
        return true;
    }

    /// <summary>Starts or stops all effects. False when there are none.</summary>
    /// <param name="random">Each starts after a delay of its own.</param>
    public bool Play(bool play, bool random)
    {
        foreach (var effect in effects_)
        {
            if (play && random && random_range > 0) effect.delay = random_range * Random.Shared.NextSingle();
            else effect.Play(play);
        }
        return effects_.Count > 0;
    }

    protected override bool LoadRequest()
    {
        if (prefab_path == "") return false;
        prefab_ = Api.LoadRequest<Node>(prefab_path, ResourceErrorAction.Title, null);
        return prefab_ != null;
    }

    protected override bool WaitLoading() => prefab_ is { load_finish: true, load_failed: false };

    protected override void Process()
    {
        foreach (var effect in effects_)
        {
            effect.delay -= Time.Step;
            if (!(effect.delay <= 0)) continue;
            effect.delay = null;
            effect.Play(true);
        }
    }

    protected override void Term()
    {
        foreach (var effect in effects_) effect.node.Destroy();
        effects_.Clear();
        Api.DisposeInstance(prefab_);
        prefab_ = null;
    }

    sealed record Effect(Node node)
    {
        /// <summary>Seconds until it starts; null when no start is pending.</summary>
        public float? delay;

        public void Play(bool play)
        {
            foreach (var particles in node.All<ParticleSystem>())
            {
                if (play) particles.Play(withChildren: false);
                else particles.Stop(withChildren: false);
            }
        }
    }
}
