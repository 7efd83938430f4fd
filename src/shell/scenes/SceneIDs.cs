namespace scene;

/// <summary>The screens of the game. Tables of the server use the numbers.</summary>
public enum IDs
{
    kUnknown = 0, kASMEditor, kBattleMatchingFree, kBattleMatchingRank, kBattlePreLoad, kBattleResult, kBattleTop, kCharaSelect,
    kHome = 8, kReserve0, kReserve1, kStartingLogo, kTitle, kSingleAreaSelect, kSingleCourseSelect, kSingleStageSelect,
    kSuperPlayList = 16, kSingleRanking, kTourTop, kTourList, kTourRanking, kTourMission, kTessarunvald, kTessarunvaldForEdit,
    kTessarunvaldForReplay = 24, kMaintenance, kRoulette, kStartup, kDebugPop, kTessarunvaldForExample,
}
