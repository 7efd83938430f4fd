/*
 * Plays, ends and cancels abilities for a ball by steering two helpers: render_ball_ability_ for
 * trails and target_ability_ for target models with their sequences. PlayAbility asks the trail
 * helper first and the target helper only if that declines. The target helper reports back through
 * events, which keep current_asm of the balls in step with the sequence that plays.
 * RequestTargetAbilityResources loads what the users may need, and CreateTargetAbilityPhase later
 * fetches it under the same paths, so both rely on AbilityTargetsOf and SequencesOf giving the
 * same result each time.
 */
using com.ingame;
using resource;
using Zarvo.Engine;
using EngineMaterial = Zarvo.Engine.Material;
using Sequence = kx.frontend.asm.ASM;
using TargetRow = rna.ingame.database.gimmick.Target;

namespace com.tessarunvald.renderer;

// What a ball shows while it plays an ability: the trail of a plain shot, or the target that stands for the ability.
public sealed partial class RenderBall
{
    const string kGimmickMaterial = "Material/gimmick/gimmick";

    TargetAbilityRender? target_ability_;

    public bool PlayAbility(int ball_index, uint ability_id, sbyte horizontal_spin, sbyte vertical_spin)
    {
        if (Find(ball_index) is not { render: not null } ball) return false;
        render_ball_ability_!.StopAbility(ball_index);
        StopReadyLoop(ball);
        // What is left of the motions from aiming must not start in mid-shot.
        var rolled_up = Shoot(ball_index);
        if (render_ball_ability_.PlayAbility(ball_index, ability_id, horizontal_spin, vertical_spin)) return true;
        // Cleared before the call below, since its StartPlayASMEvent handler may set current_asm
        // for the ball that now plays.
        foreach (var other in characters_) other.current_asm = null;
        return target_ability_!.PlayAbility(ball_index, ability_id) || rolled_up;
    }

    /// <summary>
    /// The chain stops at the first false, so Shoot is only called once both helpers have stopped
    /// the ability.
    /// </summary>
    public bool StopAbility(int ball_index, uint ability_id) =>
        ValidCharacterIndex(ball_index) && render_ball_ability_!.StopAbility(ball_index) && target_ability_!.StopAbility(ball_index, ability_id) &&
        Shoot(ball_index);

    /// <summary>
    /// The target helper is called first, as an argument, and Leave then runs whatever the result.
    /// </summary>
    public bool EndAbility(int ball_index, uint ability_id) =>
        ValidCharacterIndex(ball_index) && Leave(ball_index, target_ability_!.EndAbility(ball_index, ability_id));

    public bool CancelAbility(int ball_index) => ValidCharacterIndex(ball_index) && Leave(ball_index, target_ability_!.CancelAbility(ball_index));

    /// <summary>Prepares a ball for a cinematic scene that takes it over: its squash, its ability and its list of motions end.</summary>
    public void ReleaseToScene(int ball_index)
    {
        // A squashed ball has its animator off and its bones moved; StopAll restores both, for the
        // other balls as well.
        ball_soft_body_?.StopAll();
        CancelAbility(ball_index);
        Find(ball_index)?.render?.StopMotions();
    }

    /// <summary>Ends the ball's trail. The target ability render has just stopped its sequence, whichever ball that carried.</summary>
    bool Leave(int ball_index, bool had_target)
    {
        render_ball_ability_!.StopAbility(ball_index);
        foreach (var ball in characters_) ball.current_asm = null;
        return had_target && Shoot(ball_index);
    }

    /// <summary>The targets whose abilities a user may play: those of the course, and the one of the character's own ability.</summary>
    IEnumerable<TargetRow> AbilityTargetsOf(int user_index)
    {
        var rows = gameplay_parameter.database.target!.table!;
        var used = gameplay_parameter.level.target;
        var own = simulation_ball_!.GetCharacterAbilityId(user_index, out var ability_id) && ability_id != rna.UniqueObject.kInvalidID
            ? rows.Values.FirstOrDefault(row => row.ability == ability_id) : null;
        // With use_ids 4, 9, 0 and a count of 2, only 4 and 9 are looked up. Ids without a row
        // drop out, and Distinct removes the own target when the course already has it. Rows
        // without a model are left out, which is what lets callers take ModelOf as not null.
        return (used.use_ids ?? []).Take(used.use_id_count).Select(id => rows.GetValueOrDefault(id)).Append(own).OfType<TargetRow>().Distinct()
            .Where(row => row.ability != rna.UniqueObject.kInvalidID && ModelOf(row) != null);
    }

    IEnumerable<int> Users => Enumerable.Range(0, gameplay_parameter.user.user_count);

    string? ModelOf(TargetRow row) => AssetPath.OfTargetModel(gameplay_parameter, row.model);

    /// <summary>
    /// Index counts before the paths are filtered, so without an idle path the disappearance still
    /// gets 2, not 1. The values of Motion must keep the order of this array.
    /// </summary>
    IEnumerable<(TargetAbilityRender.Motion Motion, string Path)> SequencesOf(TargetRow row) =>
        from entry in new[] { row.asm_ability_appearance, row.asm_ability_idle, row.asm_ability_disappear }.Index()
        let path = AssetPath.OfSequence(gameplay_parameter, entry.Item)
        where path != null
        select ((TargetAbilityRender.Motion)entry.Index, path);

    bool RequestTargetAbilityResources()
    {
        foreach (var row in Users.SelectMany(AbilityTargetsOf))
        {
            var model = ModelOf(row)!;
            Load<Node>(model, model);
            Load<AnimatorController>(AssetPath.Controller(model), AssetPath.Controller(model));
            foreach (var (_, path) in SequencesOf(row)) LoadASM(path, path);
        }
        return Load<EngineMaterial>(kGimmickMaterial, kGimmickMaterial);
    }

    bool CreateTargetAbilityPhase(double time_step, out bool completed)
    {
        // Two users can share a target; without Distinct, ToDictionary would throw on the repeated
        // id.
        var rows = Users.SelectMany(AbilityTargetsOf).Distinct().ToArray();
        var models = rows.ToDictionary(row => row.id, row => GetResource<Node>(ModelOf(row)!)!);
        var controllers = rows.ToDictionary(row => row.id, row => GetResource<AnimatorController>(AssetPath.Controller(ModelOf(row)!))!);
        // One entry per user, in user order; its length is what InitRender gets as first argument.
        var sequences = Users.Select(user => AbilityTargetsOf(user).ToDictionary(row => row.id, ResourcesOf)).ToArray();

        target_ability_ = new();
        target_ability_.StartPlayASMEvent += (user_index, _, sequence) => Find(user_index)?.current_asm = sequence;
        target_ability_.FinishPlayASMEvent += (user_index, _, _) => Find(user_index)?.current_asm = null;
        target_ability_.CompleteFinishPlayASMEvent += (user_index, _) => Find(user_index)?.current_asm = null;
        // This event carries no index, so the field is cleared on all balls.
        target_ability_.FinishStopAbilityEvent += () => Array.ForEach(characters_, ball => ball.current_asm = null);
        var tables = gameplay_parameter.database;
        return completed = target_ability_.InitRender(
            sequences.Length, tables.gimmick!, tables.ability!, models, controllers, sequences, GetAsset<EngineMaterial>(kGimmickMaterial)!, root);

        Dictionary<TargetAbilityRender.Motion, Resource<Sequence>> ResourcesOf(TargetRow row) =>
            SequencesOf(row).ToDictionary(entry => entry.Motion, entry => GetResource<Sequence>(entry.Path)!);
    }
}
