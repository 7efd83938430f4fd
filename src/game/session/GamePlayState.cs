using apinetwork;
using kx.core.math;
using kx.multiplay.gamemanagement;
using kx.multiplay.gamemanagement.lobby;
using kx.multiplay.matchmake;
using rna.ingame.database.rule;
using static kx.gameplay.language.MessageDefine;
using DatabaseType = state.ingame.Database.DatabaseType;

namespace state.ingame;

/// <summary>
/// The configuration of the next game. A screen fills it right before it opens a host scene, and the root of the game reads it once.
/// Whatever an initialiser does not set stays as the game before left it.
/// </summary>
public partial class GamePlay
{
    public const float kFPS = 30;
    public const int kInvalidStageOptionID = -1, kInvalidPlacementId = -1, kInvalidPlacementStageId = -1, kInvalidTimeLimit = -1;
    public const int kInvalidTourId = -1;

    const int kItemCapacity = 3;

    // By the number of the rule: a tutorial plays like a single tour.
    static readonly string[] kRuleNames = ["unknonw", "single tour", "event tour", "score battle by plan a", "single tour", "tutorial"];

    public enum Rules { Unknown, SingleTour, EventTour, ScoreBattle, Tutorial }
    public enum StageFileTypes { Unknown, Binary, FilePath, Edit }

    [Flags]
    public enum States { Unknown = 0, HasEmergedCup = 1, CupAppearanceAtLeastOnce = 2 }

    /// <summary>What a shot may not do.</summary>
    [Flags]
    public enum OperationLimit
    {
        None = 0, FlyShoot = 1, HorizontalSpinForGoloShoot = 2, HorizontalSpinForFlyShoot = 4, VerticalSpinForFlyShoot = 16, Ability = 32,
        GoloSpin = HorizontalSpinForGoloShoot,
        FlySpin = HorizontalSpinForFlyShoot | VerticalSpinForFlyShoot,
        Spin = GoloSpin | FlySpin,
    }

    [Flags]
    public enum TutorialOptions { Unknown = 0, Enabled = 1, FreePlay = 2 }

    public States state { get; set; }
    public Rules rule { get; private set; }
    /// <summary>This game's own copy of its row of the rule table.</summary>
    public Parameter? rna_rule { get; private set; }
    public OperationLimit operation_limit { get; private set; }
    public TutorialOptions tutorialOption { get; set; }
    public int turn { get; set; }
    /// <summary>How many turns the game may take; 0 for no limit.</summary>
    public int max_turn { get; set; }
    /// <summary>Whose ball went into the cup; -1 in a battle that is not decided.</summary>
    public int clear_user_id { get; set; }
    public float step_time { get; private set; }
    public bool gameover_success { get; set; }
    public dna.ingame.Replay? dna_replay { get; private set; }
    /// <summary>The file of an interrupted game that is to be resumed.</summary>
    public byte[]? rejoin_data { get; private set; }
    /// <summary>Where the player goes when the game ends.</summary>
    public scene.IDs result_scene_id { get; private set; }

    public StageFileTypes stage_filetype { get; private set; }
    public byte[]? stage_binary { get; private set; }
    public string? stage_filename { get; private set; }
    public string? example_stage_filename { get; private set; }
    /// <summary>The id of the stage.</summary>
    public int stage_map { get; set; }
    public int stage_area { get; set; }
    public int stage_map_option_id { get; set; }
    public int stage_map_physics_id { get; set; }
    public int stage_motif { get; private set; }
    public string? stage_area_text { get; private set; }
    public string? stage_segment_text { get; private set; }
    public string? stage_stage_text { get; private set; }
    public int stage_placement_id { get; private set; }
    /// <summary>The solo stage or tour stage under which the play is recorded.</summary>
    public int stage_placement_stage_id { get; private set; }
    /// <summary>The day of the tour.</summary>
    public int stage_date { get; private set; }
    public int stage_tour_id { get; private set; }

    public Multiplayer? matchmake_multiplayer { get; private set; }
    public ILobby? matchmake_lobby { get; private set; }
    public IMatchMaker? matchmake_matchmaker { get; set; }
    /// <summary>True for an online battle.</summary>
    public bool matchmake_multiplay { get; private set; }

