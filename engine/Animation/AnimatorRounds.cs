namespace Zarvo.Engine;

/// <summary>Phase 6 and phase 8: moves the animators that move, then serves what was triggered meanwhile.</summary>
sealed class AnimatorRounds
{
    public void Step() { }

    /// <summary>Rounds with 0 seconds, until no trigger is left.</summary>
    public void Settle() { }
}
