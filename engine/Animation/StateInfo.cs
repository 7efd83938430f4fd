namespace Zarvo.Engine;

/// <summary>A state as it stands now.</summary>
/// <param name="Hash">Of the short name.</param>
/// <param name="FullHash">Of "Layer.state".</param>
/// <param name="Time">Normalised: 1 is the end; goes on past it.</param>
/// <param name="Length">In seconds.</param>
public readonly record struct StateInfo(int Hash, int FullHash, float Time, float Length, bool Loop)
{
    /// <summary>Both spellings: "ui_in" and "Base Layer.ui_in".</summary>
    public bool Is(string name) => Animator.Hash(name) is var hash && (hash == Hash || hash == FullHash);
}
