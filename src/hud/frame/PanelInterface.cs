using Zarvo.Engine;

namespace com.tessarunvald.ui;

/// <summary>Something over a game that is shown and hidden. All answer false when there is nothing to show.</summary>
public interface Interface
{
    bool In();
    /// <param name="position">A point of the screen, for what opens at one.</param>
    bool In(Vec2 position);
    bool Out();
}
