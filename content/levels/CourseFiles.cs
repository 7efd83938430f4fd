using System.Buffers.Binary;
using System.IO.Compression;
using System.Security.Cryptography;
using com.tessarunvald.level.file;
using kx.resource;
using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>The level files of the courses, which the game plays.</summary>
public static class CourseFiles
{
    // The ids of the two kinds of shot in tables/ability.txt.
    const uint RollId = 2020051604, FlyId = 2053711646;

    public static void Add()
    {
        foreach (var course in Courses.All) Assets.Add("level/" + course.Name, () => new Bytes(Read(course.Name)));
        // The game loads this one when no course is named.
        Assets.Add("level/dummy", () => new Bytes(Read("test_hole")));
    }

    /// <summary>A number that changes with any level file.</summary>
    public static short FindVersion()
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA1);
        foreach (var course in Courses.All) hash.AppendData(Source.ReadBytes($"levels/{FileName(course.Name)}"));
        return BinaryPrimitives.ReadInt16LittleEndian(hash.GetHashAndReset());
    }

    public static byte[] Read(string name) => Unpack(Source.ReadBytes($"levels/{FileName(name)}"));

    /// <summary>Writes a level file, compressed to about a twelfth of its size.</summary>
    public static void Write(string folder, string name, byte[] file)
    {
        using var packer = new GZipStream(File.Create(Path.Combine(folder, FileName(name))), CompressionLevel.SmallestSize);
        packer.Write(file);
    }

    /// <summary>Adds help for players who are stuck: the stroke that the compass shows, and an example play.</summary>
    /// <param name="solutions">The solutions of this course.</param>
    public static byte[] AddHelp(byte[] file, IEnumerable<Solution> solutions, byte[]? example)
    {
        if (!new Importer().ImportWithBinary(file, out var document)) throw new ArgumentException("This is no level file.");
        if ((Find(Solution.Compass) ?? Find(Solution.Par))?.Strokes[0] is { } first)
            document!.shoot_simulate = document.shoot_simulate with
            {
                first_shoot_ball_angle = (short)first.Degrees,
                first_shoot_ball_ability_id = first.Flies ? FlyId : RollId,
                first_shoot_ball_horizontal_spin = first.Side,
                first_shoot_ball_vertical_spin = first.Top,
            };
        document!.replay.example = example;
        return new Exporter().DocumentToBinary(document, out var helped) ? helped! : throw new InvalidOperationException("It can't be saved.");

        Solution? Find(string name) => solutions.FirstOrDefault(solution => solution.Case == name);
    }

    /// <summary>The strokes of the example play in a level file, with degrees from 0 to 359. There are none without an example play.</summary>
    public static List<PlannedStroke> ReadExample(byte[] file)
    {
        List<PlannedStroke> strokes = [];
        if (!new Importer().ImportWithBinary(file, out var document) ||
            !state.ingame.GamePlay.CreateDNAReplay(document!.replay.example, out var replay)) return strokes;
        var shots = replay!.shot;
        for (var i = 0; i < shots.turn_capacity; i++)
        {
            var id = shots.abilityid![i];
            var way = shots.direction![i];
            if (id is RollId or FlyId)
                strokes.Add(new(id == FlyId, ((int)Math.Round(Math.Atan2(way.x, way.z) * 180 / Math.PI) + 360) % 360,
                    shots.power_ratio![i], (sbyte)shots.horizontal_spin![i], (sbyte)shots.vertical_spin![i]));
            else
                strokes[^1] = strokes[^1] with { AbilityStep = (int)(shots.turn![i] - shots.turn[i - 1]) - 1 };
        }
        return strokes;
    }

    /// <summary>Builds a course with the level system, in a program without a window that only runs for this.</summary>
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

    static string FileName(string name) => $"{name}.bytes.gz";

    public static byte[] Unpack(byte[] packed)
    {
        using var unpacker = new GZipStream(new MemoryStream(packed), CompressionMode.Decompress);
        using MemoryStream file = new();
        unpacker.CopyTo(file);
        return file.ToArray();
    }
}
