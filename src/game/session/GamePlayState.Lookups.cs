/*
 * Supplies the values with which InitSingle, InitTour and InitTutorial configure a game; nothing
 * here changes the configuration itself. Lookups hand their value over through an out parameter
 * and report success as the return value, so that initialisers can chain them with &&. Option
 * lookups all end in FindOption, but solo stages tolerate a missing row, while tours and tutorials
 * fail on it. Tour lookups first find the next stage in the server's answer and take their ids
 * from that entry. The fixed terms for playing alone are shared by solo stages and tours.
 */
using apinetwork;
using apinetwork.enums;
using com.applicationtext;
using database.table;
using dna.database;
using static kx.gameplay.language.MessageDefine;
using TourDetail = apinetwork.APITourStageDetailGetResponse;

namespace state.ingame;

// What the master tables, the answer about a tour and the player's saves say about a game.
public partial class GamePlay
{
    const int kMaxTurn = 20, kLifeCapacity = 4;
    /// <summary>
    /// The course type whose name is a text without a number; courses of other types are named by
    /// their orderNo.
    /// </summary>
    const int kExtraCourseType = 2;

    public static bool StageIdToStageFilename(int stage_id, [NotNullWhen(true)] out string? filename) =>
        (filename = com.data.Stage.GetFileName(stage_id)) != null;

    // The three ways to read an option differ in what a missing row means.
    public static bool GetStageOptionValue(int stage_option_id, int option_type, out int value) =>
        FindOption(stage_option_id, option_type, out value) || Refuse($"Stage option id: {stage_option_id} not found");

    public static bool GetStageOption(int stage_option_id, StageOptionType type, out int value) =>
        FindOption(stage_option_id, (int)type, out value) || Refuse("failed to get dna");

    /// <summary>
    /// A missing row counts as the value 0 and still succeeds; only a null stage fails. InitSingle
    /// can therefore set up a stage without option rows: it then gets ob false, wind 0 and motif 0.
    /// </summary>
    public static bool GetSingleStageOptionValue(MSoloStage? stage, int option_type, out int value)
    {
        value = 0;
        if (stage != null) FindOption(stage.stageOptionId, option_type, out value);
        return stage != null;
    }

    /// <summary>
    /// The single &amp; is needed: it runs Put even when the lookup has failed, so the out
    /// parameter is assigned on every path. With &amp;&amp; this would not compile. The other
    /// lookups that convert a value do the same.
    /// </summary>
    public static bool GetRuleForOB(int id, out bool ob) =>
        GetStageOptionValue(id, (int)StageOptionType.eOBPlay, out var value) & Put(out ob, value != 0);
    public static bool GetRuleForWindId(int id, out uint wind_id) =>
        GetStageOptionValue(id, (int)StageOptionType.eWindId, out var value) & Put(out wind_id, (uint)value);
    public static bool GetStageMotifId(int id, out int motif) => GetStageOptionValue(id, (int)StageOptionType.eMotifId, out motif);
    /// <summary>
    /// Only exactly 1 counts here, unlike the OB rule, which takes any value but 0: a 2 would give
    /// false.
    /// </summary>
    public static bool GetWithoutDecreaseLifeWhenShoot(int id, out bool keeps_life) =>
        GetStageOptionValue(id, (int)StageOptionType.eWithoutDecreaseLifeWhenShoot, out var value) & Put(out keeps_life, value == 1);

    /// <summary>
    /// Put comes first and returns true, so the result rests on the null check alone, and a null
    /// stage still yields a defined id of 0.
    /// </summary>
    public bool GetSinglePlayStageId(MSoloStage? stage, out int stage_id) => Put(out stage_id, stage?.stageId ?? 0) && stage != null;
    public bool GetSinglePlacementId(MSoloStage? stage, out int id) => Put(out id, stage?.soloStageId ?? kInvalidPlacementId) && stage != null;
    public bool IsSingleRuleForOB(MSoloStage? stage, out bool ob) =>
        GetSingleStageOptionValue(stage, (int)StageOptionType.eOBPlay, out var value) & Put(out ob, value != 0);
    public bool GetSingleRuleForWindId(MSoloStage? stage, out uint wind_id) =>
        GetSingleStageOptionValue(stage, (int)StageOptionType.eWindId, out var value) & Put(out wind_id, (uint)value);
    public bool GetSingleStageMotifId(MSoloStage? stage, out int motif) => GetSingleStageOptionValue(stage, (int)StageOptionType.eMotifId, out motif);

