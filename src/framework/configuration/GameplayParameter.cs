/*
 * Holds the settings of one game in nested structs of public fields, which the composition tables
 * and components query through small mode tests. Two paths fill it. CreateDefaultForEdit resets
 * the object, builds a one-player setup and takes its tables from the global in-game database.
 * Initialize with a Rejoin instead writes a saved game over whatever the object already holds,
 * without a reset. InitRule, which the second path calls, finds the rule row by name. A setup that
 * answers false may already have written some fields, so its contents cannot be relied on.
 */
using dna.tessarunvald.game;
using kx.core.math;
using rna.ingame.database;
using rna.ingame.database.rule;
using DatabaseType = state.ingame.Database.DatabaseType;

namespace rna.tessarunvald;

/// <summary>The configuration of one game. Every component reads it; only the root of the game writes it.</summary>
public class GameplayParameter
{
    public const int kInvalidUserIndex = -1;
    public const int kInvalidUserOrderIndex = -1;
    public const int kBallCapacity = 6;

    // Sessions also ask for a fifth rule, the tutorial, which plays like a single tour.
    static readonly string[] kRuleNames = ["unknonw", "single tour", "event tour", "score battle by plan a", "single tour"];

    /// <summary>
    /// Bits that combine: with Game | Edit, which is 3, both IsGameMode and IsEditMode are true.
    /// </summary>
    [Flags]
    public enum Modes { Unknown = 0, Game = 1, Edit = 2, Replay = 4, Default = Game }

    [Flags]
    public enum Renderer { Unknown = 0, CollisionRender = 1, LandMeshRender = 2, GameRender = 4, RequestFullLoading = 8 }

    /// <summary>What a shot may do.</summary>
    [Flags]
    public enum Options
    {
        /// <summary>
        /// A resumed game casts its saved number straight to these bits, so renumbering one would
        /// change what old saves allow. The combined names follow from the single bits: GoloSpin is
        /// 2, FlySpin is 4 + 16 = 20, and Spin is 22.
        /// </summary>
        Unknown = 0, FlyShoot = 1, HorizontalSpinForGoloShoot = 2, HorizontalSpinForFlyShoot = 4, VerticalSpinForFlyShoot = 16,
        Ability = 32,
        GoloSpin = HorizontalSpinForGoloShoot,
        FlySpin = HorizontalSpinForFlyShoot | VerticalSpinForFlyShoot,
        Spin = GoloSpin | FlySpin,
    }

    /// <summary>
    /// The two bits are tested separately, so FreePlay without Enabled makes IsFreePlay true and
    /// IsTutorialPlay false, and Composition then adds only the free play table.
    /// </summary>
    [Flags]
    public enum TutorialOptions { Unknown = 0, Enabled = 1, FreePlay = 2 }

    public enum AudiencePopulationDensities { Unknown, Sparsely, Densely }
    public enum MatchmakeModes { Unknown, Local, Online }
    /// <summary>
    /// The values double as indexes into kRuleNames and are cast from saved numbers, so their order
    /// must match that array. A cast 4 reads the same row as SingleTour but does not compare equal
    /// to it.
    /// </summary>
    public enum Rules { Unknown, SingleTour, EventTour, ScoreBattle }

    public Modes mode;
    public Rules rule;
    public Options option;
    /// <summary>
    /// Null until InitRule has succeeded.
    /// </summary>
    public Parameter? rna_rule;
    public Renderer renderer;
    public int capacity_ball, capacity_target, capacity_territory, capacity_obstacle;
    public level.SystemParameter level;
    public Ball ball;
    public User user;
    public Cup cup;
    public Matchmake matchmake;
    public Process process;
    public Simulation simulation;
    public Hint hint;
    public Database database;
    /// <summary>The recorded game that a replay plays.</summary>
    public dna.ingame.Replay? dna_replay;
    public AudiencePopulationDensities audience_population_density;
    /// <summary>The file of an interrupted game.</summary>
    public byte[]? rejoin_data;
    /// <summary>The interrupted game that this one goes on with.</summary>
    public Rejoin? dna_rajoin;
    public PlayRule play_rule;
    public TutorialOptions tutorial_option;

    /// <summary>
    /// Needs at least one ball, while targets and obstacles may be zero. It is therefore false
    /// right after the plain Initialize, which sets capacity_ball to 0.
    /// </summary>
    public bool Valid() => capacity_ball >= 1 && capacity_target >= 0 && capacity_obstacle >= 0 && level.Valid();

    public bool IsGameMode() => (mode & Modes.Game) != 0;
    public bool IsEditMode() => (mode & Modes.Edit) != 0;
    /// <summary>
    /// Decided by online matchmaking alone; the ScoreBattle rule plays no part in it.
    /// </summary>
    public bool IsBattle() => matchmake.mode == MatchmakeModes.Online;
    public bool IsReplay() => (mode & Modes.Replay) != 0;
    public bool IsTutorialPlay() => (tutorial_option & TutorialOptions.Enabled) != 0;
    public bool IsFreePlay() => (tutorial_option & TutorialOptions.FreePlay) != 0;
    /// <summary>
    /// Without a rule row the flags count as 0, so the answer is false.
    /// </summary>
    public bool ShouldRetry() => ((rna_rule?.user ?? 0) & UserRules.WithRetry) != 0;

