/*
 * Builds a character's model from a node and an animator controller, gives its parts their
 * materials, and plays its motion sequences. CreateRender calls CreateModel, which also sets up
 * ModelMotion and creates a sequence for each motion resource it is given; SetupCharacterMaterial
 * then walks the node tree. PlayMotions strings sequences together in one player, held in player_
 * until StopMotions or the next list. SetVisible and the motion setters return false while there
 * is no model, but SetLayer keeps its value for a later load. Term releases what was created and
 * also serves as the way out when CreateModel fails halfway.
 */
using kx.frontend.asm;
using kx.lowlevelrender;
using kx.resource;
using resource;
using Zarvo.Engine;
using Materials = com.render.Materials;

namespace com.character;

/// <summary>
/// Shows one character with its model, motions and materials. The owner either hands over loaded resources with
/// <c>CreateRender</c>, or calls <see cref="RequestInitCreateRender"/> and updates it as a component until it has loaded them.
/// </summary>
public sealed partial class Render : Component
{
    public const float kDefaultRadius = 0.5f;

    /// <summary>
    /// Copies made for MaterialModes.Duplicate, one per id, shared by the parts of this render with
    /// that id and kept until Term.
    /// </summary>
    readonly Dictionary<Materials, Material> _createdMaterials = [];
    Model? model_;
    ModelMotion? motion_;
    int layer_ = gpu.Layers.defaultlayer;
    States state_;
    RenderModes rendermode_;
    Node? parent_;
    asm.Manager? asmmanager_;
    asm.Player? player_;
    /// <summary>
    /// Null until CreateModel is given sequence resources, and PlayMotions returns false until
    /// then. Loading by id brings none.
    /// </summary>
    Dictionary<Motions, ASM>? asm_;

    public enum States { Unknown, Loading, Completed, Failed }
    public enum RenderModes { OutGame, Origin, Thumbnail }
    /// <summary>Unknown uses the shared materials, Duplicate copies of its own.</summary>
    public enum MaterialModes { Unknown, Duplicate }

    public enum Motions
    {
        Appearance, Ball, DamageLittle, DamageVery, FatigueLittle, FatigueVery, GuideJump, GuideLeft, GuideRight, Idle, Lose, Ready,
        SkippedIdle, SkippedStart, SkippedStop, SpinLeft, SpinRight, WakeUp, Win, Yale,
    }

    public delegate void VisibleDelegate(int ball_index, bool visible);

    /// <summary>Raised when a motion of the model's animator has ended.</summary>
    public event Action<Render, string>? EndMotionEvent;
    /// <summary>Raised when a sequence of <see cref="PlayMotions"/> has ended.</summary>
    public event Action<Render, ASM>? EndASMMotionEvent;

    /// <summary>Called when a playing sequence shows or hides the character.</summary>
    public VisibleDelegate? VisibleCallback { get; set; }
    public int character_index { get; set; }

    /// <summary>Null until it is created; its root is switched off at first.</summary>
    public Model? model => model_;
    public ModelMotion? motion => motion_;
    public Node? parent => parent_;
    /// <summary>
    /// The table row is only there for a character requested by id; one made from handed-over
    /// resources has radius 0.5 and so diameter 1.
    /// </summary>
    public float radius => database_character_character_?.radius ?? kDefaultRadius;
    public float diameter => radius * 2;

    public States GetState() => state_;

    public bool CreateRender(
        Instance<Node>? model_resource, Instance<AnimatorController>? motion_resource, IReadOnlyDictionary<Motions, Resource<ASM>>? asm_resource,
        Material? submaterial, MaterialModes material_mode, Node? parent) =>
        CreateRender(model_resource, motion_resource, asm_resource, submaterial, parent, gpu.Layers.defaultlayer, material_mode);

    /// <param name="submaterial">Draws every part a second time.</param>
    public bool CreateRender(
        Instance<Node>? model_resource, Instance<AnimatorController>? motion_resource, IReadOnlyDictionary<Motions, Resource<ASM>>? asm_resource,
        Material? submaterial, Node? parent, int layer, MaterialModes material_mode)
    {
        if (!CreateModel(model_resource, motion_resource, asm_resource, parent, layer)) return false;
        state_ = States.Completed;
        rendermode_ = RenderModes.Origin;
        SetupCharacterMaterial(model_!.model!, submaterial, material_mode);
        return true;
    }

    public bool PlayMotion(Motions motion) => PlayMotions([motion]);

    /// <summary>Stops what plays, then plays the sequences of these motions one after the other. False when one is missing.</summary>
    public bool PlayMotions(Motions[]? motions)
    {
        if (motions == null || asm_ == null || asmmanager_ == null) return false;
        // The old list is stopped before the new one is checked, so a missing motion still ends
        // what was playing; a null list returns earlier and leaves it alone.
        StopMotions();
        var sequences = Array.ConvertAll(motions, motion => asm_.GetValueOrDefault(motion));
        if (!asmmanager_.CreatePlayASM(sequences, null, out player_)) return false;
        // Whichever character a motion sequence names, it means this one.
        for (var index = 0; index < asm.Defines.kCharacterCount; index++) player_.BindCharacter(index, this);
        player_.SettingVisibleCharacterEvent = (ball_index, visible) => VisibleCallback?.Invoke(ball_index, visible);
        return asmmanager_.PlayASM(player_);
    }

    /// <summary>Ends the list of motions. The one that plays goes on.</summary>
    public void StopMotions()
    {
        if (player_ != null) asmmanager_?.RequestStopASM(player_.id);
        player_ = null;
    }

