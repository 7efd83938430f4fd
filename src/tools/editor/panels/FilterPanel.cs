/*
 * Keeps one flag for each kind of piece; a click flips it, redraws its image and raises the kind's
 * event. The hiding itself is done by LevelSelector, which owns this panel as a child and reads
 * the flags.
 */
using Zarvo.Engine;

namespace com.tessarunvald.ui;

/// <summary>The four toggles that hide kinds of pieces from the level selector.</summary>
public sealed class Filter() : EditPanel("filter")
{
    const double kHiddenOpacity = 0.6;

    /// <summary>Raised with true when the kind has been hidden.</summary>
    public event Action<bool>? ChangedLandEvent, ChangedObstacleEvent, ChangedTargetEvent, ChangedBumperEvent;

    public bool filtered_land { get; private set; }
    public bool filtered_obstacle { get; private set; }
    public bool filtered_target { get; private set; }
    public bool filtered_bumper { get; private set; }

    protected override bool Connect() =>
        OnToggle("land", () => filtered_land ^= true, hidden => ChangedLandEvent?.Invoke(hidden))
        && OnToggle("obstacle", () => filtered_obstacle ^= true, hidden => ChangedObstacleEvent?.Invoke(hidden))
        && OnToggle("target", () => filtered_target ^= true, hidden => ChangedTargetEvent?.Invoke(hidden))
        && OnToggle("bumper", () => filtered_bumper ^= true, hidden => ChangedBumperEvent?.Invoke(hidden));

    /// <summary>
    /// The flag must flip before the event is raised, because LevelSelector ignores the argument
    /// and reads the properties again. A hidden kind's image is drawn at 0.6.
    /// </summary>
    bool OnToggle(string kind, Func<bool> flip, Action<bool> changed) => GetWidget(kind, out Image image) && OnClick(kind, () =>
    {
        var hidden = flip();
        SetOpacity(hidden ? kHiddenOpacity : 1, image);
        changed(hidden);
    });
}
