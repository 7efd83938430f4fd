/*
 * Checks the shipped sounds in two ways: that the names used elsewhere lead to files, and that the
 * decoded samples are fit to play. Names are gathered from string literals, embedded tables and
 * sequences, then looked up in Assets. The sample checks list the .ogg files on disk and decode
 * them through AudioClip, which needs the App that each test instance creates and disposes.
 */
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using kx.gameplay.sound;
using Zarvo.Content;
using Zarvo.Engine;

namespace Zarvo.Tests.content;

/// <summary>The game's sound files, as its own decoder reads them.</summary>
public sealed class ShippedSoundTests : IDisposable
{
    static readonly string folder = Path.Combine(Folders.Package, "assets");

    readonly App app = App.WithoutWindow(GameContent.Add);

    public void Dispose() => app.Dispose();

    [Fact]
    public void Every_sound_that_code_tables_or_sequences_name_has_a_file()
    {
        // Only whole literals are found this way; a path that code joins from pieces does not
        // appear.
        var inCode = TextsOf(typeof(SoundManager).Assembly).Concat(TextsOf(typeof(GameContent).Assembly));
        var inTables = typeof(GameContent).Assembly.GetManifestResourceNames().Where(name => name.StartsWith("tables/")).SelectMany(CellsOf);
        var inSequences = Sequences.Paths.Select(path => Assets.LoadNow<kx.frontend.asm.ASM>(path))
            .SelectMany(asm => asm.sounds.Concat(asm.sound_jingles));
        // The two sets of clips put a folder before their names, so they are not found here. The journeys load them and fail if one is missing.
        var named = inCode.Concat(inTables).Concat(inSequences).Where(text => text.StartsWith("sound/") && !text.EndsWith('/')).ToHashSet();

        // Without these known paths, a search that found nothing would let the next check pass.
        Assert.Superset(new HashSet<string> { "sound/bgm/bgm_home", "sound/bgm/bgm_peaks_ingame", "sound/se/ingame/bound_pole" }, named);
        // A tune may be stored as an intro and a loop in place of one file, but then both halves
        // must exist.
        Assert.DoesNotContain(named, path => !Has(path) && !(Has(path + BGM.kIntroSuffix) && Has(path + BGM.kLoopSuffix)));

        static bool Has(string path) => Assets.Has<AudioClip>(path);
    }

    [Fact]
    public void No_sound_is_silent_or_clips_and_no_two_share_a_name()
    {
        var paths = PathsIn("sound");
        // The peak must reach 0.05 to count as audible, and stay at or below 0.9 to keep clear of
        // clipping at 1.
        Assert.All(paths, path => Assert.InRange(Decode(path).Max(Math.Abs), 0.05f, 0.9f));
        // Code finds a playing sound by its file name alone.
        Assert.Distinct(paths.Select(Path.GetFileName));
    }

    [Fact]
    public void Loops_start_over_without_a_click_or_a_gap()
    {
        // This many frames last 5 ms.
        const int Around = Audio.SampleRate / 200;
        string[] spins = ["sound/se/ingame/shot_spin_effect", "sound/se/ingame/shot_fly_spin_effect"];
        Assert.All(PathsIn("sound/bgm").Concat(spins), path =>
        {
            var clip = Assets.LoadNow<AudioClip>(path);
            // After an intro comes its loop. In other paths Replace finds nothing, so the clip is
            // followed by itself.
            var next = Assets.LoadNow<AudioClip>(path.Replace(BGM.kIntroSuffix, BGM.kLoopSuffix));
            var whole = new float[clip.Frames * 2];
            var start = new float[Around * 2];
            clip.Open().Read(0, whole);
            next.Open().Read(0, start);
            // A clip that is opened again must begin with the same samples as its first reading.
            if (next == clip) Assert.Equal(whole[..start.Length], start);

            // Joins the last 5 ms to the first 5 ms of what follows. Pieces of about 1.25 ms must
            // each hold some sound, which rules out a gap.
            float[] seam = [.. whole[^start.Length..], .. start];
            Assert.All(seam.Chunk(Around / 2), piece => Assert.True(piece.Max(Math.Abs) > 1e-4f));
            // With two interleaved samples per frame, ^2 and 0 are the same channel in the last
            // and the first frame. A larger jump would be heard as a click.
            Assert.InRange(Math.Abs(start[0] - whole[^2]), 0, 0.01f);
        });
    }

    /// <summary>
    /// Turns files into asset paths: relative to the assets folder, without extension and with
    /// forward slashes.
    /// </summary>
    static string[] PathsIn(string subfolder) =>
    [
        .. Directory.EnumerateFiles(Path.Combine(folder, subfolder), "*.ogg", SearchOption.AllDirectories)
            .Select(file => Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/')),
    ];

    static float[] Decode(string path)
    {
        var clip = Assets.LoadNow<AudioClip>(path);
        var samples = new float[clip.Frames * 2];
        clip.Open().Read(0, samples);
        return samples;
    }

    /// <summary>
    /// Trimming also removes the carriage return that a split at line feeds may leave.
    /// </summary>
    static string[] CellsOf(string table)
    {
        using var reader = new StreamReader(typeof(GameContent).Assembly.GetManifestResourceStream(table)!);
        return reader.ReadToEnd().Split([',', '=', '\n'], StringSplitOptions.TrimEntries);
    }

    /// <summary>All strings in the code of an assembly.</summary>
    static IEnumerable<string> TextsOf(Assembly assembly)
    {
        using var file = new PEReader(File.OpenRead(assembly.Location));
        var metadata = file.GetMetadataReader();
        // Offset 0 of this heap holds the empty entry, so the walk starts at 1 and ends when the
        // next handle is nil.
        for (var text = MetadataTokens.UserStringHandle(1); !text.IsNil; text = metadata.GetNextHandle(text))
            yield return metadata.GetUserString(text);
    }
}