    public int team_capacity { get; private set; }
    public int user_capacity { get; private set; }
    public int user_life_capacity { get; private set; }
    public int active_user_index { get; set; }
    public int mine_user_id { get; private set; }
    public int mine_client_id { get; private set; }
    public int mine_user_index { get; private set; }
    public bool user_ob { get; set; }
    /// <summary>The game is only tried out: a result is not sent, also when the player starts over.</summary>
    public bool is_trial { get; set; }
    public bool hole_in_one { get; set; }
    /// <summary>False when the player has chosen to skip the selection of items.</summary>
    public bool user_use_items { get; private set; }

    // One entry for each player.
    public int[]? user_id { get; private set; }
    public int[]? client_id { get; private set; }
    public int[]? user_character_id { get; private set; }
    public string[]? user_name { get; private set; }
    public int[]? user_team_id { get; private set; }
    public int[]? user_order { get; private set; }
    public int[]? user_random_start_point { get; private set; }
    public int[]? user_random_cup_point { get; private set; }
    public uint[]? user_start_aiming_turn { get; private set; }
    /// <summary>Three slots for each player; 0 is an empty one.</summary>
    public int[][]? user_taken_item_id { get; private set; }
    public int[][]? user_used_item_id { get; set; }

    public float target_radius { get; private set; }
    public float cup_default_radius { get; private set; }
    public bool cup_appear_cup { get; set; }

    public uint wind_id { get; set; }
    public float wind_ratio { get; set; }
    public Vector3 wind_direction { get; set; }
    public short wind_power { get; set; }
    public float wind_max_power { get; set; }

    public bool IsInitialized() => user_capacity > 0;

    public bool IsTutorial() => (tutorialOption & TutorialOptions.Enabled) != 0;
    public bool IsTutorialFreePlay() => (tutorialOption & TutorialOptions.FreePlay) != 0;
    public void ActivateTutorial() => tutorialOption |= TutorialOptions.Enabled;
    public void ActivateTutorialFreePlay() => tutorialOption |= TutorialOptions.FreePlay;
    public void ResetTutorialOption() => tutorialOption = TutorialOptions.Unknown;

    /// <summary>Begins a configuration. Every kind of game passes here, so none inherits the flags of a tutorial.</summary>
    public bool Init(Rules rule)
    {
        InitRule(rule);
        ResetTutorialOption();
        is_trial = false;
        state = States.Unknown;
        step_time = Zarvo.Engine.Time.Step;
        gameover_success = false;
        return true;
    }

    public bool InitSingle(int single_stage_id, int[] taken_item_id)
    {
        Init(Rules.SingleTour);
        if (FindSoloStage(single_stage_id) is not { } stage || !GetSinglePlacement(stage, out var area, out var segment, out var name)) return false;
        IsSingleRuleForOB(stage, out var ob);
        GetSingleRuleForWindId(stage, out var wind);
        GetSingleStageMotifId(stage, out var motif);
        return InitStage(stage.stageId, kInvalidStageOptionID, kInvalidPlacementId, stage.soloStageId, -1, kInvalidTourId)
            && InitAlone(scene.IDs.kSingleStageSelect, taken_item_id) && InitPlacement(area, segment, name) && InitOptions(ob, wind, motif);
    }

    /// <summary>Sets up the next stage of a tour.</summary>
    public bool InitTour(APITourStageDetailGetResponse? tour)
    {
        Init(Rules.EventTour);
        return GetPlayTourStageInformation(tour, out var stage)
            && GetTourPlacement(tour, out var area, out var segment, out var name, out var tour_id, out var date)
            && IsTourRuleForOB(tour, out var ob) && GetTourRuleForWindId(tour, out var wind) && GetTourStageMotifId(tour, out var motif)
            && InitStage(stage.stageId, kInvalidStageOptionID, kInvalidPlacementId, stage.tourStageId, date, tour_id)
            && InitAlone(scene.IDs.kTourList, []) && InitPlacement(area, segment, name) && InitOptions(ob, wind, motif);
    }

