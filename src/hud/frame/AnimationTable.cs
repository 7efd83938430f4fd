/*
 * Maps caller-chosen numbers to animator states, so that a caller can play a state and learn of
 * its end without handling hashes. Initialize comes first, because it clears the table and the
 * callback; AddAnimation and SetCompletedStateCallback then fill them. Play looks a number up, and
 * OnStateExit searches the same table backwards.
 */
using Zarvo.Engine;

namespace com.tessarunvald.ui.game.hud01;

/// <summary>Plays the states of an engine animator by number, and reports by number when one is left.</summary>
public sealed class Animator
{
    readonly OrderedDictionary<int, (int state, int layer)> _hashes = [];
    Zarvo.Engine.Animator? _animator;
    Action<int>? _completedStateCallback;

    public bool Initialize(Zarvo.Engine.Animator? animator)
    {
        Terminate();
        _animator = animator;
        foreach (var layer in animator?.Layers ?? []) layer.StateLeft += OnStateExit;
        return animator != null;
    }

    public void Terminate()
    {
        // The handlers come off while the old animator is still known; otherwise it would go on
        // reporting here.
        foreach (var layer in _animator?.Layers ?? []) layer.StateLeft -= OnStateExit;
        _hashes.Clear();
        _animator = null;
        _completedStateCallback = null;
    }

    public bool IsInitialized() => _animator != null;

    /// <summary>
    /// The first entry for a number stays; a second one returns false.
    /// </summary>
    public bool AddAnimation(int animationIndex, string? layer, string? state) =>
        _animator != null && !string.IsNullOrEmpty(layer) && !string.IsNullOrEmpty(state) &&
        _hashes.TryAdd(animationIndex, (Zarvo.Engine.Animator.Hash(state), _animator.LayerOf(layer)));

    /// <summary>Plays the state with this number. One that is playing already goes on without a restart.</summary>
    public void Play(int animationIndex)
    {
        if (_hashes.TryGetValue(animationIndex, out var hash)) _animator?.Play(hash.state, hash.layer);
    }

    public bool SetCompletedStateCallback(Action<int>? callback)
    {
        if (callback == null || _animator == null) return false;
        _completedStateCallback = callback;
        return true;
    }

    void OnStateExit(Zarvo.Engine.Animator animator, StateInfo state_info, int layerIndex)
    {
        foreach (var (index, hash) in _hashes)
        {
            // The layer must match too, since layers may share a state name.
            if (hash != (state_info.Hash, layerIndex)) continue;
            _completedStateCallback?.Invoke(index);
            // Leaving here keeps the loop from resuming after a callback that changed the table.
            return;
        }
    }
}
