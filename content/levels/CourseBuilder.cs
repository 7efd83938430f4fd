using com.tessarunvald.level.file;
using com.tessarunvald.renderer.level;
using rna.tessarunvald;
using rna.tessarunvald.level;
using Level = com.tessarunvald.level.System;

namespace Zarvo.Content;

/// <summary>Turns the program of a course into a level file. It needs the level system of a running program.</summary>
public sealed class CourseBuilder
{
    readonly Level level = new();
    readonly WayRender ways = new();

    public CourseBuilder()
    {
        var game = new GameplayParameter();
        SystemParameter.SetupDefault(out game.level);
        IngameTables.ReferGimmicks(ref game.database);
        level.Initialize(null, game, null, null, null);
        ways.Initialize(null, game, null, null, null);
        ways.SetLandMeshCreator(level.land_mesh_creator);
        ways.SetLevel(level);
    }

    /// <summary>Continues loading. Call it once a step until it returns true.</summary>
    public bool Prepare()
    {
        level.Process(0);
        ways.Process(0);
        return level.IsInitialized() && ways.IsInitialized();
    }

    /// <summary>Builds the course. It can only be called once.</summary>
    public byte[] Build(Action<Ground> build)
    {
        build(new(level));
        level.Update();
        if (!level.CreateDocument(out var document) || !ways.ExportBinary(out document!.mesh.way_mesh)
            || !new Exporter().DocumentToBinary(document, out var file))
            throw new InvalidOperationException("The course can't be saved.");
        ways.Terminate();
        level.Terminate();
        return file!;
    }
}
