/*
 * Fills the palette in two phases. RequestModels reads the rows, creates one object for each and
 * requests the material and the models; CreateModels then puts an instance of each row's model
 * into its object. Rows, paths and objects share one order, so an index means the same in all
 * three.
 */
using Zarvo.Engine;

namespace com.tessarunvald.ui;

/// <summary>A palette with one model for each row of a gimmick table.</summary>
public abstract class GimmickSelector<TRow> : ObjectsSelector
{
    const string kMaterial = "Material/gimmick/gimmick";

    readonly resource.Set<string> model_resources_ = new();
    readonly List<kx.lowlevelrender.Model> models_ = [];
    string?[] paths_ = [];

    /// <summary>The rows of the table, in the order of the samples.</summary>
    public IReadOnlyList<TRow> rows { get; private set; } = [];

    protected abstract IEnumerable<TRow> GetRows();
    /// <summary>Null, and logged, for a row whose model is in no table.</summary>
    protected abstract string? GetModelPath(TRow row);

    protected static string? Missing(string message)
    {
        kx.Log.Error(dna.LogChannel.kCOM, message);
        return null;
    }

    protected override bool IsRequestTestGround() => true;
    protected override bool SetupObjectPhase() => AddLoad(model_resources_, RequestModels) && AddSetup(CreateModels);

    protected override void ShutdownObject()
    {
        foreach (var model in models_) model.DisposeModel();
        models_.Clear();
        model_resources_.Term();
    }

    bool RequestModels()
    {
        rows = [.. GetRows()];
        paths_ = [.. rows.Select(GetModelPath)];
        // Rows may share a model, so each path is requested once: paths a, b, a give two requests
        // here, but three models in CreateModels. A null path makes the result false.
        return CreateObjects(rows.Count) && Request<string, Material>(model_resources_, kMaterial, kMaterial)
            && paths_.Distinct().All(path => path != null && Request<string, Node>(model_resources_, path, path));
    }

    bool CreateModels()
    {
        if (!model_resources_.TryGet<Material>(kMaterial, out var loaded) || loaded.GetAsset() is not { } material) return false;
        foreach (var (path, slot) in paths_.Zip(objects))
        {
            kx.lowlevelrender.Model model = new();
            // The path is not null here, since RequestModels returns false for a null one.
            if (!model_resources_.GetInstance<Node>(path!, out var template) || !model.CreateModelWithResource(template, null, gpu.Layers.ui))
                return false;
            models_.Add(model);
            renderer.level.Model.HideDevelopmentNodes(model.model);
            model.SetMaterial(material);
            // With keepWorld false, the model is placed relative to its slot.
            model.model!.SetParent(slot, keepWorld: false);
        }
        return true;
    }
}
