using com.gui;
using Zarvo.Engine;

namespace com.table;

/// <summary>A cell that shows a text.</summary>
public class TextTableViewCell : TableViewCell<TextTableViewData, TextTableViewContext>
{
    public Text? Text { get; set; }

    public override void UpdateContent(TextTableViewData itemData)
    {
        if (Text == null) UiLog.Error("component not found");
        else Text.Content = itemData.Text ?? "";
    }
}

/// <summary>Empty: the cells of a text share no data.</summary>
public class TextTableViewContext;

/// <summary>A text that can tell its height.</summary>
public class TextTableViewData
{
    TextSettings? _settings;

    public string? Text { get; private set; }

    public bool Initialize(string? text, TextSettings settings)
    {
        if (text == null || IsInitialized()) return false;
        Text = text;
        _settings = settings;
        return true;
    }

    public bool IsInitialized() => Text != null;

    public bool TryGetSize(out float size)
    {
        size = IsInitialized() ? Zarvo.Engine.Text.Measure(Text!, _settings!).Y : 0;
        return IsInitialized();
    }

    public void Shutdown()
    {
        Text = null;
        _settings = null;
    }
}
