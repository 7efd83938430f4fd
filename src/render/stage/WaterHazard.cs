/*
 * Creates the water model around the course and animates its materials. SetupMaterialPhase copies
 * three shared materials and gives them the motif's ground values; CreateWaterModelPhase then
 * assigns the copies and fits the model to the locator's ring through UpdateTransform. Two update
 * phases move the patterns by writing to those copies, so both rely on setup having succeeded.
 * Shutdown destroys the copies along with the model.
 */
using rna.ingame.database.rule;
using rna.tessarunvald;
using Zarvo.Engine;

namespace com.tessarunvald.renderer.game;

using EngineMaterial = Zarvo.Engine.Material;

/// <summary>The sea around a course. Where a lost ball ends the game, the sea ends too, in waterfalls.</summary>
public sealed class WaterHazard : AssetRender<WaterHazard.Resources>
{
    /// <summary>How much wider the sea is than the distance between the first and the last tile of the locator.</summary>
    const float kMargin = 5;
    /// <summary>How often the water's pattern runs through in a second.</summary>
    const float kScrollSpeed = 0.01f;

    static readonly int kWaveTime = Shader.Id("_WaveTime"), kWidthScroll = Shader.Id("_WidthScroll"), kDepthScroll = Shader.Id("_DepthScroll");

    public enum Childs { BackgroundLocator, Max }
    public enum Resources { ModelWater, Max }

    BackgroundLocator? _locator;
    kx.lowlevelrender.Model? _waterModel;
    // Copies of the shared materials: these carry the colours of the motif and the shore of this course.
    EngineMaterial? _waterhazard, _waterfall, _watersplash;
    Vec2 _waterfall_scroll, _watersplash_scroll;
    float _wave, _scroll;

    public bool SetVisible(bool visible) => _waterModel?.SetVisible(visible) ?? false;

    public void NotifyModeSelection(GameplayParameter.Modes mode)
    {
        // Modes is tested as a set of flags: Game shows the water, Edit without Game hides it, and
        // a mode with neither leaves it as it is.
        if ((mode & (GameplayParameter.Modes.Game | GameplayParameter.Modes.Edit)) != 0) SetVisible(mode.HasFlag(GameplayParameter.Modes.Game));
    }

    public bool UpdateTransform()
    {
        // False until the model exists, and again after Shutdown.
        if (_waterModel?.model is not { } water || _locator == null) return false;
        _locator.GetWorldTileAABB(out var min, out var max);
        // The bounds are centres of corner tiles. From -15 to 65 the distance is 80, which makes a
        // width of 85 around 25.
        float width = MathF.Abs(max.X - min.X) + kMargin, depth = MathF.Abs(max.Z - min.Z) + kMargin;
        water.Position = (min + max) / 2;
        // The vertical scale is the mean of width and depth, so height grows with the course.
        water.Scale = new(width, (width + depth) / 2, depth);
        return true;
    }

    /// <summary>Advances a value that runs from 0 to 1 again and again.</summary>
    public static void CalculateLoopStep(float timeStep, float speed, ref float value)
    {
        value += timeStep * speed;
        // Subtracting 1 keeps the excess, so the pattern does not jump: 0.995 + 0.01 becomes
        // 0.005. It wraps once per call, so a step must stay below 1, and speed must not be
        // negative.
        if (value >= 1) value -= 1;
    }

    protected override bool IsDecoration() => true;
    protected override int GetCapacityChild() => (int)Childs.Max;
    protected override bool AddChildPhase() => (_locator = AddChild<BackgroundLocator>((int)Childs.BackgroundLocator)) != null;

    protected override bool SetupPhase() =>
        AddLoadPhases() && AddInitializePhases(SetupMaterialPhase, CreateWaterModelPhase)
        && AddPhase(PhaseCategories.TurnbaseIndependentUpdate, WaterHazardProcessPhase)
        && AddPhase(PhaseCategories.TurnbaseIndependentUpdate, WaterFallProcessPhase);

