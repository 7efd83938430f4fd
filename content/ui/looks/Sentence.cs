using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>Places the texts below its node one after the other, like the words of a sentence, whatever their lengths.</summary>
public sealed class Sentence : Behaviour
{
    const float Space = 6;

    List<Text>? words;
    string?[] measured = [];

    /// <summary>Where the sentence is: 0 begins at the left side of the node, 0.5 is centred, and 1 ends at the right side.</summary>
    public float Alignment { get; set; }

    protected override void LateStep()
    {
        if (words == null)
        {
            words = Node.All<Text>();
            measured = new string?[words.Count];
        }
        var hasChanged = false;
        for (var i = 0; i < words.Count; i++)
        {
            hasChanged |= measured[i] != words[i].Content;
            measured[i] = words[i].Content;
        }
        if (!hasChanged) return;

        var width = -Space;
        foreach (var word in words) width += RoomFor(word);
        var area = ((RectNode)Node).Area;
        var left = area.X + (area.Width - width) * Alignment;
        foreach (var word in words)
        {
            word.Rect.Size = word.Rect.Size with { X = word.Needed.X + Space };
            word.Rect.Anchored = word.Rect.Anchored with { X = left + word.Needed.X / 2 };
            left += RoomFor(word);
        }
    }

    static float RoomFor(Text word) => word.Content == "" ? 0 : word.Needed.X + Space;
}
