/*
 * Keeps models that hang on rectangles of a canvas and hands out the ids by which callers reach
 * them. Init supplies the material instance, the camera and the canvas mode. CreateModel then
 * builds a model, its mapper and its motion, and files the three under one id. Rectangles that
 * change size later are followed only when RefreshModelScale is called.
 */
using kx.lowlevelrender;
using resource;

namespace com.ingame.hud;

/// <summary>Shows small models inside rectangles of a canvas, all in one material.</summary>
public sealed class ModelRender : Component
{
    public const uint kInvalidId = 0;
    const string kLayerName = gpu.Layers.kLayerNameUI;

    readonly Dictionary<uint, ModelMotion> motions_ = [];
    readonly Dictionary<uint, ModelRenderRectMapper> mapper_ = [];
    /// <summary>
    /// Null until Init has its material and again after Term; the other methods take this as the
    /// sign that nothing is ready.
    /// </summary>
    Dictionary<uint, Model>? models_;
    uint last_id_;
    Material? material_;
    Camera? camera_;
    CanvasMode render_mode_;

    public IReadOnlyDictionary<uint, Model>? models => models_;

    /// <param name="parent">Not used: each model hangs on its rectangle.</param>
    public bool Init(Node? parent, Camera? camera, Resource<Material>? material, CanvasMode render_mode)
    {
        if (camera == null || material == null || models_ != null) return false;
        // This instance belongs to the component: each model is given it, and Term destroys it.
        material_ = material.CreateGenericInstance();
        if (material_ == null) return Error("failed to load material");
        models_ = [];
        return SetCamera(camera, render_mode);
    }

    /// <summary>Holds for the models that are created from now on.</summary>
    public bool SetCamera(Camera? camera, CanvasMode render_mode)
    {
        if (camera == null) return false;
        camera_ = camera;
        render_mode_ = render_mode;
        return true;
    }

    /// <summary>Creates a model, switched off. Ids count from 1.</summary>
    /// <param name="unit">The height, in the model's own units, that fills the rectangle.</param>
    public bool CreateModel(
        RectNode? rect_transform, Resource<Node>? model_resource, Resource<AnimatorController>? motion_resource, float unit, out uint added_id)
    {
        // Set first, so that each failure below leaves the caller with kInvalidId.
        added_id = kInvalidId;
        if (model_resource == null || motion_resource?.GetGenericResource() is not { } controller || models_ == null) return false;
        var model = new Model();
        if (!model.CreateModelWithResource(model_resource.GetGenericResource(), controller, gpu.Layers.defaultlayer))
            return Error("failed to create model");
        model.CreateNodes();
        model.SetMaterial(material_!);

        var root = model.model!;
        var mapper = root.Add<ModelRenderRectMapper>();
        if (!mapper.Init(camera_, rect_transform, render_mode_, unit)) return Discard("failed to init model");
        // Needs the mapper's Init before it. In Camera or World mode, a rectangle 200 high with a
        // unit of 2 gives a scale of 100 and a depth of 50.
        if (!mapper.CalcModelScale()) return Discard("failed to cald model scale");
        root.Layer = Layers.Find(kLayerName);
        root.Active = false;
        var motion = new ModelMotion();
        motion.Init(root);

        // Taken after the last step that can fail, so a failed model uses up no id and the three
        // dictionaries hold the same keys.
        added_id = ++last_id_;
        models_[added_id] = model;
        motions_[added_id] = motion;
        mapper_[added_id] = mapper;
        return true;

        bool Discard(string message)
        {
            // The model is not filed yet, so Term would not find it; it has to be released here.
            model.DisposeModel();
            return Error(message);
        }
    }

    /// <summary>Fits every model to its rectangle anew. It stops at the first that fails.</summary>
    public bool RefreshModelScale()
    {
        foreach (var mapper in mapper_.Values)
            if (mapper.Exists() && !mapper.CalcModelScale()) return Error("failed to calc scale");
        // True with no models at all, but false before Init.
        return models_ != null;
    }

    public bool PlayMotions(uint id, string[] motions)
    {
        if (!motions_.TryGetValue(id, out var motion)) return Error("no such model motion");
        motion.PlayMotions(motions);
        return true;
    }

    public bool SetActive(uint id, bool is_active)
    {
        if (models_?.GetValueOrDefault(id)?.model is not { } root) return Error("no such model motion");
        root.Active = is_active;
        return true;
    }

    protected override void Term()
    {
        // Motions and mappers work on the models' nodes, so they end before the models are
        // disposed.
        foreach (var motion in motions_.Values) motion.Term();
        foreach (var mapper in mapper_.Values) mapper.Shutdown();
        foreach (var (_, model) in models_ ?? []) model.DisposeModel();
        motions_.Clear();
        mapper_.Clear();
        material_?.Destroy();
        models_ = null;
        material_ = null;
        camera_ = null;
        // Ids start from 1 again, so one kept from before may name another model.
        last_id_ = kInvalidId;
    }
}
