using com.tessarunvald.level.file;
using com.tessarunvald.renderer.level;
using kx.resource;
using rna.ingame.database.gimmick;
using rna.tessarunvald;
using rna.tessarunvald.level;
using Zarvo.Engine;
using Level = com.tessarunvald.level.System;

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
            var game = new GameplayParameter();
            SystemParameter.SetupDefault(out game.level);
            game.database.target = new();
            game.database.target.Init();
            foreach (var kind in Sheet.Read("target")) game.database.target.AddObject(kind.Fill(new Target(), _ => 0));

            var level = new Level();
            var ways = new WayRender();
            level.Initialize(null, game, null, null, null);
            ways.Initialize(null, game, null, null, null);
            ways.SetLandMeshCreator(level.land_mesh_creator);
            ways.SetLevel(level);
            while (!level.IsInitialized() || !ways.IsInitialized())
            {
                Manager.GetInstance()!.Process();
                level.Process(0);
                ways.Process(0);
                app.Step();
            }
            build(new(level));
            level.Update();
            if (!level.CreateDocument(out var document) || !ways.ExportBinary(out document!.mesh.way_mesh)
                || !new Exporter().DocumentToBinary(document, out var file))
                throw new InvalidOperationException("The course can't be saved.");
            ways.Terminate();
            level.Terminate();
            return file!;
        }
        finally
        {
            Manager.DisposeResourceManager();
        }
    }
}
