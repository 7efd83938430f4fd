namespace Zarvo.Engine;

/// <summary>
/// Drives a program from a text file, one line for a step and a command:
/// <code>
/// wait hud(Clone)          # steps below count from the moment this node is active; 60 s at most, then exit code 1
/// 10     down 0 320 500    # finger, x, y
/// 10-25  move 0 320 380    # evenly from step 10 to 25
/// 26     up 0
/// 40     tap pause_button  # middle of a widget, by name or path
/// 45     key Escape
/// 60     png paused        # writes paused.png
/// 61     quit
/// </code>
/// </summary>
sealed class TouchScript
{
    public static TouchScript Parse(string text) => throw new NotImplementedException();
}
