namespace apinetwork;

// What the battle screens call their kinds.

public enum BattleGreadType { eEGrade = 1, eDGrade, eCGrade, eBGrade, eAGrade, eSGrade }
public enum BattleConsumptionType { eNoConsumption = 1, eCoin, eLife }
public enum MathcingType { eRank = 1, eFriend }
