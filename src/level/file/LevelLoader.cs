/*
 * Gets the level bytes in two initialization phases that hand over through the fields. The first
 * takes the bytes straight from the gameplay parameter or starts a resource request; the second
 * waits for that request and keeps its data. The second relies on the first having run, since it
 * takes a missing request to mean that nothing is left to wait for.
 */
using kx.resource;
using rna.tessarunvald.level;
using Zarvo.Engine;

namespace com.tessarunvald.level;

/// <summary>Fetches the level file of the course that a game is played on. It doesn't look into it.</summary>
public sealed class Loader : COM
{
    const string kDummyLevel = "level/dummy";

    Instance<Bytes>? resource_;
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
        Api.DisposeInstance(resource_);
        resource_ = null;
        level_binary_ = null;
    }

    bool RequestLoadGameplayParameterLevelPhase(double time_step, out bool completed)
    {
        completed = true;
        var level = gameplay_parameter.level;
        if (level.file_type == SystemParameter.FileTypes.Binary)
        {
            level_binary_ = level.file_binary;
            if (level_binary_ == null)
                kx.Log.Error(dna.LogChannel.kCOM, "not level binary");
            return level_binary_ != null;
        }
        // Each file type other than Binary and Filepath ends up with the dummy level.
        var path = level.file_type == SystemParameter.FileTypes.Filepath ? level.file_path! : kDummyLevel;
        resource_ = Api.LoadRequest<Bytes>(path, ResourceErrorAction.Title, null);
        return resource_ != null;
    }

    bool CreateLevelBinaryPhase(double time_step, out bool completed)
    {
        completed = resource_?.load_finish ?? true;
        // True with completed still false means the load goes on, not that it failed.
        if (!completed || resource_ == null)
            return true;
        var file = resource_.resource_object!;
        // An asset of another type gives null here, just like a missing one, and so fails the
        // phase.
        level_binary_ = (file.asset as Bytes)?.Data;
        if (level_binary_ == null)
            kx.Log.Error(dna.LogChannel.kCOM, $"failed to get text asset \"{file.filename}\"");
        return level_binary_ != null;
    }
}
