namespace com.hud.popup;

/// <summary>The contents that exist, shown or not. They are updated every frame until they are deleted.</summary>
public class ContentSet : PieceSet<Content>
{
    public bool AddContent<T>([NotNullWhen(true)] out T? content) where T : Content, new() => (content = Add<T>(process: true)) != null;

    public bool DeleteContent(Content? content) =>
        content != null && _comSet.coms.GetValueOrDefault(content.Id) == content && _comSet.Delete(content.Id);

    protected override void Process() => _comSet.Process();
}
