/*
 * Takes a Journey through the developer menu: it starts the program there, opens a tool by its
 * title and returns to the list. OpensTool begins and LeavesTool ends at that list, so they can be
 * called in turn.
 */
using System.Runtime.CompilerServices;
using sample;
using Zarvo.Engine;

namespace Zarvo.Tests.journeys;

// The steps that lead through the developer menu.
sealed partial class Journey
{
    /// <summary>Starts the program like "./play dev", and waits for the list.</summary>
    public static Journey StartAsDeveloper([CallerMemberName] string name = "")
    {
        // Adjust is static, so it is set back even when the start fails; otherwise later journeys
        // would start with it too.
        BuiltInServer.Adjust = DeveloperStart.WithStorage;
        try { return Start(DeveloperMenu.Start, name); }
        finally { BuiltInServer.Adjust = null; }
    }

    public void OpensTool(string title)
    {
        Sees("Developer tools");
        ScrollsToAndTaps(title);
        Reaches(DeveloperTool.All.Single(tool => tool.Title == title).SceneId);
    }

    public void LeavesTool()
    {
        Tap("Bar/Back");
        Sees("Developer tools");
    }

    /// <summary>Scrolls a list until a node is visible, and taps it.</summary>
    public void ScrollsToAndTaps(string name)
    {
        Until(() => World.All<Button>(activeOnly: true).Exists(button => button.Node.Name == name), $"\"{name}\"");
        Canvas.LayoutNow();
        var node = (RectNode)World.All<Button>(activeOnly: true).First(button => button.Node.Name == name).Node;
        for (var above = node.Parent; above != null; above = above.Parent)
        {
            if (!above.TryGet<ScrollView>(out var view) || view.Content is not { } content) continue;
            var window = ((RectNode)above).Area.Height;
            var fromTop = -content.PointFromWorld(node.WorldPosition).Y - window / 2;
            // Puts the node in the middle of the window, where 1 is the top of the list. With a
            // content of 1000, a window of 400 and a node 500 down, (500 - 200) / 600 gives 0.5.
            if (content.Area.Height > window) view.Normalized = new(0, 1 - Math.Clamp(fromTop / (content.Area.Height - window), 0, 1));
        }
        Tap(name);
    }
}
