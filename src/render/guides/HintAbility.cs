/*
 * Builds see-through models at the points where the first hint shot uses its abilities, and shows
 * or hides them together. Hints pairs ability ids with points and finds the files through
 * TryGetModel and GetModelFilepath. It runs twice: RequestResources loads what it yields, then
 * AfterLoadingResourcePhase creates the models, still inactive. Play and Stop only work on that
 * finished list.
 */
using kx.core.math;
using rna.ingame.database.gimmick;
using Zarvo.Engine;

namespace com.tessarunvald.renderer;

using EngineMaterial = Zarvo.Engine.Material;

/// <summary>Shows a see-through target wherever the hint shot fires an ability. Assets are kept by path.</summary>
public sealed class HintAbility : AssetRender<string>
{
    const string kMaterial = "Material/tessarunvald/gimmick_for_edit";

    readonly List<kx.lowlevelrender.Model> ability_model_ = [];
    EngineMaterial? material_;
    Node? root_;

    public bool Play()
    {
        foreach (var model in ability_model_)
        {
            model.model!.Active = true;
            model.animator?.Trigger("target_idle_loop");
        }
        // True tells only that the assets are ready; without hints the list is empty and nothing
        // appears.
        return IsInitialized();
    }

    public bool Stop()
    {
        foreach (var model in ability_model_) model.model!.Active = false;
        return IsInitialized();
    }

    /// <summary>The model of the first target that gives the ability.</summary>
    public bool TryGetModel(uint ability_id, [NotNullWhen(true)] out TargetModel? model)
    {
        var gimmick = gameplay_parameter.database.gimmick;
        var target = gimmick?.target?.table?.Values.FirstOrDefault(row => row.ability == ability_id);
        // A target can only have come from a gimmick that is not null, which is why the null check
        // can be dropped here.
        return (model = target == null ? null : gimmick!.targetmodel?.table?.GetValueOrDefault(target.model)) != null;
    }

    public static bool GetModelFilepath(TargetModel? model, [NotNullWhen(true)] out string? model_path, [NotNullWhen(true)] out string? motion_path)
    {
        model_path = AssetPath.FromFilename(model?.filename);
        motion_path = model_path == null ? null : AssetPath.Controller(model_path);
        return model_path != null && motion_path != null;
    }

    protected override bool IsDecoration() => true;
    protected override bool SetupPhase() => AddLoadPhases() && AddInitializePhases(AfterLoadingResourcePhase);

    /// <summary>
    /// Each path is its own key, so the later lookups must use the same strings. Without hints, All
    /// gives true and just the material is loaded.
    /// </summary>
    protected override bool RequestResources() =>
        Load<EngineMaterial>(kMaterial, kMaterial)
        && Hints().All(hint => Load<Node>(hint.model, hint.model) && Load<AnimatorController>(hint.motion, hint.motion));

    protected override void Shutdown()
    {
        foreach (var model in ability_model_) model.DisposeModel();
        ability_model_.Clear();
        // This is the copy made in AfterLoadingResourcePhase, not the loaded asset, so it is
        // destroyed here.
        material_?.Destroy();
        DisposeGameObject(root_);
        material_ = null;
        root_ = null;
        base.Shutdown();
    }

    /// <summary>The abilities of the first hint shot, without those that no target stands for.</summary>
    IEnumerable<(string model, string motion, Vector3 point)> Hints()
    {
        var hint = gameplay_parameter.hint;
        var abilities = hint.ability_used_in_simulated?.FirstOrDefault() ?? [];
        // Zip ends with the shorter list: three ids and two points give two pairs, and a missing
        // list gives none.
        foreach (var (ability_id, point) in abilities.Zip(hint.ability_point_in_simulated?.FirstOrDefault() ?? []))
            if (TryGetModel(ability_id, out var row) && GetModelFilepath(row, out var model, out var motion)) yield return (model, motion, point);
    }

    bool AfterLoadingResourcePhase(double time_step, out bool completed)
    {
        completed = true;
        // The colour is changed below, and the copy keeps that change out of the loaded material.
        material_ = GetAsset<EngineMaterial>(kMaterial)?.Copy();
        if (material_ == null || !CreateGameObjectWithGameLayer("hint_ability", out root_))
            return false;
        material_.Colour = Colour.White.WithAlpha(0.3f);
        foreach (var (path, motion, point) in Hints())
        {
            // A model that cannot be created is left out and the phase still succeeds, so there
            // may be fewer models than hints.
            if (CreateModel(path, root_, GetResource<AnimatorController>(motion)) is not { } model) continue;
            model.SetMaterial(material_);
            model.model!.WorldPosition = point.ToEngine();
            model.model.Active = false;
            ability_model_.Add(model);
        }
        return true;
    }
}
