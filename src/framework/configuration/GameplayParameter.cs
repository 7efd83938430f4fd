using dna.tessarunvald.game;
using kx.core.math;
using rna.ingame.database.rule;

namespace rna.tessarunvald;

/// <summary>The configuration of one game. Every component reads it; only the root of the game writes it.</summary>
public class GameplayParameter
{
    public const int kInvalidUserIndex = -1;
    public const int kInvalidUserOrderIndex = -1;

    [Flags]
    public enum Modes { Unknown = 0, Game = 1, Edit = 2, Replay = 4, Default = Game }

    [Flags]
    public enum Renderer { Unknown = 0, CollisionRender = 1, LandMeshRender = 2, GameRender = 4, RequestFullLoading = 8 }

    /// <summary>What a shot may do.</summary>
    [Flags]
    public enum Options
    {
        Unknown = 0, FlyShoot = 1, HorizontalSpinForGoloShoot = 2, HorizontalSpinForFlyShoot = 4, VerticalSpinForFlyShoot = 16,
        Ability = 32,
        GoloSpin = HorizontalSpinForGoloShoot,
        FlySpin = HorizontalSpinForFlyShoot | VerticalSpinForFlyShoot,
        Spin = GoloSpin | FlySpin,
    }

    [Flags]
    public enum TutorialOptions { Unknown = 0, Enabled = 1, FreePlay = 2 }

    public enum AudiencePopulationDensities { Unknown, Sparsely, Densely }
    public enum MatchmakeModes { Unknown, Local, Online }
    public enum Rules { Unknown, SingleTour, EventTour, ScoreBattle }

    public Modes mode;
    public Rules rule;
    public Options option;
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
    /// <summary>What a replay shows.</summary>
    public dna.ingame.Replay? dna_replay;
    public AudiencePopulationDensities audience_population_density;
    /// <summary>The file of an interrupted game.</summary>
    public byte[]? rejoin_data;
    /// <summary>The interrupted game that this one goes on with.</summary>
    public Rejoin? dna_rajoin;
    public PlayRule play_rule;
    public TutorialOptions tutorial_option;

    public bool Valid() => capacity_ball >= 1 && capacity_target >= 0 && capacity_obstacle >= 0 && level.Valid();

    public bool IsGameMode() => (mode & Modes.Game) != 0;
    public bool IsEditMode() => (mode & Modes.Edit) != 0;
    public bool IsReplay() => (mode & Modes.Replay) != 0;
    public bool IsTutorialPlay() => (tutorial_option & TutorialOptions.Enabled) != 0;
    public bool IsFreePlay() => (tutorial_option & TutorialOptions.FreePlay) != 0;
    public bool ShouldRetry() => ((rna_rule?.user ?? 0) & UserRules.WithRetry) != 0;

    public bool SetupAllUseGmmickId() => level.SetupAllUseGmmickId(database.obstacle, database.target);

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
        /// <summary>Multiplies the step.</summary>
        public float speed;
        public Vector3 max_linear_velocity;
        public uint wind_id;
    }

    /// <summary>Tables of the in-game database, which owns them.</summary>
    public struct Database
    {
        public UniqueObjectList<rna.ingame.database.gimmick.Obstacle>? obstacle;
        public UniqueObjectList<rna.ingame.database.gimmick.ObstacleModel>? obstacle_model;
        public UniqueObjectList<rna.ingame.database.gimmick.Target>? target;
        public UniqueObjectList<rna.ingame.database.gimmick.TargetModel>? target_model;
        public rna.ingame.database.GamePlay? gameplay;
    }

    public struct PlayRule
    {
        public int date, tour_id;
    }
}
