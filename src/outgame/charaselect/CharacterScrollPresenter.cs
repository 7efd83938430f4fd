using com.gui;
using Zarvo.Engine;

namespace view.outgame.charaselect;

/// <summary>Places one character for each group on the path of the carousel, and keeps models loaded only near the shown one.</summary>
public sealed class CharacterScrollPresenter : Behaviour
{
    /// <summary>The part of all slots that is on the path at once.</summary>
    public float ratio = 0.6f;

    readonly List<(CharacterView View, Character Holder)> _slots = [];
    /// <summary>Slots whose models are still to be requested, the nearest last.</summary>
    readonly List<int> _waitingForLoad = [];
    int _characterLoadDistance;

    /// <summary>The first slot, of which the others are copies.</summary>
    public CharacterView CharacterViewTemplate { get; set; } = null!;

    public IReadOnlyList<(CharacterView View, Character Holder)> Slots => _slots;

    public void Initialize(int characterLoadDistance, int[] characterIds)
    {
        _characterLoadDistance = characterLoadDistance;
        foreach (var id in characterIds)
        {
            var view = _slots.Count == 0 ? CharacterViewTemplate : CharacterViewTemplate.Node.Copy().Get<CharacterView>();
            Character holder = new();
            holder.Initialize(view.TransformModelContainer);
            holder.SetCharacterId(id);
            _slots.Add((view, holder));
        }
    }

    public void UpdateDisplayIndex(int index)
    {
        if (!HasSlots()) return;
        var last = _slots.Count - 1;
        if (index < 0) index += _slots.Count;
        _waitingForLoad.Clear();
        foreach (var slot in Enumerable.Range(0, _slots.Count).OrderByDescending(DistanceOf))
        {
            if (DistanceOf(slot) > _characterLoadDistance) _slots[slot].Holder.UnloadIfLoaded();
            else if (!_slots[slot].Holder.IsLoad) _waitingForLoad.Add(slot);
        }

        int DistanceOf(int slot) => Math.Abs(slot - index) is var distance && distance == last ? Math.Min(distance, 1) : distance;
    }

    public void UpdateScrollPosition(float scrollPosition)
    {
        if (!HasSlots()) return;
        var span = _slots.Count * ratio;
        for (var i = 0; i < _slots.Count; i++)
        {
            var (view, holder) = _slots[i];
            var along = i - (scrollPosition - span / 2);
            along -= MathF.Floor(along / _slots.Count) * _slots.Count;
            var isOnPath = along < span;
            // Off the path it waits at the end, where its island has shrunk to nothing.
            view.SetPosition(isOnPath ? 1 - along / span : 0);
            if (isOnPath) holder.ReserveAnimationPlay();
            else holder.AnimationStop();
            holder.SetActive(isOnPath);
        }
    }

    public void UpdateSkin(int index, int chara_id)
    {
        if (!HasSlots()) return;
        if (_slots.ElementAtOrDefault(index).Holder is not { } holder)
        {
            UiLog.Error("Index out of range.");
            return;
        }
        holder.SetCharacterId(chara_id);
        holder.LoadIfUnloaded();
        holder.Reload();
        holder.SetActive(true);
        holder.ReserveAnimationPlay();
    }

    protected override void Update()
    {
        // One a frame, since making a model takes a good part of one.
        if (_waitingForLoad is [.., var nearest])
        {
            _waitingForLoad.RemoveAt(_waitingForLoad.Count - 1);
            _slots[nearest].Holder.LoadIfUnloaded();
        }
        foreach (var (_, holder) in _slots) holder.Process();
    }

    protected override void OnDestroyed()
    {
        foreach (var (_, holder) in _slots) holder.Shutdown();
        _slots.Clear();
    }

    bool HasSlots()
    {
        if (_slots.Count == 0) UiLog.Fatal("Not initialized.");
        return _slots.Count > 0;
    }
}
