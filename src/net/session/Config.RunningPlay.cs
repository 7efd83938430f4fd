using apinetwork;
using com.data;
using dna.ingame;

namespace state;

public partial class Config
{
    // The program may end after any file, and files reach the disk in the order in which they are saved. So a game is saved before it counts as
    // running, a result waits to be sent before its play is forgotten, and the plays of a player go before the login does.

    /// <summary>Notes what has happened to the play under way, for the next start. Nobody else can write its record.</summary>
    public static class RunningPlay
    {
        /// <summary>A stage is about to start. The next start begins it anew.</summary>
        public static bool Prepare(int soloStageId, int[]? items) => SetUserPlayStateAsPrePlayingForSingle(soloStageId, items);

        /// <summary>The next stage of a tour is about to start.</summary>
        public static bool Prepare(APITourStageDetailGetResponse? tour) => SetUserPlayStateAsPrePlayingForTour(tour);

        /// <summary>The first turn has come, and the game is saved. From now on the next start resumes it.</summary>
        public static bool Begin() => SetUserPlayStateAsReallyPlaying();

        /// <summary>The play is won, lost or given up. The next start sends its result.</summary>
        public static bool End(Result? result) => SetUserStateAsCompleted(result);

        /// <summary>The result of the play waits to be sent.</summary>
        /// <param name="replaces">Whether it replaces a copy of itself that waits already.</param>
        public static void HandOn(SoloResultStore.PlayInfo result, bool replaces)
        {
            SoloOutbox.Add(result, replaces);
            Forget();
        }

        /// <summary>The result of a tour's stage waits to be sent.</summary>
        public static void HandOn(dna.localdata.TourResult result)
        {
            new rna.localdata.TourResult().SaveData(result);
            Forget();
        }

        /// <summary>The next start finds no play.</summary>
        public static void Forget()
        {
            var hadPlay = GetUserPlay().State != UserPlayState.Unknown;
            SetUserStateAsNoPlaying();
            // Only then, because it waits for the disk.
            if (hadPlay) new com.tessarunvald.game.RejoinFile().DeleteCache();
        }

        /// <summary>Another player is about to log in. What this one has played must not count for them.</summary>
        public static void ForgetPlayer()
        {
            ActiveSession.SoloPlayData.ResetData();
            new com.data.tour.Result().ResetLocalData();
            Forget();
        }
    }
}
