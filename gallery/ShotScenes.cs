using Zarvo.Content;
using Zarvo.Engine;

namespace Zarvo.Gallery;

/// <summary>Courses to play. "shot" goes from one to the next.</summary>
static class ShotScenes
{
    public static IEnumerable<Scene> All =>
    [
        new("shot", () => Show(0, goesOn: true), PictureStep: 90),
        .. Courses.All.Select((course, i) => new Scene("shot " + course.Name, () => Show(i, goesOn: false), PictureStep: 90)),
    ];

    static void Show(int course, bool goesOn) => World.Add(new Node("shots")).Add(new Shots(course, goesOn));
}
