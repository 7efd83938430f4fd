/*
 * Checks where the loader gets the bytes of a course: from memory, from an asset path, or from a
 * dummy asset when no source is set. Each case goes through Initialize, rounds of Process,
 * GetLevelBinary and Terminate, in that order.
 */
using com.tessarunvald.level;
using rna.tessarunvald;
using Zarvo.Engine;

namespace Zarvo.Tests.level;

public class LoaderTests
{
    /// <summary>
    /// The path level/b isn't registered below, and NoBytes picks the binary type without giving
    /// bytes, so neither can yield a file.
    /// </summary>
    static readonly Action<GameplayParameter> Nothing = _ => { }, Given = game =>
        game.level.SetFileWithBinary([7]), Path = game => game.level.SetFileWithFilepath("level/a"),
        Missing = game => game.level.SetFileWithFilepath("level/b"), NoBytes = game =>
            game.level.file_type = rna.tessarunvald.level.SystemParameter.FileTypes.Binary;

    public static TheoryData<string, Action<GameplayParameter>, byte[]?> Sources => new()
    {
        { "bytes that are there", Given, [7] },
        { "a path", Path, [1, 2] },
        { "nothing", Nothing, [0] },
        { "a path without a file", Missing, null },
        { "bytes that aren't there", NoBytes, null },
    };

    [Theory]
    [MemberData(nameof(Sources))]
    public void The_file_of_a_course_comes_from(string what, Action<GameplayParameter> set, byte[]? expected)
    {
        using var app = App.WithoutWindow(() =>
        {
            Assets.Add<Bytes>("level/a", () => new([1, 2]));
            Assets.Add<Bytes>("level/dummy", () => new([0]));
        });
        using var loading = Loading.Start();
        var game = Course.Game();
        set(game);
        var loader = new Loader();
        Assert.True(loader.Initialize(null, game, null, null, null));
        // Process and the app take turns, so that a load begun in one round can finish in a later
        // one.
        for (var i = 0; i < 5; i++)
        {
            loader.Process(0);
            app.Step();
        }
        Assert.Equal((what, expected != null), (what, loader.GetLevelBinary(out var binary)));
        Assert.Equal(expected, binary);
        loader.Terminate();
        // Once terminated, the loader must not hand out the old bytes.
        Assert.False(loader.GetLevelBinary(out binary) && binary != null);
    }
}