    protected override bool RequestResources() => Load<Node>(Resources.ModelWater,
        gameplay_parameter.rna_rule?.game_rule.HasFlag(GameRules.GameoverByOB) == true
            ? "model/tessarunvald/sea_water_fall" : "model/tessarunvald/sea_plane");

    protected override void Shutdown()
    {
        _waterModel?.DisposeModel();
        // This class made the copies, so it destroys them. Some may be null when setup did not get
        // that far.
        foreach (var material in (ReadOnlySpan<EngineMaterial?>)[_waterhazard, _waterfall, _watersplash]) material?.Destroy();
        _waterModel = null;
        _waterhazard = null;
        _waterfall = null;
        _watersplash = null;
        _locator = null;
        base.Shutdown();
    }

    bool SetupMaterialPhase(double time_step, out bool completed)
    {
        completed = !SharedMaterial.IsLoading;
        if (!completed) return true;
        // Without a preview or a ground material the copies keep the values of the shared
        // materials.
        var ground = coms.TryGet<tessarunvald.level.Preview>(COMs.LevelPreview, out var preview) ? preview.ground_material : null;
        _waterhazard = Copy(render.Materials.WaterHazard);
        _waterfall = Copy(render.Materials.WaterFall);
        _watersplash = Copy(render.Materials.WaterSplash);
        // A material that could not be fetched or copied fails the phase here, so later phases can
        // use the three fields without null checks.
        return _waterhazard != null && _waterfall != null && _watersplash != null;

        EngineMaterial? Copy(render.Materials key)
        {
            var copy = SharedMaterial.Get(key)?.Copy();
            if (ground != null) copy?.SetValuesOf(ground);
            return copy;
        }
    }

    bool CreateWaterModelPhase(double time_step, out bool completed)
    {
        completed = (_waterModel = CreateModel(Resources.ModelWater, root)) != null;
        if (_waterModel == null) return false;
        _waterModel.SetMaterial(_waterhazard!);
        // Slots are named fall1 to fall8 and splash1 to splash8. They are all given the same two
        // copies, the ones that WaterFallProcessPhase changes.
        for (var i = 1; i <= 8; i++)
        {
            _waterModel.SetMaterial($"fall{i}", _waterfall!);
            _waterModel.SetMaterial($"splash{i}", _watersplash!);
        }
        // Comes last because UpdateTransform needs _waterModel to be set.
        return UpdateTransform();
    }

    bool WaterHazardProcessPhase(double time_step, out bool completed)
    {
        // Wraps after a full turn in radians: 6.28 + 0.02 becomes about 0.017.
        _wave = (_wave + (float)time_step) % MathF.Tau;
        // One value drives width and depth alike; at 0.01 a second a run takes 100 seconds.
        CalculateLoopStep((float)time_step, kScrollSpeed, ref _scroll);
        _waterhazard!.Set(kWaveTime, _wave);
        _waterhazard.Set(kWidthScroll, _scroll);
        _waterhazard.Set(kDepthScroll, _scroll);
        return completed = true;
    }

    bool WaterFallProcessPhase(double time_step, out bool completed)
    {
        var step = (float)time_step;
        var tuning = gameplay_parameter.database.gameplay!;
        _waterfall_scroll -= new Vec2(0, step);
        // The splash moves on both axes at speeds from the database, while the fall moves on one
        // axis at a fixed rate of 1 a second.
        _watersplash_scroll += new Vec2(tuning.waterfall_scroll_speed, -tuning.rev_waterfall_scroll_speed) * step;
        _waterfall!.SetOffset("_MainTex", _waterfall_scroll);
        _watersplash!.SetOffset("_MainTex", _watersplash_scroll);
        _watersplash.SetScale("_MainTex", new(tuning.waterfall_scale_width, tuning.rev_waterfall_scale_width));
        return completed = true;
    }
}
