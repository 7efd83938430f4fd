namespace apinetwork;

// The grades of players in battles, what a battle costs, and how players are matched.

public enum BattleGreadType { eEGrade = 1, eDGrade, eCGrade, eBGrade, eAGrade, eSGrade }
public enum BattleConsumptionType { eNoConsumption = 1, eCoin, eLife }
public enum MathcingType { eRank = 1, eFriend }
