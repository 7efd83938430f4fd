/*
 * Keeps the newest debug lines in a queue of limited length and draws them as a window that
 * scrolls. The methods named after the levels lead to PushLog, which stores the line, requests a
 * jump to the end and may forward the text to the engine's log. DrawWindow later answers that
 * request, applies the touches to the shared scroll position and draws the rows that fit.
 */
using Zarvo.Engine;

/// <summary>The newest lines of the debug log, and the window that shows them.</summary>
public static class MorskLog
{
    /// <summary>
    /// The values index kLogColors, and PushLog relies on their order, so a new level needs a
    /// colour at the same place.
    /// </summary>
    public enum TLevel : byte { kFatal, kCritical, kError, kWarning, kNotice, kInfo, kDebug, kMaxLevel }

    public readonly record struct TLogData(TLevel Level, string Message);

    public const int kMaxLogCount = 10240;

    // In the order of the levels: red, magenta, blue, cyan, yellow, white, grey, nothing.
    static readonly Colour[] kLogColors =
        ["#FF0000", "#FF00FF", "#6080FF", "#00FFFF", "#FFEB04", "#FFFFFF", "#A0A0A0", "#00000000"];

    const float rowHeight = 20;

    static readonly Queue<TLogData> log_queue_ = new(kMaxLogCount);
    static Vec2 scroll_position_;
    static bool is_need_scroll_reset_, visible_;

    public static void Fatal(string message, bool output_console) => PushLog(TLevel.kFatal, message, output_console);
    public static void Critical(string message, bool output_console) => PushLog(TLevel.kCritical, message, output_console);
    public static void Error(string message, bool output_console) => PushLog(TLevel.kError, message, output_console);
    public static void Warning(string message, bool output_console) => PushLog(TLevel.kWarning, message, output_console);
    public static void Notice(string message, bool output_console) => PushLog(TLevel.kNotice, message, output_console);
    public static void Info(string message, bool output_console) => PushLog(TLevel.kInfo, message, output_console);
    public static void Debug(string message, bool output_console) => PushLog(TLevel.kDebug, message, output_console);

    public static void SetVisible(bool visible) => visible_ = visible;

    /// <summary>For <see cref="Overlay.DrawOverlay"/>. A new line brings the newest rows into view; a finger scrolls.</summary>
    public static void DrawWindow(IOverlay overlay, Rectangle draw_area)
    {
        if (!visible_) return;
        overlay.Box(draw_area, Colour.Black.WithAlpha(0.6f));

        // The signs make the rows follow the finger: a larger Y offset skips more old lines and
        // moves the others towards the upper Y edge.
        foreach (var touch in Touches.All)
            if (draw_area.Contains(touch.Position)) scroll_position_ += new Vec2(-touch.Delta.X, touch.Delta.Y);
        var rows = (int)(draw_area.Height / rowHeight);
        // The offset that shows the last full page: 100 lines in a height of 400 give 20 rows and
        // 80 * 20 = 1600. It is 0 when all lines fit.
        var end = Math.Max(0, log_queue_.Count - rows) * rowHeight;
        // Overrides a vertical drag made in the same call but keeps the sideways position.
        if (is_need_scroll_reset_) scroll_position_ = new(scroll_position_.X, end);
        is_need_scroll_reset_ = false;
        // Must follow the touches and the reset, so that the Skip below gets no negative count and
        // the last page stays full.
        scroll_position_ = new(Math.Max(0, scroll_position_.X), Math.Clamp(scroll_position_.Y, 0, end));

        // Starts just outside the area, because the loop moves the row by its height before
        // drawing.
        var row = new Rectangle(draw_area.X - scroll_position_.X, draw_area.Max.Y, 10 * draw_area.Width, rowHeight);
        foreach (var entry in log_queue_.Skip((int)(scroll_position_.Y / rowHeight)).Take(rows))
        {
            row = row with { Y = row.Y - rowHeight };
            overlay.Text(row, entry.Message, kLogColors[(int)entry.Level]);
        }
    }

    static void PushLog(TLevel level, string message, bool output_console)
    {
        // Removing the oldest line first keeps the count at 10240 at most, the capacity reserved
        // for the queue.
        if (log_queue_.Count >= kMaxLogCount) log_queue_.Dequeue();
        log_queue_.Enqueue(new(level, $"{DateTime.Now}: {message}({level})"));
        is_need_scroll_reset_ = true;
        if (!output_console) return;
        if (level <= TLevel.kError) Log.Error(message);
        else if (level == TLevel.kWarning) Log.Warning(message);
        else Log.Info(message);
    }
}
