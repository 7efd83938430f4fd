/*
 * Turns notifications about a ball into effects played at its position. RequestResources gathers
 * the paths of the common effects and of those abilities that can occur on this course, and
 * SetupImpactPhase creates one player for each path. The notification methods choose a path and a
 * ball index, and Play starts the player and places it. An unknown ball becomes index -1 and an
 * ability without an effect becomes a null path, both of which Play ignores.
 */
using rna.ingame.database.rule;
using Zarvo.Engine;
using Attributes = rna.tessarunvald.level.Attributes;

namespace com.tessarunvald.renderer;

/// <summary>
/// Plays a short effect where a ball bounces, hits a wall or a bumper, or is lost. Each effect has one player, which a new hit restarts.
/// </summary>
public sealed class RenderBallImpact : AssetRender<string>
{
    const string kWall = "asm/ingame/effect/bound_ground";

    // In the order of CommonImpacts.
    static readonly string[] kCommonPaths =
        ["asm/ingame/effect/bound_bumper", "asm/ingame/effect/bound_pole", "asm/ingame/asm_water_hazard", "asm/ingame/asm_hole_diving"];

    /// <summary>
    /// From ability id to sequence path. An ability that cannot occur or has no effect gets no
    /// entry.
    /// </summary>
    readonly Dictionary<uint, string> _abilityPaths = [];
    /// <summary>
    /// Keyed by path, so abilities that name the same sequence share one player.
    /// </summary>
    readonly Dictionary<string, asm.Player?> _impacts = [];

    public enum CommonImpacts { Bumper, Pole, WaterHazard, HoleDiving, Max }

    /// <summary>Plays the bounce effect of the ball's present ability, if that has one.</summary>
    public void NotifyBallImpact(int ball_id)
    {
        var index = IndexOf(ball_id);
        if (Balls is { } balls && index >= 0 && balls.GetBallCurrentAbilityId(index, out var id)) Play(_abilityPaths.GetValueOrDefault(id), index);
    }

    public void NotifyBallImpactBumper(int ball_id) => Play(CommonImpacts.Bumper, IndexOf(ball_id));
    public void NotifyBallImpactPole(int ball_id) => Play(CommonImpacts.Pole, IndexOf(ball_id));

    /// <summary>
    /// Takes a ball index, not a user id like the other notifications. Without a rule the
    /// comparison with true fails and the water effect plays.
    /// </summary>
    public void NotifyBallOB(int ball_index) => Play(
        gameplay_parameter.rna_rule?.game_rule.HasFlag(GameRules.GameoverByOB) == true
            ? CommonImpacts.HoleDiving : CommonImpacts.WaterHazard, ball_index);

    public void NotifyBallContactAttribute(int ball_id, int attribute)
    {
        if ((attribute & (int)Attributes.Wall00) != 0) Play(kWall, IndexOf(ball_id));
    }

    protected override bool IsDecoration() => true;

    protected override bool SetupPhase() =>
        AddInitializePhases(WaitForASMManagerPhase, WaitForTargetIdsPhase) && AddLoadPhases() && AddInitializePhases(SetupImpactPhase);

    protected override bool RequestResources()
    {
        // Must finish before Paths is read below, because Paths includes the values collected
        // here.
        foreach (var (id, row) in gameplay_parameter.database.ability?.parameters?.table ?? [])
            if (CanOccur(id) && AssetPath.OfSequence(gameplay_parameter, row.asm_physical_impact) is { } path) _abilityPaths[id] = path;
        return Paths.All(path => LoadASM(path, path));
    }

    protected override void Shutdown()
    {
        _impacts.Clear();
        base.Shutdown();
    }

    /// <summary>
    /// Union drops duplicates, so a sequence shared by several abilities is loaded and set up once.
    /// </summary>
    IEnumerable<string> Paths => kCommonPaths.Append(kWall).Union(_abilityPaths.Values);

    simulation.Ball? Balls =>
        IsInitialized() && coms.TryGet<simulation.Ball>(COMs.SimulationBall, out var balls) && balls.IsInitialized() ? balls : null;

    int IndexOf(int ball_id) => Balls is { } balls && balls.UserIdToUserIndex(ball_id, out var index) ? index : -1;

    /// <summary>False for the ability of targets that are not on this course, unless a player's character has it.</summary>
    bool CanOccur(uint ability_id)
    {
        var tables = gameplay_parameter.database;
        var used = gameplay_parameter.level.target;
        var targets = tables.target?.table?.Values.Where(row => row.ability == ability_id).Select(row => row.id).ToArray() ?? [];
        // An ability that no target has passes at once. Otherwise only the first use_id_count ids
        // count: with targets 3 and 7, use_ids 9, 7 and a count of 1, only 9 is compared, so the
        // characters decide.
        return targets.Length == 0 || (used.use_ids ?? []).Take(used.use_id_count).Intersect(targets).Any() ||
            (gameplay_parameter.user.character_ids ?? [])
                .Any(id => tables.character!.GetCharacterByServerId((int)id, out var row) && row.ability == ability_id);
    }

    bool SetupImpactPhase(double time_step, out bool completed)
    {
        // A player that could not be created is stored as null, and Play passes over it.
        foreach (var path in Paths) _impacts[path] = CreatePlayer(CreateASM(path));
        return completed = true;
    }

    void Play(CommonImpacts impact, int ball_index) => Play(kCommonPaths[(int)impact], ball_index);

    void Play(string? path, int ball_index)
    {
        if (path == null || ball_index < 0 || Balls is not { } balls || !balls.GetPosition(ball_index, out Vec3 position)) return;
        // The position is set once, at the start, so the effect stays where the hit happened while
        // the ball moves on.
        if (_impacts.GetValueOrDefault(path) is { } player && asmmanager_!.PlayASM(player)) player.asms[0].root.Position = position;
    }
}
