namespace com.hud.popup.content;

/// <summary>The plainest content of a popup. The back key closes it.</summary>
public sealed class Simple : Content
{
    public const string kPrefabName = "work/sample/Popup/ContentSimple";

    protected override string GetContentResourcePath() => kPrefabName;
}
