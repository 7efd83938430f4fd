using kx.gameplay.database;

namespace dna.database;

// Tuning that the server sends along. The game itself plays with its in-game tables.

/// <summary>Parameters of an ability by parameter number.</summary>
public class MIngameAbilityParameter : CommonInfo
{
    public int abilityId, parameterKey;
    public byte[] parameterValue = [];
}

public readonly record struct MIngameAbilityParameterInfoKey(int abilityId, int parameterKey)
{
    public override int GetHashCode() => abilityId ^ parameterKey;
}

/// <summary>Parameters of a character group by parameter number.</summary>
public class MIngameCharacterGroupParameter : CommonInfo
{
    public int charaGroupId, parameterKey;
    public byte[] parameterValue = [];
}

public readonly record struct MIngameCharacterGroupParameterInfoKey(int charaGroupId, int parameterKey)
{
    public override int GetHashCode() => charaGroupId ^ parameterKey;
}

/// <summary>Parameters of a character by parameter number.</summary>
public class MIngameCharacterParameter : CommonInfo
{
    public int charaId, parameterKey;
    public byte[] parameterValue = [];
}

public readonly record struct MIngameCharacterParameterInfoKey(int charaId, int parameterKey)
{
    public override int GetHashCode() => charaId ^ parameterKey;
}

/// <summary>In-game effects and their resource paths.</summary>
public class MIngameEffect : CommonInfo
{
    public int effectId;
    public string resourcePath = "";
}

public readonly record struct MIngameEffectInfoKey(int effectId);

/// <summary>Effect configuration values by parameter number.</summary>
public class MIngameEffectConfig : CommonInfo
{
    public int parameterKey;
    public byte[] parameterValue = [];
}

public readonly record struct MIngameEffectConfigInfoKey(int parameterKey);

/// <summary>Game-play configuration values by parameter number.</summary>
public class MIngameGamePlayConfig : CommonInfo
{
    public int parameterKey;
    public byte[] parameterValue = [];
}

public readonly record struct MIngameGamePlayConfigInfoKey(int parameterKey);

/// <summary>Obstacles of the courses.</summary>
public class MIngameGimmickObstacle : CommonInfo
{
    public int gimmickObstacleId, nameTextId, obstacleType;
    public string resourcePath = "";
}

public readonly record struct MIngameGimmickObstacleInfoKey(int gimmickObstacleId);

/// <summary>Parameters of an obstacle by parameter number.</summary>
public class MIngameGimmickObstacleParameter : CommonInfo
{
    public int gimmickObstacleId, parameterKey;
    public byte[] parameterValue = [];
}

public readonly record struct MIngameGimmickObstacleParameterInfoKey(int gimmickObstacleId, int parameterKey)
{
    public override int GetHashCode() => gimmickObstacleId ^ parameterKey;
}

/// <summary>Targets of the courses.</summary>
public class MIngameGimmickTarget : CommonInfo
{
    public int gimmickTargetId, nameTextId, targetType;
    public string resourcePath = "";
    public int abilityId;
}

public readonly record struct MIngameGimmickTargetInfoKey(int gimmickTargetId);

/// <summary>Versions of the in-game tables by table name.</summary>
public class MIngameMasterDataVersion : CommonInfo
{
    public string ingameMasterTableName = "";
    public int version;
}

public readonly record struct MIngameMasterDataVersionInfoKey(string ingameMasterTableName);

/// <summary>Physics configuration values by parameter number.</summary>
public class MIngamePhysicalConfig : CommonInfo
{
    public int parameterKey;
    public byte[] parameterValue = [];
}

public readonly record struct MIngamePhysicalConfigInfoKey(int parameterKey);

/// <summary>Game rules.</summary>
public class MIngameRule : CommonInfo
{
    public int ruleId, nameTextId;
}

public readonly record struct MIngameRuleInfoKey(int ruleId);

/// <summary>Parameters of a rule by parameter number.</summary>
public class MIngameRuleParameter : CommonInfo
{
    public int ruleId, parameterKey;
    public byte[] parameterValue = [];
}

public readonly record struct MIngameRuleParameterInfoKey(int ruleId, int parameterKey)
{
    public override int GetHashCode() => ruleId ^ parameterKey;
}

/// <summary>Wind directions of a stage wind with their probabilities.</summary>
public class MIngameStageWindDirection : CommonInfo
{
    public int stageWindDirectionId, stageWindId, direction;
    public float probability;
}

public readonly record struct MIngameStageWindDirectionInfoKey(int stageWindDirectionId);

/// <summary>Wind powers of a wind direction with their probabilities.</summary>
public class MIngameStageWindPower : CommonInfo
{
    public int stageWindDirectionId, power;
    public float probability;
}

public readonly record struct MIngameStageWindPowerInfoKey(int stageWindDirectionId, int power)
{
    public override int GetHashCode() => stageWindDirectionId ^ power;
}
