/*
 * Turns requests of the free play, and the end of an aid for aiming, into commands. The sealed
 * helper streams add only a component key; they share the one Subscribe of their abstract base.
 */
using com.tessarunvald.command.game.tutorial.aiminghelper;
using com.tessarunvald.command.game.tutorial.freeplay;

namespace com.tessarunvald.command.stream.game.tutorial;

/// <summary>Reports which caption or aid the free play asks for.</summary>
public sealed class FreePlay() : TableStream<tessarunvald.game.tutorial.FreePlay>(COMs.GameTutorialFreePlay)
{
    protected override void Subscribe(tessarunvald.game.tutorial.FreePlay play)
    {
        // These four commands carry no values, so their type alone tells which request was made.
        // Plain assignment leaves one handler on each callback.
        play.RequestStartAimingForTargetIsZeroEvent = Push<RequestStartAimingForTargetIsZero>;
        play.RequestStartAimingForHaveTargetsEvent = Push<RequestStartAimingForHaveTargets>;
        play.RequestStartAimingForAppearedCupEvent = Push<RequestStartAimingForAppearedCup>;
        play.RequestInTelopEvent = Push<RequestInTelop>;
    }
}

/// <summary>Reports that an aid for aiming has ended.</summary>
public abstract class AimingHelper(COMs helper_key) : TableStream<tessarunvald.game.tutorial.AimingHelper>(helper_key)
{
    /// <summary>
    /// The three aids push the same Completed without an argument, so the command itself does not
    /// tell which aid has ended.
    /// </summary>
    protected override void Subscribe(tessarunvald.game.tutorial.AimingHelper helper) => helper.CompletedHelperEvent += Push<Completed>;
}

public sealed class AimingHelperAppearedCup() : AimingHelper(COMs.GameTutorialAimingHelperAppearedCup);
public sealed class AimingHelperHaveTargets() : AimingHelper(COMs.GameTutorialAimingHelperHaveTargets);
public sealed class AimingHelperTargetIsZero() : AimingHelper(COMs.GameTutorialAimingHelperTargetIsZero);