    /// <summary>
    /// Passes on the obstacle and target tables, so Database.Refer has to run first; before that
    /// both are null.
    /// </summary>
    public bool SetupAllUseGmmickId() => level.SetupAllUseGmmickId(database.obstacle, database.target);

    /// <summary>
    /// Resets only the fields assigned here. Others, such as rule, rna_rule, option, matchmake,
    /// simulation and dna_rajoin, keep their values, so a caller that reuses the object must set
    /// them itself.
    /// </summary>
    public void Initialize()
    {
        mode = Modes.Unknown;
        renderer = Renderer.Unknown;
        capacity_ball = capacity_target = capacity_territory = capacity_obstacle = 0;
        ball.diameter = 0;
        user.capacity_life = user.capacity_ability_slot = user.user_count = 0;
        user.character_ids = null;
        user.user_ids = user.client_ids = user.orders = null;
        cup.radius = 0;
        database = default;
        level.tile_size = default;
        level.tile_scale = level.half_tile_scale = default;
        level.default_wall_height = 0;
        level.attribute = null;
        rejoin_data = null;
        play_rule = default;
        tutorial_option = TutorialOptions.Unknown;
    }

    /// <summary>Sets up a course under construction, with one player.</summary>
    public bool CreateDefaultForEdit()
    {
        Initialize();
        mode = Modes.Game;
        rule = Rules.Unknown;
        option = Options.Unknown;
        renderer = Renderer.CollisionRender | Renderer.LandMeshRender | Renderer.GameRender;
        capacity_ball = kBallCapacity;
        capacity_target = 128;
        capacity_territory = 128;
        capacity_obstacle = 160;
        // Replaces the whole level struct, so changes to level belong after this call.
        if (!rna.tessarunvald.level.SystemParameter.SetupDefault(out level)) return false;
        ball.diameter = 1;
        // The new arrays hold defaults: the one player has user, client, order and team 0, while
        // its name and its list of taken items are null.
        user = new()
        {
            capacity_life = 4, capacity_ability_slot = 3, user_count = 1, names = new string[1], character_ids = new uint[1],
            user_ids = new int[1], client_ids = new int[1], orders = new int[1], team_ids = new int[1], taken_item_ids = new int[1][],
        };
        matchmake = new() { mode = MatchmakeModes.Local };
        process = new() { fps = Zarvo.Engine.Time.Rate, time_step = Zarvo.Engine.Time.Step };
        dna_replay = null;
        simulation = new() { speed = 1, max_linear_velocity = Vector3.one, wind_id = UniqueObject.kInvalidID };
        Hint.CreateDummyHint(out hint);
        if (kernel.Global.statesystem?.ingame_database is not { } tables) return false;
        // Must precede the cup radius, which is half the diameter in the gameplay table just
        // referred to; a diameter of 3 gives a radius of 1.5.
        database.Refer(tables);
        cup.radius = database.gameplay!.cup_diameter / 2;
        audience_population_density = AudiencePopulationDensities.Sparsely;
        rejoin_data = null;
        return true;
    }

    /// <summary>Sets up the continuation of an interrupted game.</summary>
    public bool Initialize(Rejoin? rejoin)
    {
        if (rejoin == null) return false;
        level.level_id = rejoin.level.stage_id;
        level.level_option_id = rejoin.level.stage_option_id;
        // A saved motif of 0 becomes 1; other numbers are kept.
        level.motif = (ID)(rejoin.level.motif_id == 0 ? 1 : rejoin.level.motif_id);
        if (!level.SetFileWithFilepath(com.data.Stage.GetFileName(level.level_id))) return false;
        mode = Modes.Game;

        var game = rejoin.gameplay;
        // Doubles as the null check: one missing column ends the resume. The length of user_id
        // becomes the user count.
        if (game is not
            {
                user_id: { Length: var count } users, client_id: { } clients, user_character_id: { } characters, user_name: { } names,
                user_team_id: { } teams, user_order: { } orders, taken_item_id: { } items,
            }) return false;
        // Users are matched by index across the columns, so the lengths must agree: two user ids
        // with three names are refused before any user field is written.
        if (Array.Exists((Array[])[clients, characters, names, teams, orders, items], column => column.Length != count)) return false;
        user.user_count = count;
        user.capacity_life = game.user_life_capacity;
        // The spreads make new outer arrays, so replacing an entry during play leaves the saved
        // game as it was. The inner arrays of taken_item_ids are still shared with it.
        user.user_ids = [.. users];
        user.client_ids = [.. clients];
        user.orders = [.. orders];
        user.team_ids = [.. teams];
        user.names = [.. names];
        user.taken_item_ids = [.. items];
        user.character_ids = Array.ConvertAll(characters, id => (uint)id);
        // A save without this column starts each user at zero.
        user.ads_continue_count = game.count_of_ads_played ?? new int[user.user_count];
        user.mine_client_id = game.mine_client_id;
        user.mine_user_index = game.mine_user_index;
        user.mine_user_id = game.mine_user_id;
        simulation.wind_id = game.wind_id;

        // Has to come before the next two assignments, because it replaces rna_rule; the saved
        // values then override those of the table row.
        if (!InitRule((Rules)game.rule)) return false;
        rna_rule!.game_rule = (GameRules)game.game_rule;
        rna_rule.user_life_condition = (Parameter.UserLifeConditions)game.rule_user_life_condition;
        option = (Options)game.operation_limit;
        level.placement = new()
        {
            area_text = rejoin.level_placement.area_text,
            segment_text = rejoin.level_placement.segment_text,
            stage_text = rejoin.level_placement.stage_text,
            placement_id = rejoin.level_placement.placement_id,
            placement_stage_id = rejoin.level_placement.placement_stage_id,
        };
        dna_replay = null;
        rejoin_data = null;
        dna_rajoin = rejoin;
        play_rule = new() { date = game.date, tour_id = game.tour_id };
        return true;
    }

