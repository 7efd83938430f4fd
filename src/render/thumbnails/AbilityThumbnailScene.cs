/*
 * Finds the sequence file for an ability's thumbnail by way of two database tables.
 * InitializeAbility stores the id, from which the cache filename and the scene filename are both
 * derived.
 */
using com.tessarunvald.renderer;
using AbilityTable = rna.ingame.database.Ability;
using DatabaseType = state.ingame.Database.DatabaseType;
using SequenceTable = rna.ingame.database.ASM;

namespace com.ability;

/// <summary>Plays the sequence that an ability's row names, for its thumbnail.</summary>
public sealed class ThumbnailScene : thumbnail.RenderScene
{
    uint _abilityId;

    public bool InitializeAbility(uint abilityId)
    {
        // Stored before InitializeComponent, so that a filename asked for during initialization
        // belongs to this ability.
        _abilityId = abilityId;
        return InitializeComponent();
    }

    public override bool GetCacheFilename(out string? filename) => rna.Thumbnail.GetAbilityCacheFilename(_abilityId, out filename);

    /// <summary>
    /// A missing database, table or ability row gives null. A missing sequence row instead passes a
    /// null path to FromFilename.
    /// </summary>
    protected override string? GetSceneFilename() =>
        kernel.Global.statesystem?.ingame_database is { database: not null } tables
        && tables.GetDatabase<AbilityTable>(DatabaseType.Ability)?.parameters?.table?.GetValueOrDefault(_abilityId) is { } ability
            ? AssetPath.FromFilename(
                tables.GetDatabase<SequenceTable>(DatabaseType.ASM)?.parameters?.table?.GetValueOrDefault(ability.asm_thumbnail)?.filepath)
            : null;
}