    /// <summary>The names of the area, the course and the stage.</summary>
    public bool GetSinglePlacement(MSoloStage? row, out string? area, out string? segment, out string? stage)
    {
        area = segment = stage = null;
        // Follows the ids upwards, from stage to course to area. If either row is missing, all
        // three names stay null.
        if (row == null || MSoloCourseData.GetMSoloCourseData().GetDNAInfo(new(row.soloCourseId)) is not { } course ||
            MSoloAreaData.GetMSoloAreaData().GetDNAInfo(new(course.soloAreaId)) is not { } area_row) return false;
        area = kx.gameplay.language.AppText.GetText(TypeDefine.e_Single, area_row.nameTextId);
        segment = course.courseType == kExtraCourseType
            ? Text(TypeSingle.e_StarCourse) : Text(TypeSingle.e_CourseNumber, course.orderNo);
        stage = Text(TypeSingle.e_StageNumber, row.orderNo);
        return true;
    }

    public bool CheckValidTour(TourDetail? tour) => tour != null;

    /// <summary>The stage of the tour that the player plays next.</summary>
    public bool GetPlayTourStageInformation(TourDetail? tour, [NotNullWhen(true)] out TourStageInfo? stage)
    {
        // Without userTourInfo the id compared with is null, which equals no entry's id, so no
        // stage is found.
        stage = tour?.tourStageInfoList?.Find(entry => entry != null && entry.tourStageId == tour.userTourInfo?.nextTourStageId);
        // A null tour fails silently; only a tour whose next stage is not in its list is logged.
        if (stage == null && tour != null) Refuse("not found play tour stage");
        return stage != null;
    }

    public bool GetPlayTourStageId(TourDetail? tour, out int id) =>
        GetPlayTourStageInformation(tour, out var stage) & Put(out id, stage?.stageId ?? 0);
    public bool GetPlayTourPlacementStageId(TourDetail? tour, out int id) =>
        GetPlayTourStageInformation(tour, out var stage) & Put(out id, stage?.tourStageId ?? kInvalidPlacementStageId);
    /// <summary>
    /// The fallback of -1 goes with a false result, so GetTourOption stops before it looks up a row
    /// with it.
    /// </summary>
    public bool GetPlayTourStageOptionId(TourDetail? tour, out int id) =>
        GetPlayTourStageInformation(tour, out var stage) & Put(out id, stage?.stageOptionId ?? kInvalidStageOptionID);
    public bool GetPlayTourPlayDate(TourDetail? tour, out int date) => Put(out date, tour?.tourInfo?.todaysTourDates ?? -1) && tour?.tourInfo != null;
    public bool IsTourRuleForOB(TourDetail? tour, out bool ob) =>
        GetTourOption(tour, StageOptionType.eOBPlay, out var value) & Put(out ob, value != 0);
    public bool GetTourRuleForWindId(TourDetail? tour, out uint wind_id) =>
        GetTourOption(tour, StageOptionType.eWindId, out var value) & Put(out wind_id, (uint)value);
    public bool GetTourStageMotifId(TourDetail? tour, out int motif) => GetTourOption(tour, StageOptionType.eMotifId, out motif);

    /// <summary>The names of the tour, its day and the next stage.</summary>
    public bool GetTourPlacement(TourDetail? tour, out string? area, out string? segment, out string? stage, out int tour_id, out int tour_date)
    {
        area = null;
        segment = null;
        stage = null;
        tour_id = kInvalidTourId;
        tour_date = -1;
        // Both the tour's info and its next stage are needed; otherwise the callers get the null
        // texts and the ids of -1 set above.
        if (tour?.tourInfo is not { } info || !GetPlayTourStageInformation(tour, out var next)) return false;
        var title = Text(TypeTour.e_Tour_Top_Screen_Title);
        var day = Text(TypeTour.e_Tour_Stage_Play_Screen_Date_Progress) + info.todaysTourDates;
        var name = Text(TypeIngame.e_InGameStageNumber, next.orderNo);
        // The day needs no check, since the number appended to it keeps it from being empty. The
        // out values are filled only after this test, so a refusal leaves no half-made placement.
        if (title == "" || name == "") return Refuse("failed to create tour placement for " + (title == "" ? "area" : "stage"));
        area = title;
        segment = day;
        stage = name;
        tour_id = info.tourId;
        tour_date = info.todaysTourDates;
        return true;
    }

