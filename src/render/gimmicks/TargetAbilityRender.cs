/*
 * Keeps, for each user index, a root node with copies of the target models and the sequences made
 * for them, and drives these as abilities start, stop, end or are cancelled. GetModel finds the
 * model through the target table, whose rows name an ability. Play then hands the matching
 * sequences to the sequence manager; where it can't, an animator trigger takes over. All users
 * share one player, so it goes through StopASM before another starts, and the stored user index
 * and ability id tell its callbacks whose model to attach. InitRender must succeed first, and Term
 * undoes it.
 */
using kx.core.math;
using resource;
using rna.ingame.database;
using Zarvo.Engine;
using Model = kx.lowlevelrender.Model;
using Sequence = kx.frontend.asm.ASM;

namespace com.ingame;

/// <summary>
/// Shows the target that stands for an ability while a ball uses that ability. Each user has copies of all target models; one
/// sequence plays at a time, whoever it belongs to.
/// </summary>
public sealed class TargetAbilityRender : Component
{
    /// <summary>
    /// Keys of a target's sequences. PlayAbility asks for Action followed by Idle, StopAbility for
    /// Disappear alone.
    /// </summary>
    public enum Motion { Action, Idle, Disappear }

    /// <param name="render">Holds the models by target row id.</param>
    /// <param name="asms">The sequences by target row id, then by motion.</param>
    sealed record User(Node root, gimmick.Render render, Dictionary<uint, Dictionary<Motion, Sequence>> asms);

    Gimmick? rna_gimmick_;
    Ability? rna_ability_;
    asm.Manager? asmmanager_;
    List<User>? users_;
    /// <summary>
    /// Shared by all users. While it is null, StopASM and DetachModel do nothing and SetTransform
    /// applies no offset.
    /// </summary>
    asm.Player? player_;
    /// <summary>
    /// Written by Play together with the ability id, and read by the player's callbacks to find the
    /// model and to name the user in the events.
    /// </summary>
    int user_index_;
    uint ability_id_;

    // Each with the user index.
    public event Action<int, asm.Player, Sequence>? StartPlayASMEvent, FinishPlayASMEvent;
    public event Action<int, asm.Player>? CompleteFinishPlayASMEvent;
    /// <summary>Raised when an ability without a disappearing sequence has stopped.</summary>
    public event Action? FinishStopAbilityEvent;

    public bool InitRender(
        rna.ingame.UserSet? users, Gimmick rna_gimmick, Ability rna_ability, IReadOnlyDictionary<uint, Resource<Node>> model_resources,
        IReadOnlyDictionary<uint, Resource<AnimatorController>> motion_resources,
        IReadOnlyList<Dictionary<uint, Dictionary<Motion, Resource<Sequence>>>?> asm_resources, Material gimmick_material, Node? parent)
    {
        Morsk.Assert(users != null, "invalid variables");
        return InitRender(users.capacity, rna_gimmick, rna_ability, model_resources, motion_resources, asm_resources, gimmick_material, parent);
    }

    /// <summary>The assets are by target row id; the sequences first by user index. All models are visible afterwards.</summary>
    public bool InitRender(
        int user_capacity, Gimmick rna_gimmick, Ability rna_ability, IReadOnlyDictionary<uint, Resource<Node>> model_resources,
        IReadOnlyDictionary<uint, Resource<AnimatorController>> motion_resources,
        IReadOnlyList<Dictionary<uint, Dictionary<Motion, Resource<Sequence>>>?> asm_resources, Material gimmick_material, Node? parent)
    {
        Morsk.Assert(users_ == null, "do already initialized");
        asmmanager_ = kernel.Global.asmmanager;
        // Returns before users_ is set, so a later call can still try again.
        if (asmmanager_ == null) return false;
        rna_gimmick_ = rna_gimmick;
        rna_ability_ = rna_ability;
        users_ = [];
        for (var index = 0; index < user_capacity; index++)
        {
            var user = new User(World.Add(new Node("user_target_ability")), new(), []);
            users_.Add(user);
            if (parent != null) user.root.SetParent(parent, keepWorld: false);
            user.render.InitRender(model_resources, motion_resources, gimmick_material, null, user.root);
            foreach (var (row_id, template) in model_resources)
            {
                if (template == null) continue;
                // The target row id goes in as the id of the gimmick, and models is read back
                // under that same key here and in GetModel.
                user.render.AddGimmick(0, row_id, Vector3.zero, 0, 1, force_id: true, out _);
                user.render.models![row_id].SetLayer(gpu.Layers.game);
                // The entry is made even if no sequence follows, because GetModel takes a key in
                // asms as the sign that the user holds this row's model.
                var sequences = user.asms[row_id] = [];
                // A list shorter than the user count, a null entry and a missing row id all come
                // to an empty set; the animator then does the work alone.
                foreach (var (motion, resource) in asm_resources.ElementAtOrDefault(index)?.GetValueOrDefault(row_id) ?? [])
                {
                    if (!asmmanager_.CreateASM(resource, out var sequence)) continue;
                    sequence.SetLayer(gpu.Layers.game);
                    sequences[motion] = sequence;
                }
            }
        }
        return true;
    }

