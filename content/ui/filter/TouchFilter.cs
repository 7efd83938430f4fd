using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The invisible barrier that swallows touches during a change of scene, a moving popup or a tutorial.</summary>
static class TouchFilter
{
    [Template("ui/filter/filter")]
    public static Node Make() => CanvasRoot(Stretch("image_filter").With(TouchArea(), new com.tutorial.COMTutorialFilter()));
}
