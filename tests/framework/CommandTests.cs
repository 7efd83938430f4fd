using System.Runtime.CompilerServices;
using com.tessarunvald.command;
using com.tessarunvald.level;

namespace Zarvo.Tests.framework;

public class CommandTests
{
    [Fact]
    public void Every_number_has_one_command_and_every_command_its_own_number()
    {
        IDs[] without = [IDs.Unknown, IDs.ModeSelected, IDs.SelectedDialBallTransformer, IDs.LevelSystem, IDs.PlayAbility, IDs.Bound];
        var numbers = typeof(Command).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Command)) && !type.IsAbstract).Select(Number);

        Assert.Equal(Enum.GetValues<IDs>().Except(without).SkipLast(1), numbers.Order());
        Assert.Equal(334, (int)IDs.Max);
    }

    static IDs Number(Type type)
    {
        var constructor = type.GetConstructors().MinBy(c => c.GetParameters().Length)!;
        var nothing = constructor.GetParameters()
            .Select(p => p.ParameterType.IsValueType ? RuntimeHelpers.GetUninitializedObject(p.ParameterType) : null).ToArray();
        return ((Command)constructor.Invoke(nothing)).id;
    }

    [Fact]
    public void A_posted_part_of_the_level_has_arrays_of_its_own()
    {
        Land[] lands = [new() { height = 1 }, new() { height = 2 }];
        Bumper bumper = new() { use = true, id = 5, state = Chain.States.Update, point_count = 1, points = [new(1, 2, 3)], segments = [] };
        var posted = new PostedLevel(duplicate: true);

        Assert.True(posted.SetupLand(2, lands));
        Assert.True(posted.SetupBumper(1, [bumper]));
        Assert.False(posted.SetupTarget(0, []));
        lands[0].height = 9;
        bumper.points[0].x = 9;

        Assert.Equal((2, 1, 0, 0), (posted.land_count, posted.lands![0].height, posted.target_count, posted.way_count));
        Assert.Null(posted.ways);
        var copy = posted.bumpers![0];
        Assert.Equal((false, -1, Chain.States.Unknown, 1.0), (copy.use, copy.id, copy.state, copy.points![0].x));
    }

    [Fact]
    public void A_paid_continue_keeps_its_token_out_of_logs() =>
        Assert.DoesNotContain("secret", new GameContinueSuccessContinue(0, 3, "id", "secret").ToString());
}