    public bool PlayAbility(int user_index, uint ability_id)
    {
        if (users_ == null) return false;
        // Comes before the lookup, so whatever was playing, for whichever user, ends even if this
        // call finds no model and returns false.
        StopASM();
        if (!GetModel(user_index, ability_id, out var model, out var sequences)) return false;
        // EndAbility switches this node off, so it has to be switched on again before anything can
        // be seen.
        model.model!.Active = true;
        // With both sequences the action leads into the idle; with one of them, that one plays
        // alone. The trigger below is reached when neither exists or no player can be made.
        if (Play(user_index, ability_id, model, sequences, Motion.Action, Motion.Idle)) return true;
        var loops = rna_ability_!.parameters?.table?.GetValueOrDefault(ability_id)?.character_loop_action ?? false;
        model.animator?.Trigger(loops ? "ability_idle_loop" : "ability_action");
        return true;
    }

    public bool StopAbility(int user_index, uint ability_id)
    {
        // The lookup comes first here, unlike in PlayAbility and EndAbility, so an ability without
        // a model leaves the running sequence alone.
        if (!GetModel(user_index, ability_id, out var model, out var sequences)) return false;
        StopASM();
        if (Play(user_index, ability_id, model, sequences, Motion.Disappear)) return true;
        model.animator?.Trigger("ability_disappear");
        // Raised within this same call, right after the trigger and without waiting for the
        // animation. When a sequence plays instead, listeners learn of its end from the finish
        // events.
        FinishStopAbilityEvent?.Invoke();
        return true;
    }

    /// <summary>Stops the sequence and hides the model at once.</summary>
    public bool EndAbility(int user_index, uint ability_id)
    {
        StopASM();
        if (!GetModel(user_index, ability_id, out var model, out _)) return false;
        model.model!.Active = false;
        return true;
    }

    /// <summary>Hides the models of one user and stops the sequences of all.</summary>
    public bool CancelAbility(int user_index)
    {
        // An index outside the list, a negative one included, gives null, and the method returns
        // before it stops anything.
        if (users_?.ElementAtOrDefault(user_index) is not { } user) return false;
        user.render.SetAllVisible(false);
        StopASM();
        foreach (var sequence in Sequences) sequence.Stop();
        return true;
    }

    public void StopAllAbility() => StopASM();

    public bool SetTransform(int user_index, Vector3 position, Quat orientation, float scale)
    {
        // The cast turns a negative index into a very large number, -1 into 4294967295, so one
        // comparison covers both ends of the range.
        if (users_ == null || (uint)user_index >= (uint)users_.Count) return false;
        // While a sequence plays, its target source can add a movement of its own to the given
        // transform. Without one the offset is zero, the identity and 1. With a scale of 2 and a
        // source node scaled 0.5 in X, the root gets 1.
        var offset = player_ != null && player_.GetCurrentTargetSource(out var source) ? source.GetTransformNode() : null;
        var node = users_[user_index].render.root!;
        node.Position = position.ToEngine() + (offset?.Position ?? Vec3.Zero);
        node.WorldRotation = (offset?.Rotation ?? Quaternion.Identity) * orientation.ToEngine();
        node.Scale = Vec3.One * (scale * (offset?.Scale.X ?? 1));
        return true;
    }

    public override bool InitialState() => users_ != null && users_.TrueForAll(user => user.render.SetAllVisible(false));

    /// <summary>
    /// The order matters: Sequences reads users_, and destroying them needs the manager, so both
    /// are cleared last. If InitRender found no manager, users_ is null too and the loop over
    /// Sequences is empty.
    /// </summary>
    protected override void Term()
    {
        StopASM();
        foreach (var sequence in Sequences) asmmanager_!.DestroyASM(sequence);
        foreach (var user in users_ ?? [])
        {
            user.render.Shutdown();
            kx.resource.Api.BehaviourDestroy(user.root);
        }
        users_ = null;
        asmmanager_ = null;
        rna_gimmick_ = null;
        rna_ability_ = null;
    }

