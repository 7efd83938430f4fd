using apinetwork;
using com.data;
using dna.ingame;

namespace state;

public partial class Config
{
    // The program can be killed between any two files. They reach the disk in the order in which they are saved, so each one must be saved after
    // those that it relies on: the saved game, then that it can be resumed; the result, then that the play is over.

    /// <summary>
    /// Notes how far a play has come, so that the program can go on with it when it is started again. A play passes through
    /// <see cref="Prepare(int, int[])"/>, <see cref="Begin"/>, <see cref="End"/> and HandOn, in this order; one with a lesson is not saved, and
    /// skips Begin. Nobody else writes its record.
    /// </summary>
    public static class RunningPlay
    {
        /// <summary>A stage is about to start. After an interruption the player may begin it anew.</summary>
        public static bool Prepare(int soloStageId, int[]? items) => SetUserPlayStateAsPrePlayingForSingle(soloStageId, items);

        /// <summary>The next stage of a tour is about to start.</summary>
        public static bool Prepare(APITourStageDetailGetResponse? tour) => SetUserPlayStateAsPrePlayingForTour(tour);

        /// <summary>The first turn has come, and the game is saved. After an interruption the player may resume it.</summary>
        public static bool Begin() => SetUserPlayStateAsReallyPlaying();

        /// <summary>The play is won, lost or given up. After an interruption its result is sent without a question.</summary>
        public static bool End(Result? result) => SetUserStateAsCompleted(result);

        /// <summary>Stores the result with those that wait to be sent, and forgets the play.</summary>
        /// <param name="replaces">Whether it replaces a copy of itself that waits already.</param>
        public static void HandOn(SoloResultStore.PlayInfo result, bool replaces)
        {
            SoloOutbox.Add(result, replaces);
            Forget();
        }

        /// <summary>Stores the result of a tour's stage until it is sent, and forgets the play.</summary>
        public static void HandOn(dna.localdata.TourResult result)
        {
            new rna.localdata.TourResult().SaveData(result);
            Forget();
        }

        /// <summary>No play is left to go on with.</summary>
        public static void Forget()
        {
            var hadPlay = GetUserPlay().State != UserPlayState.Unknown;
            SetUserStateAsNoPlaying();
            // The saved game goes last: as long as the record calls for it, it must be there.
            if (hadPlay) new com.tessarunvald.game.RejoinFile().DeleteCache();
        }

        /// <summary>
        /// Forgets the play and all results that wait to be sent. Called before the login of another player is saved, for whom they must not count.
        /// </summary>
        public static void ForgetPlayer()
        {
            ActiveSession.SoloPlayData.ResetData();
            new com.data.tour.Result().ResetLocalData();
            Forget();
        }
    }
}