    /// <summary>Sets up all of a battle but its players and turns, in the room that the lobby has joined. A lost ball returns.</summary>
    public bool InitBattle(int stage_id, int name_text_id)
    {
        operation_limit = OperationLimit.None;
        result_scene_id = scene.IDs.kBattleResult;
        clear_user_id = -1;
        var name = kx.gameplay.language.AppText.GetText(TypeDefine.e_Battle, name_text_id);
        InitPlacement(Text(TypeBattle.e_Battle_FirstInCupWins), Text(TypeBattle.e_Battle_Title), name);
        return Init(Rules.ScoreBattle)
            && InitStage(stage_id, kInvalidStageOptionID, kInvalidPlacementId, kInvalidPlacementStageId, -1, kInvalidTourId)
            && InitOnlineMatchmake() && InitOptions(ob: true, wind: 0, motif: 1);
    }

    public bool InitTutorial(int stage_id, int stage_option_id, scene.IDs result_scene_id)
    {
        ResetTutorialOption();
        if (!StageIdToStageFilename(stage_id, out var filename) || GamePlayTable == null) return false;
        if (!GetRuleForOB(stage_option_id, out var ob) || !GetRuleForWindId(stage_option_id, out var wind) ||
            !GetStageMotifId(stage_option_id, out var motif) || !GetWithoutDecreaseLifeWhenShoot(stage_option_id, out var keeps_life))
            return Refuse("failed to get tutorial opt");

        Init(Rules.Tutorial);
        turn = 0;
        max_turn = 0;
        team_capacity = 1;
        if (!InitStage(filename) || !InitOfflineMachmake() || !InitUser(1, kLifeCapacity) || !GetSinglePlayUserServerCharacterId(out var character)
            || !InitUser(0, 0, 0, character, "mayo", 0, 0, true) || !InitOptions(ob, wind, motif)) return Refuse("failed to init tutorial");
        InitDefaultRadii();
        this.result_scene_id = result_scene_id;
        stage_map = stage_id;
        stage_area = 1;
        stage_map_option_id = stage_option_id;
        // A retry reports the abandoned play, and the server knows of none here.
        rna_rule!.user &= ~UserRules.WithRetry;
        if (keeps_life) rna_rule.DeactivateDecreaseLifeWhenShoot();
        return true;
    }

    /// <summary>Prepares to resume a game. It only keeps the file: the root of the game takes everything else from that.</summary>
    public bool InitRejoin(byte[]? rejoin_data)
    {
        if (rejoin_data == null) return false;
        ResetTutorialOption();
        this.rejoin_data = rejoin_data;
        user_use_items = ChoosesItems;
        return true;
    }

    public bool InitRule(Rules rule)
    {
        this.rule = rule;
        if (kernel.Global.statesystem?.ingame_database?.GetDatabase<rna.ingame.database.Rule>(DatabaseType.Rule) is not { } rules) return false;
        if ((uint)rule >= kRuleNames.Length) return Refuse("out of range");
        rna_rule = rules.GetParameterWithRulename(kRuleNames[(int)rule], out var row) ? row.Copy() : null;
        rna_rule?.ResetToDefault();
        return rna_rule != null;
    }

    /// <summary>False when the stage has no level file.</summary>
    public bool InitStage(int stage_id, int stage_option_id, int placement_id, int placement_stage_id, int date, int tour_id)
    {
        stage_area = 1;
        stage_map = stage_id;
        stage_map_option_id = stage_option_id;
        stage_placement_id = placement_id;
        stage_placement_stage_id = placement_stage_id;
        stage_date = date;
        stage_tour_id = tour_id;
        stage_filename = com.data.Stage.GetFileName(stage_id);
        return stage_filename != null && InitStage(stage_filename);
    }

    public bool InitStage(byte[]? binary)
    {
        Morsk.Assert(binary != null, "invalid variables");
        stage_filetype = StageFileTypes.Binary;
        stage_binary = binary;
        return true;
    }

    public bool InitStage(string? filename)
    {
        Morsk.Assert(filename != null, "invalid variables");
        stage_filetype = StageFileTypes.FilePath;
        stage_filename = filename;
        return true;
    }

    /// <summary>Names the kind of course; only Edit is accepted without a file.</summary>
    public bool InitStage(StageFileTypes file_type)
    {
        if (file_type != StageFileTypes.Edit) return Refuse("invalid variable");
        stage_filetype = file_type;
        return true;
    }

    public bool InitOperationLimit(OperationLimit limit)
    {
        operation_limit = limit;
        return true;
    }

    public bool InitResultSceneId(scene.IDs scene_id)
    {
        result_scene_id = scene_id;
        return true;
    }

