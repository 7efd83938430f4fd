using com.tessarunvald.level;
using com.tessarunvald.level.collision;
using com.tessarunvald.level.file;
using Level = com.tessarunvald.level.System;

namespace Zarvo.Benchmarks;

static class LevelCases
{
    public static IEnumerable<Case> All =>
    [
        new("level", "a course of 2,000 columns built and saved", 500, "ms", () => Measure.Milliseconds(() => Save(Build()), 5, 2)),
        new("level", "its file read for play", 50, "ms", () =>
        {
            var file = Save(Build());
            return Measure.Milliseconds(() => Load(file), 20, 5);
        }),
        new("level", "one land raised in it", 2, "ms", () =>
        {
            var level = Build();
            var lift = 1;
            return Measure.Milliseconds(() =>
            {
                level.ExtrudeLand(new(20, 0, 20), lift = -lift);
                level.Update();
            });
        }),
        new("level", "memory of a level system", 10, "MB", () =>
        {
            var before = GC.GetTotalMemory(true);
            var level = Create();
            var size = GC.GetTotalMemory(true) - before;
            GC.KeepAlive(level);
            return size / 1e6;
        }),
    ];

    static Level Create()
    {
        var level = new Level();
        level.Initialize(null, null, null, null, null);
        level.Process(0);
        return level;
    }

    static Level Build()
    {
        var level = Create();
        for (var i = 0; i < 2000; i++)
        {
            var type = i % 5 == 0 ? ShapeTypes.Slope : ShapeTypes.Flat;
            level.AddLand(new(1 + i % 45, 0, 1 + i / 45), type, (Directions)(i % 4), 1 + i % Shape.GetMaxStep(type), 5 + i % 7 / 3);
        }
        level.Update();
        return level;
    }

    static byte[] Save(Level level)
    {
        level.CreateDocument(out var document);
        new Exporter().DocumentToBinary(document, out var file);
        return file!;
    }

    static void Load(byte[] file)
    {
        new Importer().ImportWithBinary(file, out var document);
        if (!new CollisionImporter().CreateTriangleList(document!.mesh.land_collision, out _))
            throw new InvalidOperationException("The course doesn't load.");
    }
}