    public bool SetMotionNormalizedTime(string state, string layer, float normalized_time)
    {
        motion_?.SetMotionNormalizedTime(state, layer, normalized_time);
        return motion_ != null;
    }

    public bool SetMotionSpeed(float speed)
    {
        motion_?.SetMotionSpeed(speed);
        return motion_ != null;
    }

    /// <summary>Sets the layer of the model, also of one that is loaded later.</summary>
    public bool SetLayer(int layer)
    {
        layer_ = layer;
        model_?.SetLayer(layer);
        return true;
    }

    public bool SetVisible(bool visible) => model_?.SetVisible(visible) ?? false;

    /// <summary>Sets the material that draws every part a second time; null draws it once.</summary>
    public void SetSubmaterial(Material? submaterial)
    {
        foreach (var drawer in model_?.model?.All<MeshDrawer>() ?? [])
            if (drawer.Material is { } own) drawer.Materials = submaterial == null ? [own] : [own, submaterial];
    }

    public bool SetMaterialLightDirection(Vec3 direction)
    {
        kx.engineextensions.RendererExtensions.SetUniformWithVector3(model_?.model, "_LightDirection", direction);
        return model_ != null;
    }

    protected override void Term()
    {
        foreach (var material in _createdMaterials.Values) render.Material.DisposeCloneMaterial(material);
        _createdMaterials.Clear();
        DisposeModel();
        resource_.set?.Term();
        // It needs asmmanager_, so that is cleared further down, and it comes before the sequences
        // that the player may still use are destroyed.
        StopMotions();
        foreach (var (_, sequence) in asm_ ?? []) asmmanager_?.DestroyASM(sequence);
        VisibleCallback = null;
        EndMotionEvent = null;
        resource_ = default;
        parent_ = null;
        state_ = States.Unknown;
        asm_ = null;
        asmmanager_ = null;
        phase_ = null;
        next_phase_ = null;
    }

    bool CreateModel(
        Instance<Node>? model_resource, Instance<AnimatorController>? motion_resource, IReadOnlyDictionary<Motions, Resource<ASM>>? asm_resource,
        Node? parent, int layer)
    {
        // A second model is refused; a reload gets past this because UnloadRender has set model_
        // to null.
        if (model_resource == null || motion_resource == null || model_ != null)
        {
            kx.Log.Error("invalid variables");
            return false;
        }
        model_ = new();
        parent_ = parent;
        asmmanager_ = kernel.Global.asmmanager;
        if (asmmanager_ == null || !model_.CreateModel(model_resource, motion_resource, layer))
        {
            // Term also drops phase_ and the resource set, so after this failure
            // RequestReloadCharacter returns false unless BeforeLoad runs again.
            Term();
            return false;
        }
        model_.CreateNodes();
        if (parent != null) model_.model!.SetParent(parent, keepWorld: false);
        (motion_ = new()).Init(model_.model);
        // Passes the event on with this render as sender. The event is read when it is raised, so
        // handlers added later are reached.
        motion_.EndMotionEvent += name => EndMotionEvent?.Invoke(this, name);
        CreateASM(asm_resource);
        return true;
    }

    void CreateASM(IReadOnlyDictionary<Motions, Resource<ASM>>? resources)
    {
        if (resources == null || asm_ != null) return;
        asm_ = [];
        foreach (var (motion, resource) in resources)
        {
            // The first failure ends the loop but not the creation: sequences made so far stay in
            // asm_, and PlayMotions will not find the motions left out.
            if (!asmmanager_!.CreateASM(resource, out var sequence)) return;
            sequence.OnEndAnimation += ended => EndASMMotionEvent?.Invoke(this, ended);
            asm_[motion] = sequence;
        }
    }

    void DisposeModel()
    {
        // The motion was initialised with the model's node, so it ends before that is disposed.
        // Clearing both fields lets CreateModel run again.
        motion_?.Term();
        model_?.DisposeModel();
        motion_ = null;
        model_ = null;
    }

    void SetupCharacterMaterial(Node node, Material? submaterial, MaterialModes material_mode)
    {
        if (node.TryGet<MeshDrawer>(out var drawer))
        {
            // Without a material the walk ends for this node and what lies below it; its siblings
            // are still handled by the caller's loop.
            if (GetMaterial(MaterialNameToMaterialId(node.Name), material_mode) is not { } material) return;
            drawer.Materials = submaterial == null ? [material] : [material, submaterial];
        }
        foreach (var child in node.Children) SetupCharacterMaterial(child, submaterial, material_mode);
    }

    Material? GetMaterial(Materials id, MaterialModes material_mode)
    {
        if (!kernel.COM.IsInitialized() || !kernel.COM.TryGetCOM<render.Material>(rna.GlobalCOM.Type.RenderMaterial, out var shared)) return null;
        if (material_mode != MaterialModes.Duplicate) return shared.GetMaterial(id, out var material) ? material : null;
        // The lookup comes first so that two parts with the same id share one copy. A failed clone
        // is not stored, so the next part with that id tries again.
        if (!_createdMaterials.TryGetValue(id, out var own) && shared.CloneMaterial(id, out own)) _createdMaterials[id] = own;
        return own;
    }

    /// <summary>
    /// The first match in this order wins, and case counts: "arm__iron" gives BallIron,
    /// "arm__iron__skin" gives BallSkin, and a name without a known mark, such as "arm", falls back
    /// to BallSkin.
    /// </summary>
    static Materials MaterialNameToMaterialId(string name) =>
        name.Contains("__skin") ? Materials.BallSkin
        : name.Contains("__metal") ? Materials.BallMetal
        : name.Contains("__iron") ? Materials.BallIron
        : Materials.BallSkin;
}
