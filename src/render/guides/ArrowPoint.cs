/*
 * Owns one model and switches it between shown and hidden poses by animator triggers.
 * InitializeModel must succeed first; before that, and after Shutdown, playing and positioning do
 * nothing and return false.
 */
using kx.core.math;
using kx.lowlevelrender;

namespace com.tessarunvald.renderer.game;

/// <summary>An arrow that floats above a target.</summary>
public sealed class ArrowPoint
{
    public enum States { None, In, Out }

    States _state;
    Model? _model;

    public bool IsInitialized() => _model != null;

    /// <summary>The arrow owns the model from now on.</summary>
    public bool InitializeModel(Model? model)
    {
        if (model == null || IsInitialized()) return false;
        _model = model;
        // Starting at Out makes a PlayOut before the first PlayIn send no trigger.
        _state = States.Out;
        model.model!.Active = true;
        return true;
    }

    public bool PlayIn() => Play(States.In, "in");
    public bool PlayOut() => Play(States.Out, "out");

    public bool SetPosition(Vector3 position)
    {
        _model?.model!.WorldPosition = position.ToEngine();
        return IsInitialized();
    }

    public void Shutdown()
    {
        _model?.DisposeModel();
        _model = null;
        _state = States.None;
    }

    bool Play(States state, string trigger)
    {
        if (_model == null) return false;
        // Calling PlayIn twice in a row triggers once, yet both calls return true.
        if (_state != state) _model.animator?.Trigger(trigger);
        _state = state;
        return true;
    }
}
