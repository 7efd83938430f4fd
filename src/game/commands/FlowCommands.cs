/*
 * Marks the stages of one game: mode choice, start, turns, aiming, simulation, score and the end
 * by completion, game over or retirement. Most records are bare signals, and two instances of the
 * same bare record are equal by value, so equality can't tell two pushes apart.
 */
using com.tessarunvald.game;
using rna.tessarunvald;

namespace com.tessarunvald.command;

// The course of one game, from its start over turns and shots to the result.

public record CompletedFirstAppearCharacter() : Command(IDs.CompletedFirstAppearCharacter);
/// <summary>
/// Has the same payload as ModeSelection, so a handler has to go by type or id to tell a failure
/// from a choice.
/// </summary>
public record FailureModeSelection(GameplayParameter.Modes mode) : Command(IDs.FailureModeSelection);
public record ModeSelection(GameplayParameter.Modes mode) : Command(IDs.ModeSelection);
public record RequestAdvanceGameStep(int step_count) : Command(IDs.RequestAdvanceGameStep);
public record CompletedGame() : Command(IDs.CompletedGame);
public record CompletedGameCompleted() : Command(IDs.CompletedGameCompleted);
public record CompletedGameOver() : Command(IDs.CompletedGameOver);
public record CompletedGameStart() : Command(IDs.CompletedGameStart);
public record CompletedOB() : Command(IDs.CompletedOB);
public record GameChangedPlayRate(double play_rate) : Command(IDs.GameChangedPlayRate);
public record GameCompletedSimulate() : Command(IDs.GameCompletedSimulate);
public record GamePlayGameOver() : Command(IDs.GamePlayGameOver);
public record GamePlayOB() : Command(IDs.GamePlayOB);
public record GamePlayRetire() : Command(IDs.GamePlayRetire);
public record GameReallyStart() : Command(IDs.GameReallyStart);
public record GameRejoinStartAiming() : Command(IDs.GameRejoinStartAiming);
public record GameRequestPlayCupin() : Command(IDs.GameRequestPlayCupin);
public record GameRequestSaveGame(bool success) : Command(IDs.GameRequestSaveGame);
/// <summary>
/// GameStartATurn carries the same user, so a handler can answer this request by passing the value
/// on unchanged.
/// </summary>
public record GameRequestStartATurn(Turnbase.StartATurnUser user) : Command(IDs.GameRequestStartATurn);
public record GameRetire() : Command(IDs.GameRetire);
public record GameStart() : Command(IDs.GameStart);
public record GameStartAiming() : Command(IDs.GameStartAiming);
public record GameStartATurn(Turnbase.StartATurnUser user) : Command(IDs.GameStartATurn);
public record GameStartSimulate() : Command(IDs.GameStartSimulate);
/// <summary>
/// Three int values in a row: user_index says whose score it is, user_score and add_score are
/// separate numbers. Named arguments guard against a swap.
/// </summary>
public record GameUpdateScore(int user_index, int user_score, int add_score) : Command(IDs.GameUpdateScore);
