using kx.lowlevelrender.offscreen;
using Zarvo.Engine;
using Render = com.character.Render;

namespace com.charactericon;

/// <summary>Draws characters once into small pictures that live in memory only, one picture a frame.</summary>
public sealed class System : Component
{
    public const int RenderTextureSize = 64, RenderTextureDepth = 16;
    public const float DefaultCameraY = 0.25f, DefaultCameraZ = 1.75f, CameraFOV = 45;

    /// <summary>Where model and camera stand: out of sight of the thumbnails, which are posed at zero on the same layer.</summary>
    static readonly Vec3 kStudio = new(0, -256, 0);

    readonly List<Unit> render_list_ = [];
    Vec3 camera_position_ = new(0, DefaultCameraY, DefaultCameraZ), camera_target_;

    public sealed class Unit
    {
        public int id_ = -1;
        public RenderTextureBase? render_texture_;
        /// <summary>The character to draw; null once that is done.</summary>
        public Render? character_;
        public Action<RenderTarget?>? callback_;
    }

    // Both count from the character, for the icons that are set up afterwards.
    public Vec3 camera_position { set => camera_position_ = value; }
    public Vec3 camera_target { set => camera_target_ = value; }

    /// <summary>False when the character has been asked for already. The callback gets null for one that cannot be loaded.</summary>
    public bool Create(int id, Action<RenderTarget?>? callback)
    {
        if (Check(id) != null) return false;
        Unit unit = new() { id_ = id, callback_ = callback, character_ = new() };
        unit.character_.RequestInitCreateRender(id, Render.MaterialModes.Unknown, null);
        render_list_.Add(unit);
        return true;
    }

    public bool GetRenderTexture(int id, [NotNullWhen(true)] out RenderTarget? texture) =>
        (texture = Check(id)?.render_texture_ is { render_finish: true } drawn ? drawn.render_texture : null) != null;

    public bool Clear(int id)
    {
        if (Check(id) is not { } unit) return false;
        Term(unit);
        return render_list_.Remove(unit);
    }

    public Unit? Check(int id) => render_list_.Find(unit => unit.id_ == id);

    protected override void Process()
    {
        // By index: a callback may create or clear icons.
        for (var i = 0; i < render_list_.Count; i++)
        {
            var unit = render_list_[i];
            unit.character_?.UpdateCOM();
            if (unit.character_?.GetState() == Render.States.Failed) Finish(unit, null);
            if (unit.character_ is not { model.model: { } model } character || character.GetState() != Render.States.Completed) continue;
            if (unit.render_texture_ is not { } studio) unit.render_texture_ = Setup(model);
            else if (studio.render_finish) Finish(unit, studio.render_texture!);
            else if (studio.BeginRender()) model.Active = true;
        }
    }

    protected override void Term()
    {
        render_list_.ForEach(Term);
        render_list_.Clear();
    }

    RenderTextureBase Setup(Node model)
    {
        var studio = RenderTextureBase.Create();
        // Without a camera it never takes the turn to draw.
        if (!studio.SetLayerGameObject(model) || !studio.CreateRenderTexture(RenderTextureSize, RenderTextureSize, RenderTextureDepth) ||
            !studio.CreateCamera()) return studio;
        studio.render_camera!.FieldOfView = CameraFOV;
        model.Position = kStudio;
        studio.Node.WorldPosition = kStudio + camera_position_;
        studio.Node.WorldRotation = Quaternion.Look(camera_target_ - camera_position_, Vec3.Up);
        return studio;
    }

    static void Finish(Unit unit, RenderTarget? picture)
    {
        var callback = unit.callback_;
        Release(unit);
        callback?.Invoke(picture);
    }

    static void Release(Unit unit)
    {
        unit.character_?.model?.model?.Active = false;
        unit.character_?.Shutdown();
        unit.character_ = null;
        unit.callback_ = null;
    }

    static void Term(Unit unit)
    {
        unit.id_ = -1;
        RenderTextureBase.Clear(ref unit.render_texture_);
        Release(unit);
    }
}
