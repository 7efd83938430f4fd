using com.tessarunvald.command;
using kx.core.math;
using Zarvo.Tests.journeys;

namespace Zarvo.Tests.game;

/// <summary>Each character's own ability, used with its button in the real game.</summary>
public class FriendAbilityTests
{
    const uint Flutter = 13, Hammer = 7;

    /// <summary>Shoots at a speed of about 12.5, and uses the ability. The expected speeds are those three steps after that.</summary>
    [Theory]
    [InlineData(1001, 11, 6, 11)]
    [InlineData(1102, 12, 0, 12)]
    [InlineData(1003, Flutter, 0, 7)]
    [InlineData(1204, 14, 0, 0)]
    [InlineData(1005, 15, 0, 13.5)]
    [InlineData(1106, Hammer, 0, 9)]
    public void An_ability_changes_the_speed_of_the_ball(int friend, uint ability, double upwards, double forwards)
    {
        using var player = Journey.Start(() =>
        {
            Golfer.Session.user.SavePlayCharacterId(friend);
            Golfer.Open([]);
        }, $"ability {ability}");
        var golfer = new Golfer(player);
        golfer.Aims();
        if (ability == Flutter) player.Tap("Roll");
        // Zipper repeats the ability of the last ring, so it needs one.
        if (ability == Hammer) golfer.Ball.AddAbility(0, ID.ScrambleID(Hammer), out _, out _);
        golfer.Shoot(Vector3.front, 0.6);
        // As the other ball of a battle, which lies still and cannot use the same ability.
        golfer.Ball.GetCharacterAbilityId(0, out var own);
        player.AfterStep = () => golfer.Do(new SimulationBallUpdateActiveAbility(1, own, 0, false));
        player.Tap("abilitylist_chara_root/button");
        player.Until(() => golfer.Ball.GetBallCurrentAbilityId(0, out var id) && id == ID.ScrambleID(ability));
        player.Step(3);
        golfer.Ball.GetNowVelocity(0, out var velocity);
        player.Step(4);
        player.Photograph("ability");
        Assert.True(Math.Abs(velocity.y - upwards) < 1 && Math.Abs(velocity.z - forwards) < 1, $"{velocity.y:F1} up, {velocity.z:F1} forwards");
    }

    /// <summary>The ball has two hammers. The second one is used, or Zipper's own ability, which repeats the hammer.</summary>
    [Theory]
    [InlineData(1001, "abilitylist_02_root/button")]
    [InlineData(1106, "abilitylist_chara_root/button")]
    public void Every_ability_that_the_ball_still_has_keeps_its_button(int friend, string used)
    {
        using var player = Journey.Start(() =>
        {
            Golfer.Session.user.SavePlayCharacterId(friend);
            Golfer.Open([]);
        }, $"buttons of {friend}");
        var golfer = new Golfer(player);
        golfer.Aims();
        golfer.Ball.AddAbility(0, ID.ScrambleID(Hammer), out _, out _);
        golfer.Ball.AddAbility(0, ID.ScrambleID(Hammer), out _, out _);
        golfer.Shoot(Vector3.front, 0.3);
        player.Tap(used);
        player.Until(() => golfer.Ball.GetBallCurrentAbilityId(0, out var id) && id == ID.ScrambleID(Hammer));
        SeesAllButtons();
        golfer.Aims();
        golfer.Shoot(Vector3.front, 0.3);
        SeesAllButtons();

        void SeesAllButtons()
        {
            golfer.Ball.GetAbilities(0, out var ids, out _);
            golfer.Ball.HasCharacterAbility(0, out var hasOwn);
            bool[] held = [.. ids!.Select(id => id != rna.UniqueObject.kInvalidID), hasOwn];
            string[] slots = ["01", "02", "03", "chara"];
            player.Until(() => slots.Select(slot => player.CanPress($"abilitylist_{slot}_root/button")).SequenceEqual(held), string.Join(", ", held));
            Assert.Equal(com.tessarunvald.game.FSM.States.Simulate, golfer.State);
            player.Photograph("buttons");
        }
    }
}
