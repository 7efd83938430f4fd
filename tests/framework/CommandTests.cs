/*
 * Compares the numbers in IDs with the ids that the command classes report, and checks that a
 * secret token stays out of a command's text.
 */
using System.Runtime.CompilerServices;
using com.tessarunvald.command;

namespace Zarvo.Tests.framework;

public class CommandTests
{
    [Fact]
    public void Every_number_has_one_command_and_every_command_its_own_number()
    {
        // These numbers have no command class of their own.
        IDs[] without = [IDs.Unknown, IDs.ModeSelected, IDs.SelectedDialBallTransformer, IDs.LevelSystem, IDs.PlayAbility, IDs.Bound];
        var numbers = typeof(Command).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Command)) && !type.IsAbstract).Select(Number);

        // SkipLast drops Max, the highest value. As both sides are sorted, a missing id or one
        // used twice breaks the match.
        Assert.Equal(Enum.GetValues<IDs>().Except(without).SkipLast(1), numbers.Order());
        Assert.Equal(334, (int)IDs.Max);
    }

    static IDs Number(Type type)
    {
        var constructor = type.GetConstructors().MinBy(c => c.GetParameters().Length)!;
        // Passes zeroed structs and nulls, so a constructor has to set its id without using its
        // arguments.
        var nothing = constructor.GetParameters()
            .Select(p => p.ParameterType.IsValueType ? RuntimeHelpers.GetUninitializedObject(p.ParameterType) : null).ToArray();
        return ((Command)constructor.Invoke(nothing)).id;
    }

    [Fact]
    public void A_paid_continue_keeps_its_token_out_of_logs() =>
        Assert.DoesNotContain("secret", new GameContinueSuccessContinue(0, 3, "id", "secret").ToString());
}
