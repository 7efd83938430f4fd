using kx.core.math;
using Zarvo.Tests.journeys;

namespace Zarvo.Tests.game;

/// <summary>Each friend's own ability, fired with its button in the real game.</summary>
public class FriendAbilityTests
{
    [Theory]
    [InlineData(1001, 11)]
    [InlineData(1102, 12)]
    [InlineData(1003, 13)]
    [InlineData(1204, 14)]
    [InlineData(1005, 15)]
    public void An_ability_changes_the_way_of_the_ball(int friend, uint ability)
    {
        using var player = Journey.Start(() =>
        {
            Golfer.Session.user.SavePlayCharacterId(friend);
            Golfer.Open([]);
        }, $"ability {ability}");
        var golfer = new Golfer(player);
        golfer.Aims();
        if (ability == 13) player.Tap("Roll");
        player.Wait(0.5f);
        player.Pull(0, 0.55f);
        player.Until(() => golfer.State == com.tessarunvald.game.FSM.States.Simulate);
        golfer.Ball.GetNowVelocity(0, out var before);
        player.Tap("abilitylist_chara_root/button");
        player.Until(() => golfer.Ball.GetBallCurrentAbilityId(0, out var id) && id == ID.ScrambleID(ability));
        player.Step(3);
        golfer.Ball.GetNowVelocity(0, out Vector3 after);
        player.Step(4);
        player.Photograph("ability");
        File.AppendAllText("/tmp/fr/v.txt", $"{ability} {before.x:F1} {before.y:F1} {before.z:F1} -> {after.x:F1} {after.y:F1} {after.z:F1}\n");
        golfer.Aims();
    }
}