    IEnumerable<Sequence> Sequences => (users_ ?? []).SelectMany(user => user.asms.Values).SelectMany(sequences => sequences.Values);

    /// <summary>The model and sequences of the first target row that names the ability and that the user holds.</summary>
    bool GetModel(int user_index, uint ability_id, [NotNullWhen(true)] out Model? model, out Dictionary<Motion, Sequence> sequences)
    {
        model = null;
        sequences = [];
        if (users_?.ElementAtOrDefault(user_index) is not { } user) return false;
        // If rows 3 and 7 both name the ability and the user has an entry for 7 only, row 7 is
        // taken.
        var row = rna_gimmick_!.target?.table?.Values.FirstOrDefault(row => row.ability == ability_id && user.asms.ContainsKey(row.id));
        if (row != null)
        {
            model = user.render.models![row.id];
            sequences = user.asms[row.id];
        }
        return model != null;
    }

    /// <summary>Plays those of the motions that have a sequence. False when none has.</summary>
    bool Play(int user_index, uint ability_id, Model model, Dictionary<Motion, Sequence> sequences, params Motion[] motions)
    {
        // Follows the order of the motions argument, not that of the dictionary, so Action stays
        // ahead of Idle.
        Sequence[] list = [.. motions.Where(sequences.ContainsKey).Select(motion => sequences[motion])];
        var node = new asm.node.Target();
        node.Init(model);
        if (list.Length == 0 || !asmmanager_!.CreatePlayASM(list, new asm.Player.Parameter { target = node }, out player_)) return false;
        // Set, like the handlers below, before PlayASM, so that a start event raised inside that
        // call already finds the right user and ability.
        user_index_ = user_index;
        ability_id_ = ability_id;
        player_.StartPlayEvent += OnStartPlayASMEvent;
        player_.FinishedPlayEvent += OnFinishPlayASMEvent;
        player_.CompletedPlayEvent += OnCompleteFinishPlayASMEvent;
        asmmanager_.PlayASM(player_, "play");
        return true;
    }

    void StopASM()
    {
        if (player_ == null) return;
        player_.Stop();
        // Needs player_ still set, since DetachModel reads the current sequence from it. The
        // handlers come off only after Stop, so an event raised during Stop still reaches the
        // listeners.
        DetachModel();
        player_.StartPlayEvent -= OnStartPlayASMEvent;
        player_.FinishedPlayEvent -= OnFinishPlayASMEvent;
        player_.CompletedPlayEvent -= OnCompleteFinishPlayASMEvent;
        asmmanager_!.RequestStopASM(player_.id);
        player_ = null;
    }

    void OnStartPlayASMEvent(asm.Player player, Sequence sequence)
    {
        if (GetModel(user_index_, ability_id_, out var model, out _)) player.AttachTarget(model);
        if (player.parameter?.characters?.GetValueOrDefault(user_index_)?.character?.model is { model: { } ball } character)
        {
            // The sequence moves to the ball before the character is attached, so it plays where
            // the ball is and not where its root last stood. DetachModel copies the place back the
            // other way.
            sequence.root.Position = ball.Position;
            sequence.root.Rotation = ball.Rotation;
            player.AttachCharacter(user_index_, character);
        }
        StartPlayASMEvent?.Invoke(user_index_, player, sequence);
    }

    void OnFinishPlayASMEvent(asm.Player player, Sequence sequence)
    {
        // Detached before listeners are told, so they find the model and the ball already released
        // from the sequence.
        DetachModel();
        FinishPlayASMEvent?.Invoke(user_index_, player, sequence);
    }

    void OnCompleteFinishPlayASMEvent(asm.Player player)
    {
        DetachModel();
        CompleteFinishPlayASMEvent?.Invoke(user_index_, player);
    }

    /// <summary>Gives the target back to its user's root, and leaves the character where the sequence stands.</summary>
    void DetachModel()
    {
        if (player_ == null || !player_.GetCurrentASM(out var sequence) || !sequence.root.Exists()) return;
        player_.DetachTarget();
        if (player_.GetCurrentCharacterSource(user_index_, out var character) && character.attached_model?.model is { } ball)
        {
            // The ball was taken from attached_model beforehand, as that is the way to it here.
            // Its place is written after detaching, so the root's place has the last word.
            character.DetachModel();
            ball.Position = sequence.root.Position;
            ball.Rotation = sequence.root.Rotation;
        }
    }
}
