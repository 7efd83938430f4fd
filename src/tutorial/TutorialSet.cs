using Zarvo.Engine;

namespace com.tutorial;

/// <summary>A script player with the guides that its owner picks, for a script that runs outside the <see cref="Manager"/>.</summary>
public class Set : Component
{
    readonly kx.gameplay.com.Set<int> coms_ = new();
    int com_id_;
    Player? player_;
    Node[]? contains_canvas_objects_;

    /// <summary>Names the script to load. It starts the set itself too, so it works only once.</summary>
    public bool InitializePlayer(string tutorial_name)
    {
        if (!InitializeComponent()) return false;
        coms_.Init(0);
        player_ = Add<Player>();
        if (player_.InitializeWithFilename(tutorial_name)) return true;
        Finish();
        return false;
    }

    public bool AddBalloon() => player_ != null && Add<hud.Balloon>().InitializeBalloon(player_);

    public bool AddCanvas(Node[]? contains_canvas_objects)
    {
        if (contains_canvas_objects == null || player_ == null) return false;
        contains_canvas_objects_ = contains_canvas_objects;
        return Add<hud.CanvasObject>().InitializeCanvas(player_);
    }

    /// <summary>Comes after <see cref="AddCanvas"/>.</summary>
    public bool AddArrow()
    {
        if (player_ == null) return false;
        if (contains_canvas_objects_ != null) return Add<hud.Arrow>().InitializeArrow(player_);
        kx.Log.Critical(dna.LogChannel.kCOM, "not initialized for AddCanvas");
        return false;
    }

    public bool Play() => player_?.Play() ?? false;

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, ProcessPhase) && AddPhase(PhaseCategories.FixedUpdate, ProcessPhase);

    protected override void Finish()
    {
        player_ = null;
        contains_canvas_objects_ = null;
        coms_.Term();
    }

    bool ProcessPhase(float time_step, out bool completed)
    {
        coms_.Process();
        completed = coms_.IsAllComponentsInitialized();
        return completed || !coms_.IsFailed(out _);
    }

    T Add<T>() where T : Component, new() => coms_.Add<T>(com_id_++, true)!;
}
