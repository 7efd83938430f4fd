using kx.resource;
using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>The level files of the courses: what play reads.</summary>
public static class CourseFiles
{
    public static void Add()
    {
        foreach (var (name, _) in Courses.All) Assets.Add("level/" + name, () => new Bytes(Read(name)));
        // For a game that names no course.
        Assets.Add("level/dummy", () => new Bytes(Read("test_hole")));
    }

    public static byte[] Read(string name) => Source.ReadBytes($"levels/{name}.bytes");

    /// <summary>Builds all courses and writes their files.</summary>
    public static void Write(string folder)
    {
        foreach (var (name, build) in Courses.All) File.WriteAllBytes(Path.Combine(folder, name + ".bytes"), Make(build));
    }

    /// <summary>Builds a course with the level system, in a blind program of its own.</summary>
    public static byte[] Make(Action<Ground> build)
    {
        using var app = App.WithoutWindow(GameContent.Add);
        gpu.Layers.Init();
        Manager.CreateResourceManager(64);
        try
        {
            var builder = new CourseBuilder();
            while (!builder.Prepare())
            {
                Manager.GetInstance()!.Process();
                app.Step();
            }
            return builder.Build(build);
        }
        finally
        {
            Manager.DisposeResourceManager();
        }
    }
}
