using Zarvo.Engine;

namespace com.outgame.basic;

/// <summary>Hands out the icons of characters, of which it draws each only once. Its owner updates it once a frame.</summary>
public class CharacterIconStore : Component
{
    readonly charactericon.System _icon_creator = new();
    readonly Dictionary<int, RenderTarget> _pseudo_storage = [];
    readonly Dictionary<int, List<Action<RenderTarget?>>> _on_complete_action_table = [];

    /// <param name="on_complete">Called at once for a stored icon. It gets null when the character cannot be drawn.</param>
    public void ReadOrCreate(int chara_id, Action<RenderTarget?>? on_complete)
    {
        if (on_complete == null) return;
        if (_pseudo_storage.TryGetValue(chara_id, out var stored)) on_complete(stored);
        else if (_on_complete_action_table.TryGetValue(chara_id, out var waiting)) waiting.Add(on_complete);
        else
        {
            _on_complete_action_table[chara_id] = [on_complete];
            _icon_creator.Create(chara_id, texture => OnCreated(chara_id, texture));
        }
    }

    protected override void Process() => _icon_creator.UpdateCOM();

    protected override void Term()
    {
        _icon_creator.Shutdown();
        _pseudo_storage.Clear();
        _on_complete_action_table.Clear();
    }

    void OnCreated(int chara_id, RenderTarget? texture)
    {
        if (texture == null) _icon_creator.Clear(chara_id);
        else _pseudo_storage[chara_id] = texture;
        if (_on_complete_action_table.Remove(chara_id, out var waiting)) waiting.ForEach(on_complete => on_complete(texture));
    }
}
