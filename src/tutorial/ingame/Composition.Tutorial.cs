/*
 * Ties values of COMs to component types in two tables, one for tutorials in general and one for
 * the free play.
 */
using static com.tessarunvald.COMs;

namespace com.tessarunvald;

// What a lesson adds to a play.
public static partial class Composition
{
    /// <summary>
    /// The id and the type in a row have to belong to the same component, since the row is what
    /// joins them.
    /// </summary>
    internal static readonly Row[] Tutorial =
    [
        new(UIGameHUD01SupportGadgetsFingerInduction, typeof(ui.game.hud01.SupportGadgetsFingerInduction)),
    ];

    /// <summary>
    /// The aiming helpers, FreePlay and Telop take two rows each, one for the component and one for
    /// the type of the same name under command.stream. A further helper built in the same way needs
    /// such a pair too.
    /// </summary>
    internal static readonly Row[] TutorialFreePlay =
    [
        new(GameTutorialAimingHelperAppearedCup, typeof(game.tutorial.AimingHelperAppearedCup)),
        new(GameTutorialAimingHelperHaveTargets, typeof(game.tutorial.AimingHelperHaveTargets)),
        new(GameTutorialAimingHelperTargetIsZero, typeof(game.tutorial.AimingHelperTargetIsZero)),
        new(GameTutorialFreePlay, typeof(game.tutorial.FreePlay)),
        new(CommandStreamGameTutorialAimingHelperAppearedCup, typeof(command.stream.game.tutorial.AimingHelperAppearedCup)),
        new(CommandStreamGameTutorialAimingHelperHaveTargets, typeof(command.stream.game.tutorial.AimingHelperHaveTargets)),
        new(CommandStreamGameTutorialAimingHelperTargetIsZero, typeof(command.stream.game.tutorial.AimingHelperTargetIsZero)),
        new(CommandStreamGameTutorialFreePlay, typeof(command.stream.game.tutorial.FreePlay)),
        new(ObserverTutorial, typeof(observer.Tutorial)),
        new(RendererGameSupportGadgetGimmickPoint, typeof(renderer.game.SupportGadgetGimmickPoint)),
        new(CommandStreamUIGameHUDTelop, typeof(command.stream.game.hud.Telop)),
        new(UIGameHUDTelop, typeof(ui.game.hud.Telop)),
    ];
}
