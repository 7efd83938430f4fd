/*
 * Keeps an animator and the index of one of its layers, both looked up in Initialize, so that
 * callers can play a state by its hash alone. Before Initialize finds an animator, and again after
 * Shutdown, playing returns false and GetIndexLayer gives 0.
 */
using Zarvo.Engine;

namespace com.cutin;

/// <summary>Plays states on one named layer of an animator.</summary>
public class AnimationController
{
    Animator? animator_;
    int index_layer_;

    public bool Initialize(Node? root, string? layername)
    {
        if (root == null || string.IsNullOrEmpty(layername) || !root.TryGet(out animator_)) return false;
        index_layer_ = animator_.LayerOf(layername);
        return true;
    }

    public bool IsInitialized() => animator_ != null;

    public bool StartState(int hash_state) => PlayState(hash_state, 0);

    /// <param name="normalized_time">From 0 to 1.</param>
    public bool PlayState(int hash_state, float normalized_time)
    {
        // NaN is turned away as well, since it fails both comparisons.
        if (animator_ == null || normalized_time is not (>= 0 and <= 1)) return false;
        animator_.Play(hash_state, index_layer_, normalized_time);
        return true;
    }

    public bool GetIndexLayer(out int index_layer)
    {
        index_layer = IsInitialized() ? index_layer_ : 0;
        return IsInitialized();
    }

    public void Shutdown() => animator_ = null;
}
