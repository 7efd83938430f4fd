/*
 * Brings in the level bytes during initialization, either directly from the gameplay parameter or
 * through an asset request that a second phase polls until it is done. GetLevelBinary hands out
 * the stored array itself, not a copy, so callers share it with the loader until Shutdown drops
 * the reference.
 */
using rna.tessarunvald.level;
using Zarvo.Engine;

namespace com.tessarunvald.level;

/// <summary>Fetches the level file of the course that a game is played on. It doesn't look into it.</summary>
public sealed class Loader : COM
{
    const string kDummyLevel = "level/dummy";

    AssetRequest<Bytes>? request_;
    byte[]? level_binary_;

    /// <summary>False until the file is there.</summary>
    public bool GetLevelBinary(out byte[]? level_binary)
    {
        level_binary = level_binary_;
        return IsInitialized();
    }

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, RequestLoadGameplayParameterLevelPhase) && AddPhase(PhaseCategories.Initialize, CreateLevelBinaryPhase);

    protected override void Shutdown()
    {
        request_ = null;
        level_binary_ = null;
    }

    bool RequestLoadGameplayParameterLevelPhase(double time_step, out bool completed)
    {
        completed = true;
        var level = gameplay_parameter.level;
        if (level.file_type == SystemParameter.FileTypes.Binary)
        {
            // No request is made on this path, so request_ stays null and the next phase finishes
            // at once without touching these bytes.
            level_binary_ = level.file_binary;
            if (level_binary_ == null)
                kx.Log.Error(dna.LogChannel.kCOM, "not level binary");
            return level_binary_ != null;
        }
        request_ = Assets.Load<Bytes>(level.file_type == SystemParameter.FileTypes.Filepath ? level.file_path! : kDummyLevel);
        // Only says that the request was started; whether the load worked shows in the next phase.
        return true;
    }

    bool CreateLevelBinaryPhase(double time_step, out bool completed)
    {
        completed = request_?.Done ?? true;
        if (!completed || request_ == null)
            return true;
        // A finished request without a value and a value without data both give null, which is
        // reported as a failed load.
        level_binary_ = request_.Value?.Data;
        if (level_binary_ == null)
            kx.Log.Error(dna.LogChannel.kCOM, $"failed to get text asset \"{request_.Path}\"");
        return level_binary_ != null;
    }
}
