using com.tessarunvald.level;

namespace com.tessarunvald.message.factory;

/// <summary>Builds and pushes the edits of the three moments at which the course changes: lifting, removing and committing.</summary>
public sealed class Level : COM
{
    Buffer? message_buffer_;
    level.System? level_, workspace_level_;

    /// <summary>Lifts a selection out of the course, unless it is duplicated.</summary>
    public bool NotifyPostedLevelForWorkspaceLevel(bool duplicate, PieceSet pieces) =>
        IsInitialized() && pieces.count > 0 && (duplicate || message_buffer_!.PushMessage(new EditLevel(pieces, PieceSet.kEmpty)));

    public bool NotifyRemoveSelectedLevel(PieceSet pieces) =>
        NotifyPostedLevelForWorkspaceLevel(duplicate: false, pieces) && workspace_level_!.RemoveAll();

    /// <summary>Moves the workspace's pieces into the course, over what stands in their places. False when they do not fit.</summary>
    /// <param name="was_lifted">Whether they were lifted out of the course before.</param>
    public bool NotifyCompletedLevelTransformed(bool was_lifted)
    {
        if (!IsInitialized()) return false;
        var pieces = workspace_level_!.GetPieces();
        return message_buffer_!.PushMessage(new EditLevel(level_!.GetWearsPieces(pieces), pieces) { is_second_half = was_lifted })
            && workspace_level_.RemoveAll();
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, GettingCOMPhase);

    protected override void Shutdown()
    {
        message_buffer_ = null;
        level_ = null;
        workspace_level_ = null;
    }

    bool GettingCOMPhase(double time_step, out bool completed)
    {
        completed = coms.TryGet(COMs.MessageBuffer, out message_buffer_) && coms.TryGet(COMs.Level, out level_)
            && coms.TryGet(COMs.WorkspaceForLevel, out workspace_level_);
        return true;
    }
}
