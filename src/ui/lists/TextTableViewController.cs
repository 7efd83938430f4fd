using com.applicationtext;
using kx.gameplay.language;
using Zarvo.Engine;

namespace com.table;

/// <summary>Shows one long text as a column of copies of a text, each with at most 50 lines.</summary>
public class TextTableViewController : Behaviour
{
    const int LinesPerCell = 50;

    /// <summary>The node with a text that is copied; the copies become its siblings.</summary>
    public Node? cellBase;

    readonly List<Cell> _cells = [];

    public sealed record Cell(Node Root, Text Text);

    public bool Initialize(MessageDefine.TypeDefine messageType, int messageId, params object[] replaceStrings) =>
        InitializeTextDirect(new ApplicationText.TextMessage(messageType, messageId, replaceStrings).ToString());

    /// <summary>Shows this text in place of the one before.</summary>
    public bool InitializeTextDirect(string? message)
    {
        if (message == null || cellBase == null || !cellBase.TryGet<Text>(out _)) return false;
        Clear();
        foreach (var lines in message.Split('\n').Chunk(LinesPerCell))
        {
            var root = cellBase.Copy();
            root.Active = true;
            _cells.Add(new(root, root.Get<Text>()));
            _cells[^1].Text.Content = string.Join('\n', lines);
        }
        return true;
    }

    /// <summary>The height that the text will take, in canvas units.</summary>
    public float HeightOf(string message)
    {
        if (cellBase is not RectNode rect || !rect.TryGet<Text>(out var text)) return 0;
        return MathF.Ceiling(Text.Measure(message, new(text.Font, text.Size, text.Bold, text.Italic, text.LineSpacing, rect.Size.X)).Y) + 1;
    }

    public void Term()
    {
        Clear();
        cellBase = null;
    }

    void Clear()
    {
        foreach (var cell in _cells) kx.resource.Api.BehaviourDestroy(cell.Root);
        _cells.Clear();
    }
}