    // Solo stages and tours are played alone, under the same terms.
    public bool GetSingleMaxTurn(out int turns) => Put(out turns, kMaxTurn);
    /// <summary>
    /// One team, one user, and 0 for team, client and order: InitAlone passes the same numbers as
    /// literals, so a change here has to be made there too.
    /// </summary>
    public bool GetSingleMaxTeam(out int teams) => Put(out teams, 1);
    public bool GetSingleTeamId(out int team_id) => Put(out team_id, 0);
    public bool GetSingleCapacityLife(out int lives) => Put(out lives, kLifeCapacity);
    public bool GetSingleCapacityUser(out int users) => Put(out users, 1);
    public bool GetSinglePlayClientId(out int client_id) => Put(out client_id, 0);
    public bool GetSinglePlayOrder(out int order) => Put(out order, 0);
    /// <summary>
    /// The assignment is also the return value, so this reports success and sets the flag at once.
    /// </summary>
    public bool IsSingleMineUser(out bool mine) => mine = true;
    public bool GetSinglePlayUserId(out int user_id) => Put(out user_id, global::state.User.GetUserId());
    public bool GetSinglePlayUserServerCharacterId(out int character_id) => Put(out character_id, Player?.PlayCharacterId ?? 0) && Player != null;
    public bool GetSinglePlayUserName([NotNullWhen(true)] out string? name) => (name = Player?.GetUserName()) != null;

    /// <summary>
    /// The tour versions forward to the solo ones, so changing a solo term changes it for tours as
    /// well.
    /// </summary>
    public bool GetTourMaxTurn(out int turns) => GetSingleMaxTurn(out turns);
    public bool GetTourMaxTeam(out int teams) => GetSingleMaxTeam(out teams);
    public bool GetTourTeamId(out int team_id) => GetSingleTeamId(out team_id);
    public bool GetTourCapacityLife(out int lives) => GetSingleCapacityLife(out lives);
    public bool GetTourCapacityUser(out int users) => GetSingleCapacityUser(out users);
    public bool GetTourPlayClientId(out int client_id) => GetSinglePlayClientId(out client_id);
    public bool GetTourPlayOrder(out int order) => GetSinglePlayOrder(out order);
    public bool IsTourMineUser(out bool mine) => IsSingleMineUser(out mine);
    public bool GetTourPlayUserId(out int user_id) => GetSinglePlayUserId(out user_id);
    public bool GetTourPlayUserServerCharacterId(out int character_id) => GetSinglePlayUserServerCharacterId(out character_id);
    public bool GetTourPlayUserName([NotNullWhen(true)] out string? name) => GetSinglePlayUserName(out name);

    static global::state.User? Player => kernel.Global.statesystem?.user;

    static MSoloStage? FindSoloStage(int single_stage_id) => MSoloStageData.GetMSoloStageData().GetDNAInfo(new(single_stage_id));

    /// <summary>
    /// Rows are keyed by option id and type together. A missing row gives 0 and false without
    /// logging, which leaves each caller to decide whether that is an error.
    /// </summary>
    static bool FindOption(int stage_option_id, int type, out int value)
    {
        var row = MStageOptionData.GetMStageOptionData().GetDNAInfo(new(stage_option_id, type));
        value = row?.value ?? 0;
        return row != null;
    }

    /// <summary>
    /// The value is set first because &amp;&amp; skips GetStageOption when the tour has no next
    /// stage. A missing row fails here, and InitTour then stops, where a solo stage would go on
    /// with 0.
    /// </summary>
    bool GetTourOption(TourDetail? tour, StageOptionType type, out int value)
    {
        value = 0;
        return GetPlayTourStageOptionId(tour, out var id) && GetStageOption(id, type, out value);
    }

    static string Text(Enum name, params object[] values) => new ApplicationText.TextMessage(name, values).ToString();
}
