/*
 * Plays one whole battle between two rivals, with every choice taken from the seed, and compares
 * what both sides report. The pair is shared by the cases of this class, so each case prepares it,
 * gives it all characters and ranks both sides before it orders them to play. One "lost" has to
 * meet one "told"; without a "lost", both reports must be equal.
 */
using Xunit.Abstractions;
using Zarvo.Tests.battle;
using Zarvo.Tests.server;

namespace Zarvo.Tests.trials;

/// <summary>Whole battles with random characters, shots and abilities, on all courses of the battles.</summary>
public sealed class RandomBattleTests(RivalPair rivals, ITestOutputHelper output) : IClassFixture<RivalPair>
{
    static readonly string[] courses = ["back_door", "tug_of_war", "carousel", "ice_bowl"];

    public static TheoryData<int> Seeds => Soak.Seeds(slice: 4, atLength: 1000);

    [Theory]
    [MemberData(nameof(Seeds))]
    public void Both_games_agree_in_every_turn(int seed)
    {
        Random random = new(seed);
        // Seeds 0 to 3 take the four courses in order, and seed 4 begins again with the first.
        var course = courses[seed % courses.Length];
        int[] friends = [Pick(), Pick()];
        output.WriteLine($"{course}, {friends[0]} against {friends[1]}");
        rivals.Prepare();
        rivals.GiveAllCharacters();
        rivals.Order($"rank {friends[0]}", $"rank {friends[1]}");
        var ends = rivals.Order($"play {course} random {random.Next()}", $"play {course} random {random.Next()}");
        output.WriteLine(string.Join(", ", ends));
        // Who has no heart left has lost.
        if (ends.Contains("lost")) Assert.Equal(["lost", "told"], ends.Order());
        else Assert.Equal(ends[0], ends[1]);

        int Pick() => random.OneOf([.. TestServer.Book.Characters]).charaId;
    }
}
