/*
 * Swaps one set of pieces in the course for another: executing hands both sets to the course's
 * Replace and keeps what it reports, from which the reversing message is built.
 */
using com.tessarunvald.level;

namespace com.tessarunvald.message;

/// <summary>The edit that takes pieces out of the course and puts others in.</summary>
public sealed class EditLevel : Message
{
    readonly PieceSet remove_, add_;
    PieceSet removed_ = PieceSet.kEmpty, added_ = PieceSet.kEmpty;
    bool is_reverse_;

    public EditLevel(PieceSet remove, PieceSet add)
    {
        SetID(IDs.EditLevel);
        remove_ = remove;
        add_ = add;
    }

    protected override bool DoExecute()
    {
        if (coms != null && coms.TryGet<level.System>(COMs.Level, out var course))
            return course.Replace(remove_, add_, is_reverse_, out removed_, out added_);
        kx.Log.Fatal(dna.LogChannel.kCOM, "failed to get level system");
        return false;
    }

    /// <summary>
    /// The half mark is copied, so undo and redo pair the same two edits.
    /// </summary>
    protected override Message CreateUndoMessage() => new EditLevel(added_, removed_) { is_reverse_ = true, is_second_half = is_second_half };
}
