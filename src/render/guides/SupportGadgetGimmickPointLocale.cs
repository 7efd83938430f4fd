using kx.core.math;

namespace com.tessarunvald.renderer.game;

/// <summary>Remembers where the targets are that the tutorial's arrows may point at.</summary>
public sealed class SupportGadgetGimmickPointLocale : COM
{
    /// <param name="radius">How far above the position the arrow floats.</param>
    public sealed record Locale(int tilePointIndex, Vector3 position, float radius = 2);

    readonly Dictionary<int, Locale> _targetLocales = [];

    /// <param name="added">False for a target that arrows never point at.</param>
    public bool AddLocale(int tilePointIndex, Vector3 position, out bool added)
    {
        added = false;
        if (_targetLocales.ContainsKey(tilePointIndex) || !IsValid(tilePointIndex, out added)) return false;
        if (added) _targetLocales[tilePointIndex] = new(tilePointIndex, position);
        return true;
    }

    /// <param name="locale">Null when the target is no longer one to point at.</param>
    public bool GetValidLocale(int tilePointIndex, out Locale? locale)
    {
        locale = null;
        if (!_targetLocales.TryGetValue(tilePointIndex, out var known) || !IsValid(tilePointIndex, out var valid)) return false;
        if (valid) locale = known;
        return true;
    }

    public bool TryGetSimulationTarget([NotNullWhen(true)] out simulation.Target? target) => coms.TryGet(COMs.SimulationTarget, out target);

    protected override bool SetupPhase() => true;
    protected override void Shutdown() => _targetLocales.Clear();

    bool IsValid(int tilePointIndex, out bool valid)
    {
        valid = false;
        return IsInitialized() && TryGetSimulationTarget(out var target) && target.IsValidGadgets(tilePointIndex, out valid);
    }
}
