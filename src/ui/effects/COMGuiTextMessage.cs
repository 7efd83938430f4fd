using Zarvo.Engine;

/// <summary>Reveals the text on its node like a typewriter, one letter a frame.</summary>
public class COMGuiTextMessage : GPUTextModifier
{
    public delegate void CompletedMessageDelegate();

    /// <summary>Raised once when the whole text is shown.</summary>
    public CompletedMessageDelegate? CompletedMessageEvent;

    int draw_character_count_, capacity_character_;

    public bool messaging { get; private set; }

    public bool Play(string? text) => !string.IsNullOrEmpty(text) && Show(text);

    /// <summary>Shows all letters; the event follows in the next frame.</summary>
    public bool Skip()
    {
        draw_character_count_ = capacity_character_;
        return true;
    }

    /// <summary>Empties the text without raising the event.</summary>
    public bool Clear() => Show("");

    protected override bool CalculateCharacter(Span<UiVertex> vertices, int character_index)
    {
        foreach (ref var vertex in vertices) vertex.Colour = vertex.Colour.WithAlpha(character_index < draw_character_count_ ? 1 : 0);
        return true;
    }

    protected override void Update()
    {
        if (!messaging) return;
        Get<Text>().MarkDirty();
        if (++draw_character_count_ < capacity_character_) return;
        messaging = false;
        CompletedMessageEvent?.Invoke();
    }

    protected override void OnDestroyed()
    {
        CompletedMessageEvent = null;
        messaging = false;
    }

    bool Show(string content)
    {
        if (!TryGet<Text>(out var text)) return false;
        text.Content = content;
        messaging = content != "";
        draw_character_count_ = 0;
        capacity_character_ = content.Length;
        text.MarkDirty();
        return true;
    }
}