    /// <summary>Sets the rules from a copy of their table row, so the game may change its own.</summary>
    public bool InitRule(Rules rule)
    {
        // The cast to uint lets one comparison reject both ends: -1 becomes 4294967295, which is
        // beyond the five names. On failure rule and rna_rule stay unchanged.
        if (kernel.Global.statesystem?.ingame_database?.GetDatabase<Rule>(DatabaseType.Rule) is not { } rules ||
            (uint)rule >= kRuleNames.Length || !rules.GetParameterWithRulename(kRuleNames[(int)rule], out var row)) return false;
        this.rule = rule;
        rna_rule = row.Copy();
        return true;
    }

    public struct Ball
    {
        public float diameter;
    }

    /// <summary>All users; the arrays have one entry for each.</summary>
    public struct User
    {
        public int capacity_life, capacity_ability_slot, user_count;
        public string[]? names;
        public uint[]? character_ids;
        public int[]? user_ids, client_ids, orders, team_ids;
        public int mine_user_index, mine_client_id, mine_user_id;
        public int[]?[]? taken_item_ids;
        public int price_gem_for_continue;
        public int[]? ads_continue_count;
        public int[]? retry_taken_item_ids;
        public bool use_items;
    }

    public struct Cup
    {
        public float radius;
    }

    public struct Matchmake
    {
        public MatchmakeModes mode;
        public uint mine_client_id;
    }

    public struct Process
    {
        public float fps, time_step;
    }

    public struct Simulation
    {
        /// <summary>Factor on the time step of the simulation.</summary>
        public float speed;
        public Vector3 max_linear_velocity;
        public uint wind_id;
    }

    /// <summary>Tables of the in-game database, which owns them.</summary>
    public struct Database
    {
        public Physical? physical;
        public Ability? ability;
        public Gimmick? gimmick;
        public UniqueObjectList<rna.ingame.database.gimmick.Obstacle>? obstacle;
        public UniqueObjectList<rna.ingame.database.gimmick.ObstacleModel>? obstacle_model;
        public UniqueObjectList<rna.ingame.database.gimmick.Target>? target;
        public UniqueObjectList<rna.ingame.database.gimmick.TargetModel>? target_model;
        public Character? character;
        public rna.ingame.database.GamePlay? gameplay;
        public Wind? wind;
        public Yale? yale;
        public ASM? asm;

        /// <summary>
        /// Stores references to the tables and copies no rows. The obstacle and target lists come
        /// out of the gimmick table, so when that is null, those four are null as well. Nothing is
        /// reported here; readers must expect null.
        /// </summary>
        public void Refer(state.ingame.Database tables)
        {
            physical = tables.GetDatabase<Physical>(DatabaseType.Physical);
            ability = tables.GetDatabase<Ability>(DatabaseType.Ability);
            gimmick = tables.GetDatabase<Gimmick>(DatabaseType.Gimmick);
            obstacle = gimmick?.obstacle;
            obstacle_model = gimmick?.obstaclemodel;
            target = gimmick?.target;
            target_model = gimmick?.targetmodel;
            character = tables.GetDatabase<Character>(DatabaseType.Character);
            gameplay = tables.GetDatabase<rna.ingame.database.GamePlay>(DatabaseType.GamePlay);
            wind = tables.GetDatabase<Wind>(DatabaseType.Wind);
            yale = tables.GetDatabase<Yale>(DatabaseType.Yale);
            asm = tables.GetDatabase<ASM>(DatabaseType.ASM);
        }
    }

    public struct PlayRule
    {
        public int date, tour_id;
    }
}
