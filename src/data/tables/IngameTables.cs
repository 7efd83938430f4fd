/*
 * Declares the tables that the game reads while a stage is played: abilities, characters, effects,
 * gimmicks, rules, wind and general settings. Each class only tells TableBase its row type and how
 * a row becomes a key, and offers a static getter on top of the inherited Get. Things with an open
 * set of parameters have one row for each parameter, keyed by owner and parameterKey, while the
 * settings tables are keyed by parameterKey alone.
 */
using dna.database;
using kx.gameplay.database;

namespace database.table;

/// <summary>
/// An ability with three parameters fills three rows here, which share the abilityId and differ in
/// parameterKey. Looking up a value therefore takes both parts.
/// </summary>
public sealed class MIngameAbilityParameterData() : TableBase<MIngameAbilityParameter, MIngameAbilityParameterInfoKey>(
    row => new(row.abilityId, row.parameterKey))
{
    public static MIngameAbilityParameterData GetMIngameAbilityParameterData() => Get<MIngameAbilityParameterData>();
}

/// <summary>
/// Parameters that belong to a group of characters, keyed by charaGroupId, whereas the next table
/// keys them by the single charaId.
/// </summary>
public sealed class MIngameCharacterGroupParameterData() : TableBase<MIngameCharacterGroupParameter, MIngameCharacterGroupParameterInfoKey>(
    row => new(row.charaGroupId, row.parameterKey))
{
    public static MIngameCharacterGroupParameterData GetMIngameCharacterGroupParameterData() => Get<MIngameCharacterGroupParameterData>();
}

public sealed class MIngameCharacterParameterData() : TableBase<MIngameCharacterParameter, MIngameCharacterParameterInfoKey>(
    row => new(row.charaId, row.parameterKey))
{
    public static MIngameCharacterParameterData GetMIngameCharacterParameterData() => Get<MIngameCharacterParameterData>();
}

public sealed class MIngameEffectData() : TableBase<MIngameEffect, MIngameEffectInfoKey>(row => new(row.effectId))
{
    public static MIngameEffectData GetMIngameEffectData() => Get<MIngameEffectData>();
}

/// <summary>
/// There is no owner in the key, so a parameterKey can stand for one setting only, unlike in the
/// parameter tables above.
/// </summary>
public sealed class MIngameEffectConfigData() : TableBase<MIngameEffectConfig, MIngameEffectConfigInfoKey>(
    row => new(row.parameterKey))
{
    public static MIngameEffectConfigData GetMIngameEffectConfigData() => Get<MIngameEffectConfigData>();
}

public sealed class MIngameGamePlayConfigData() : TableBase<MIngameGamePlayConfig, MIngameGamePlayConfigInfoKey>(
    row => new(row.parameterKey))
{
    public static MIngameGamePlayConfigData GetMIngameGamePlayConfigData() => Get<MIngameGamePlayConfigData>();
}

public sealed class MIngameGimmickObstacleData() : TableBase<MIngameGimmickObstacle, MIngameGimmickObstacleInfoKey>(
    row => new(row.gimmickObstacleId))
{
    public static MIngameGimmickObstacleData GetMIngameGimmickObstacleData() => Get<MIngameGimmickObstacleData>();
}

/// <summary>
/// Keyed by the same gimmickObstacleId as the obstacle table, plus the parameterKey, so one
/// obstacle can have any number of parameters.
/// </summary>
public sealed class MIngameGimmickObstacleParameterData() : TableBase<MIngameGimmickObstacleParameter, MIngameGimmickObstacleParameterInfoKey>(
    row => new(row.gimmickObstacleId, row.parameterKey))
{
    public static MIngameGimmickObstacleParameterData GetMIngameGimmickObstacleParameterData() => Get<MIngameGimmickObstacleParameterData>();
}

public sealed class MIngameGimmickTargetData() : TableBase<MIngameGimmickTarget, MIngameGimmickTargetInfoKey>(
    row => new(row.gimmickTargetId))
{
    public static MIngameGimmickTargetData GetMIngameGimmickTargetData() => Get<MIngameGimmickTargetData>();
}

/// <summary>
/// The key is the name of a table and not a number, so a lookup has to use the exact text that the
/// row carries.
/// </summary>
public sealed class MIngameMasterDataVersionData() : TableBase<MIngameMasterDataVersion, MIngameMasterDataVersionInfoKey>(
    row => new(row.ingameMasterTableName))
{
    public static MIngameMasterDataVersionData GetMIngameMasterDataVersionData() => Get<MIngameMasterDataVersionData>();
}

public sealed class MIngamePhysicalConfigData() : TableBase<MIngamePhysicalConfig, MIngamePhysicalConfigInfoKey>(
    row => new(row.parameterKey))
{
    public static MIngamePhysicalConfigData GetMIngamePhysicalConfigData() => Get<MIngamePhysicalConfigData>();
}

public sealed class MIngameRuleData() : TableBase<MIngameRule, MIngameRuleInfoKey>(row => new(row.ruleId))
{
    public static MIngameRuleData GetMIngameRuleData() => Get<MIngameRuleData>();
}

/// <summary>
/// Extends a rule by its parameters: the ruleId alone finds the row in MIngameRuleData, but here it
/// is shared by all parameters of that rule.
/// </summary>
public sealed class MIngameRuleParameterData() : TableBase<MIngameRuleParameter, MIngameRuleParameterInfoKey>(
    row => new(row.ruleId, row.parameterKey))
{
    public static MIngameRuleParameterData GetMIngameRuleParameterData() => Get<MIngameRuleParameterData>();
}

public sealed class MIngameStageWindDirectionData() : TableBase<MIngameStageWindDirection, MIngameStageWindDirectionInfoKey>(
    row => new(row.stageWindDirectionId))
{
    public static MIngameStageWindDirectionData GetMIngameStageWindDirectionData() => Get<MIngameStageWindDirectionData>();
}

/// <summary>
/// The power is part of the key, so one wind direction has a row for each strength; direction 2
/// with powers 1 and 3 makes two rows.
/// </summary>
public sealed class MIngameStageWindPowerData() : TableBase<MIngameStageWindPower, MIngameStageWindPowerInfoKey>(
    row => new(row.stageWindDirectionId, row.power))
{
    public static MIngameStageWindPowerData GetMIngameStageWindPowerData() => Get<MIngameStageWindPowerData>();
}
