using com.character;
using Zarvo.Engine;

namespace view.outgame.charaselect;

/// <summary>Loads, shows and animates one character on a canvas. Its owner calls <see cref="Process"/> every frame.</summary>
public sealed class Character
{
    const float kCanvasUnitsPerMetre = 100;

    int _currentCharaId, _lastLoadRequestCharaId;
    bool _isPlaying, _isAnimationPlayReserve, _isRenderInitialized;
    Render? _render;
    Node? _parent, _model;

    public bool IsActive { get; private set; }
    /// <summary>Whether a model is wanted; it may still be loading.</summary>
    public bool IsLoad { get; private set; }

    public void Initialize(Node parent)
    {
        _parent = parent;
        _render = new();
    }

    /// <summary>Shows at the next <see cref="Reload"/>.</summary>
    public void SetCharacterId(int charaId) => _currentCharaId = charaId;

    public void LoadIfUnloaded()
    {
        if (IsLoad) return;
        IsLoad = true;
        Reload();
    }

    public void UnloadIfLoaded()
    {
        if (!IsLoad) return;
        IsLoad = false;
        _lastLoadRequestCharaId = 0;
        _render?.CancelProcess();
        _render?.RequestUnloadRender();
    }

    public void Reload()
    {
        if (_render == null || _currentCharaId == _lastLoadRequestCharaId) return;
        _lastLoadRequestCharaId = _currentCharaId;
        _isPlaying = false;
        if (_isRenderInitialized) _render.RequestReloadCharacter(_currentCharaId, Render.MaterialModes.Unknown);
        else _render.RequestInitCreateRender(_currentCharaId, Render.MaterialModes.Unknown, null);
        // A render takes further requests only after its first update.
        if (!_isRenderInitialized) _render.UpdateCOM();
        _isRenderInitialized = true;
    }

    public void SetActive(bool active)
    {
        IsActive = active;
        if (_model.Exists()) _model.Active = active;
    }

    /// <summary>Starts the idle motion as soon as the model is shown.</summary>
    public void ReserveAnimationPlay() => _isAnimationPlayReserve |= !_isPlaying;

    public void AnimationStop()
    {
        if (!IsActive || !_isPlaying || _render?.model?.animator is not { } animator) return;
        animator.Enabled = _isPlaying = false;
    }

    public void Process()
    {
        if (_render == null || !_isRenderInitialized) return;
        _render.UpdateCOM();
        // Not by the render's state, which stays Completed for some frames after a new request.
        if (_render.model?.model is { } model && model != _model) Attach(model);
        if (!_isAnimationPlayReserve || !IsActive || _render.model?.animator is not { } animator) return;
        _isAnimationPlayReserve = false;
        _isPlaying = true;
        animator.Enabled = true;
        animator.Play("idle00_loop");
    }

    public void Shutdown()
    {
        _render?.Shutdown();
        _render = null;
        _parent = null;
        _model = null;
    }

    void Attach(Node model)
    {
        (_model = model).SetParent(_parent, keepWorld: false);
        model.Position = Vec3.Zero;
        model.Scale = Vec3.One * kCanvasUnitsPerMetre;
        model.Angles = new(0, 180, 0);
        model.Active = IsActive;
    }
}