    public bool InitStageMotif(int motif)
    {
        stage_motif = motif;
        return true;
    }

    public bool InitWind(uint wind_id)
    {
        this.wind_id = wind_id;
        return true;
    }

    public bool InitTarget(float radius)
    {
        target_radius = radius;
        return true;
    }

    public bool InitCup(float default_radius)
    {
        cup_default_radius = default_radius;
        return true;
    }

    /// <summary>Gives the targets their usual size, and the cup that of the game-play table.</summary>
    public bool InitDefaultRadii() => GamePlayTable is { } table && InitTarget(0.5f) && InitCup(table.cup_diameter * 0.5f);

    /// <summary>Opens a room for one player, without a network.</summary>
    public bool InitOfflineMachmake()
    {
        matchmake_multiplayer = kernel.Global.multiplayer;
        if (matchmake_multiplayer?.Init(Multiplayer.TNetworkMode.kOffline) != true) return false;
        matchmake_lobby = matchmake_multiplayer.CreateLobby(null);
        if (matchmake_lobby?.RequestLogin() != true) return false;
        matchmake_lobby.CreateRoom(1, null);
        matchmake_multiplay = false;
        return true;
    }

    public bool InitOnlineMatchmake()
    {
        matchmake_multiplayer = kernel.Global.multiplayer;
        matchmake_lobby = matchmake_multiplayer?.GetLobby();
        matchmake_multiplay = true;
        return true;
    }

    public bool InitGamePlay(int max_turn)
    {
        Morsk.Assert(max_turn >= 1, "invalid variables");
        turn = 0;
        this.max_turn = max_turn;
        return true;
    }

    public bool InitTeam(int team_capacity)
    {
        Morsk.Assert(team_capacity >= 1, "invalid variables");
        this.team_capacity = team_capacity;
        return true;
    }

    /// <summary>Makes room for the players. The overloads below then fill in one of them.</summary>
    public bool InitUser(int user_capacity, int user_life_capacity)
    {
        Morsk.Assert(user_capacity >= 1 && user_life_capacity >= 1, "");
        var count = this.user_capacity = user_capacity;
        this.user_life_capacity = user_life_capacity;
        active_user_index = 0;
        // A replay has no player at this device and is seen as its first one saw it, whatever place this one had in the battle before.
        mine_user_id = mine_client_id = mine_user_index = 0;
        user_ob = false;
        hole_in_one = false;
        user_id = new int[count];
        client_id = new int[count];
        user_character_id = new int[count];
        user_name = new string[count];
        user_team_id = new int[count];
        user_order = new int[count];
        user_taken_item_id = new int[count][];
        user_random_start_point = new int[count];
        user_random_cup_point = new int[count];
        user_start_aiming_turn = new uint[count];
        user_use_items = ChoosesItems;
        return true;
    }

    /// <summary>Fills in a player who has taken no items.</summary>
    public bool InitUser(int user_index, int user_id, int client_id, int character_id, string name, int team_id, int order, bool mine) =>
        InitUser(user_index, user_id, client_id, character_id, name, team_id, order, mine, []);

    /// <summary>Fills in the player at an index for which there is room.</summary>
    /// <param name="mine">Whether this is the player at this device.</param>
    /// <param name="taken_item_id">Three at most.</param>
    public bool InitUser(
        int user_index, int user_id, int client_id, int character_id, string name, int team_id, int order, bool mine, int[]? taken_item_id)
    {
        Morsk.Assert(this.user_id != null, "not initialized");
        Morsk.Assert((uint)user_index < user_capacity && taken_item_id is { Length: <= kItemCapacity }, "invalid variables");
        this.user_id[user_index] = user_id;
        this.client_id![user_index] = client_id;
        user_character_id![user_index] = character_id;
        user_name![user_index] = name;
        user_team_id![user_index] = team_id;
        user_order![user_index] = order;
        if (mine)
        {
            mine_user_id = user_id;
            mine_client_id = client_id;
            mine_user_index = user_index;
        }
        user_taken_item_id![user_index] = new int[kItemCapacity];
        taken_item_id.CopyTo(user_taken_item_id![user_index], 0);
        return true;
    }

