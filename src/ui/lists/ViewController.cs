using Zarvo.Engine;

namespace com.table;

/// <summary>The base of tables and their cells: a behaviour on a rectangle.</summary>
public class ViewController : Behaviour
{
    public RectNode CachedRectTransform => (RectNode)Node;
}
