namespace Zarvo.Engine;

/// <summary>What an animator plays in one layer at this moment.</summary>
/// <param name="Hash">The hash of the state's name.</param>
/// <param name="FullHash">The hash of "Layer.state".</param>
/// <param name="Time">Normalised time: 1 is the end of the state, and it goes on past that.</param>
/// <param name="Length">In seconds.</param>
public readonly record struct StateInfo(int Hash, int FullHash, float Time, float Length, bool Loop)
{
    /// <summary>Compares the name, with or without its layer: "ui_in" or "Base Layer.ui_in".</summary>
    public bool Is(string name) => Animator.Hash(name) is var hash && (hash == Hash || hash == FullHash);
}