    /// <summary>The three texts that name the stage. False when one is empty.</summary>
    public bool InitPlacement(string? area_text, string? segment_text, string? stage_text)
    {
        if (string.IsNullOrEmpty(area_text) || string.IsNullOrEmpty(segment_text) || string.IsNullOrEmpty(stage_text)) return false;
        stage_area_text = area_text;
        stage_segment_text = segment_text;
        stage_stage_text = stage_text;
        return true;
    }

    /// <summary>An aid for developers: the first two values choose the start point and the cup point of a player.</summary>
    public bool InitUserDevelopTemporary(int user_index, int value1, int value2, int value3, int value4)
    {
        Morsk.Assert((uint)user_index < user_capacity, "invalid variables");
        user_random_start_point![user_index] = value1;
        user_random_cup_point![user_index] = value2;
        Morsk.NoticeLog($"USER[{user_index}] DEV_TEMP: V1 = {value1} / V2 = {value2} / V3 = {value3} / V4 = {value4}");
        return true;
    }

    /// <param name="ob">True when the game goes on after a ball has left the course.</param>
    public bool SetupOB(bool ob)
    {
        if (rna_rule == null) return false;
        rna_rule.game_rule = ob ? GameRules.Unknown : GameRules.GameoverByOB;
        if (ob) rna_rule.user_life_condition &= ~Parameter.UserLifeConditions.OBLosed;
        else rna_rule.user_life_condition |= Parameter.UserLifeConditions.OBLosed;
        return true;
    }

    public bool GetUserIdToUserIndex(long user_id, out int user_index) => FindIndex(this.user_id, user_id, out user_index);
    public bool GetClientIdToUserIndex(long client_id, out int user_index) => FindIndex(this.client_id, client_id, out user_index);

    /// <summary>Ends a game. The result scene stays, and so do the texts and ids of the stage.</summary>
    public void Term()
    {
        TermWind();
        TermUser();
        TermMatchmake();
        rna_rule = null;
        dna_replay = null;
        rejoin_data = null;
        operation_limit = OperationLimit.None;
        gameover_success = false;
        rule = Rules.Unknown;
        TermStage();
    }

    public void TermWind()
    {
        wind_id = rna.UniqueObject.kInvalidID;
        wind_ratio = 0;
        wind_direction = Vector3.front;
        wind_power = 0;
    }

    public void TermUser()
    {
        user_ob = false;
        user_capacity = 0;
        user_life_capacity = 0;
        active_user_index = 0;
        user_id = client_id = user_character_id = user_team_id = user_order = null;
        user_name = null;
    }

    public void TermMatchmake()
    {
        matchmake_multiplayer?.DisposeLobby();
        matchmake_multiplayer = null;
        matchmake_lobby = null;
        matchmake_multiplay = false;
    }

    public void TermStage()
    {
        stage_filetype = StageFileTypes.Unknown;
        stage_binary = null;
        stage_filename = null;
    }

    static bool ChoosesItems => Player?.IsItemSelectSkip() != true;

    static rna.ingame.database.GamePlay? GamePlayTable =>
        kernel.Global.statesystem?.ingame_database?.GetDatabase<rna.ingame.database.GamePlay>(DatabaseType.GamePlay);

    /// <summary>Sets up the player at this device as the only one, as solo stages and tours do.</summary>
    bool InitAlone(scene.IDs result_scene, int[] items)
    {
        operation_limit = OperationLimit.None;
        result_scene_id = result_scene;
        return GetSinglePlayUserId(out var user) && GetSinglePlayUserServerCharacterId(out var character) && GetSinglePlayUserName(out var name)
            && InitOfflineMachmake() && InitGamePlay(kMaxTurn) && InitTeam(1) && InitUser(1, kLifeCapacity)
            && InitUser(0, user, 0, character, name, 0, 0, true, items);
    }

    bool InitOptions(bool ob, uint wind, int motif) => SetupOB(ob) && InitStageMotif(motif) && InitWind(wind);

    static bool FindIndex(int[]? ids, long id, out int index)
    {
        Morsk.Assert(ids != null, "not initialized");
        index = Array.FindIndex(ids, own => own == id);
        return index >= 0;
    }

    /// <summary>Always true; for methods that only hand over a value but have to report success.</summary>
    static bool Put<T>(out T place, T value)
    {
        place = value;
        return true;
    }

    static bool Refuse(string reason)
    {
        kx.Log.Error(dna.LogChannel.kState, reason);
        return false;
    }
}
