using static com.tessarunvald.game.result.PlayIDs;

namespace com.tessarunvald.game.result;

/// <summary>
/// The counters of a play, by the numbers under which they are sent to the server. They were made for missions, but the server's missions
/// count by themselves (<c>server/rules/Missions.cs</c>).
/// </summary>
public enum PlayIDs
{
    Unknown, Mission01, Mission02, Mission03, Mission04, Mission05, Mission06, Mission07, Mission08, Mission09, Mission10, Mission11,
    Mission12, Mission13, Mission14, Mission15, Mission16, Mission17, Mission18, Mission19, Mission20, Mission21, Mission22, Mission23,
    Mission24, Mission25, Mission26, Mission27, Mission28, Mission29, Mission30, Mission31, Mission32, Mission33, Mission34, Mission35,
    Mission36, Mission37, Mission38, Mission39, Mission40, Mission41, Mission42, Mission43, Mission44, Mission45, Mission46, Mission47,
    Mission48, Mission49, Mission50, Mission51, Mission52, Mission53, Mission54, Mission55, Mission56, Mission57, Mission58, Mission59,
    Mission60, Mission61, Mission62, Mission63, Mission64, Mission65, Mission66, Mission67, Mission68, Mission69, Mission70,
}

/// <summary>Knows what each counter of a play counts, and which technical points feed it. Counters without a row stay at 0.</summary>
public static class PlayDataFactory
{
    const int kOneBoundSpinPower = 4;

    /// <summary>Rows that name no technical point are fed by the score keeper itself.</summary>
    internal static readonly Row[] kRows =
    [
        new(Mission01, SimpleIncrement), // StrokeCount
        new(Mission02, Equal(1), awards: [1]), // StrokeCountForOne
        new(Mission03, Equal(2), awards: [2]), // StrokeCountForTwo
        new(Mission04, Equal(3), awards: [3]), // StrokeCountForThree
        new(Mission05, Addition), // SimulateDistance
        new(Mission06, SimpleIncrement, passes: [21]), // PlayedTargetAbility
        new(Mission07, SimpleIncrement, passes: [22]), // PlayedCharacterAbility
        new(Mission08, SimpleIncrement), // DestroyObstacle
        new(Mission09, SimpleIncrement, passes: [4]), // Continue
        new(Mission10, Direct, awards: [7]), // RemainingAbility
        new(Mission11, Direct, awards: [8]), // RemainingLife
        new(Mission12, SimpleIncrement), // PlayedItem
        new(Mission13, SimpleIncrement, awards: [10]), // CupinWithNoneBound
        new(Mission14, SimpleIncrement), // ContactedBumper
        new(Mission15, SimpleIncrement), // ContactedGround
        new(Mission16, SimpleIncrement), // ContactedWall
        new(Mission17, Equal(2)), // PlayedGrounder
        new(Mission18, Equal(3)), // PlayedFlying
        new(Mission19, SimpleIncrement, passes: [40, 41]), // PlayedYell
        new(Mission20, SimpleIncrement), // PlayedOB
        new(Mission22, SimpleIncrement, awards: [5]),
        new(Mission23, Direct, awards: [6]), // TotalPlayTime
        new(Mission24, SimpleIncrement, awards: [11]),
        new(Mission25, (count, x, y) => x < kOneBoundSpinPower && y == 1 ? count + 1 : count, awards: [12]), // CupinWithOneBound
        new(Mission26, Equal(2), awards: [13]), // CupinWithTwoBound
        new(Mission27, SimpleIncrement, awards: [14]), // CupinWithMixSpin
        new(Mission28, SimpleIncrement, awards: [15]),
        new(Mission29, SimpleIncrement, awards: [16]), // CupinWithWindAndFlying
        new(Mission30, Equal(6), awards: [17]), // CupinWithShelter
        new(Mission31, SimpleIncrement, awards: [18]),
        new(Mission32, SimpleIncrement, awards: [19]),
        new(Mission34, SimpleIncrement, awards: [32]), // PlayedComboAbilities
        new(Mission35, SimpleIncrement, awards: [24]),
        new(Mission36, SimpleIncrement, awards: [25]),
        new(Mission38, SimpleIncrement, passes: [27]), // GotComboTargets
        new(Mission39, SimpleIncrement, awards: [28]), // GotCompletedTargets
        new(Mission40, Direct, awards: [29]), // PlayedFastAndFurious
        new(Mission41, Direct, awards: [30]), // PlayedCurrentLongTimeShoot
        new(Mission42, Direct, awards: [31]), // PlayedTotalLongTimeShoot
        new(Mission43, SimpleIncrement, passes: [23]), // PlayedAbilityMaster
        new(Mission44, SimpleIncrement, awards: [33]), // CupinWithOnlyGrounder
        new(Mission45, SimpleIncrement, awards: [34]), // CupinWithOnlyFlying
        new(Mission46, SimpleIncrement, awards: [35]), // CupinWithHalfStrongestSideSpin
        new(Mission47, SimpleIncrement, awards: [36]), // CupinWithAllStrongestSideSpin
        new(Mission48, Direct, awards: [37]), // CupinWithWeakPowerShootCount
        new(Mission49, Direct, awards: [38]), // CupinWithAllPowerShootCount
        new(Mission50, SimpleIncrement, awards: [39]), // SpinMaster
        new(Mission51, SimpleIncrement, awards: [40]), // PlayedGroundYell
        new(Mission52, SimpleIncrement, awards: [41]), // PlayedFlyingYell
        new(Mission53, SimpleIncrement, awards: [42]), // ContactedComboBumper
        new(Mission54, SimpleIncrement, awards: [43]), // PlayedJumpOBArea
        new(Mission55, SimpleIncrement, awards: [44]), // PlayedClimbing
        new(Mission56, SimpleIncrement, awards: [45]), // PlayedCancelSpin
        new(Mission61, SimpleIncrement, awards: [51]), // DestroyComboObstacle
        new(Mission62, SimpleIncrement, awards: [52]), // PlayedLongTimeShelter
        new(Mission63, SimpleIncrement, passes: [53]), // PlayedComboAirCurtain
        new(Mission64, SimpleIncrement, awards: [54]), // PlayedGrounderSpinAndFreeWarp
        new(Mission65, SimpleIncrement, awards: [55, 56]), // PlayedFlyingAndSideSpinAndWarp
        new(Mission68, SimpleIncrement, awards: [61]), // GotSmallTargets
        new(Mission69, SimpleIncrement, awards: [60]), // GotMiddleTargets
        new(Mission70, SimpleIncrement, awards: [59]), // GotLargeTargets
    ];

    /// <param name="awards">Technical points that are counted whenever they score.</param>
    /// <param name="passes">Technical points that are counted whenever their condition holds, even when they are used up.</param>
    internal sealed record Row(PlayIDs id, PlayData.Rule rule, int[]? awards = null, int[]? passes = null);

    /// <summary>One counter for each id, in the order of the ids.</summary>
    public static PlayData[] CreatePlayElements() =>
        [.. Enum.GetValues<PlayIDs>().Select(id => new PlayData(id, Array.Find(kRows, row => row.id == id)?.rule ?? Nothing))];

    static int Nothing(int count, int x, int y) => count;
    static int SimpleIncrement(int count, int x, int y) => count + 1;
    static int Direct(int count, int x, int y) => x;
    static int Addition(int count, int x, int y) => count + x;
    static PlayData.Rule Equal(int value) => (count, x, _) => x == value ? count + 1 : count;
}
