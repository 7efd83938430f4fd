/*
 * Pairs saved records with readable forms of another shape: each class hands BaseData two Convert
 * overloads, and the delegate type that a parameter expects decides which one it gets. One
 * overload turns the record into its nested form, the other builds a new record from the form.
 * Where ids are dictionary keys or list entries, TextIds.Write makes text of them and TextIds.Read
 * turns them back. A null record gives a null form; on the way back, a null from TextIds.Read or a
 * missing inner record gives null instead of an empty record.
 */
namespace rna.localdata;

// Developers keep readable copies, so the names in these forms stay as they are.

public sealed class TourEntries()
    : BaseData<dna.localdata.TourEntries, TourEntries.TourEntryForJson>("toenes", Convert, Convert)
{
    public class TourEntryForJson
    {
        public Dictionary<string, dna.localdata.TourEntry> entries = [];
    }

    /// <summary>
    /// Only the keys change their type here; the entries are handed over as the record's own type,
    /// so a new field in TourEntry needs no change in this class.
    /// </summary>
    public static TourEntryForJson? Convert(dna.localdata.TourEntries? data) =>
        data == null ? null : new() { entries = TextIds.Write(data.entries) };

    /// <summary>
    /// The form may be null, in which case Read receives null. The pattern lets a record come into
    /// being only when Read returns a dictionary.
    /// </summary>
    public static dna.localdata.TourEntries? Convert(TourEntryForJson? form) =>
        TextIds.Read(form?.entries) is { } entries ? new() { entries = entries } : null;
}

/// <summary>
/// Form and record share one type here, so the conversion is a field-by-field copy in both
/// directions. A field that is added to the record reaches the readable copy, and comes back from
/// it, only when CopyPlay lists it too.
/// </summary>
public sealed class TourResult()
    : BaseData<dna.localdata.TourResult, TourResult.TourResultForJson>("torelt", Convert, Convert)
{
    public class TourResultForJson
    {
        public dna.localdata.TourResult? tourResult;
    }

    public static TourResultForJson? Convert(dna.localdata.TourResult? data) => data == null ? null : new() { tourResult = CopyPlay(data) };
    /// <summary>
    /// A form without an inner play counts as no data and gives null.
    /// </summary>
    public static dna.localdata.TourResult? Convert(TourResultForJson? form) => form?.tourResult is { } play ? CopyPlay(play) : null;

    /// <summary>Copies a play without its verdict and its details.</summary>
    static dna.localdata.TourResult CopyPlay(dna.localdata.TourResult play) => new()
    {
        tourId = play.tourId, tourStageId = play.tourStageId, tourDates = play.tourDates, charaId = play.charaId,
        shotCount = play.shotCount, technicalPoint = play.technicalPoint, playResultType = play.playResultType,
        replayData = play.replayData, gameVersion = play.gameVersion,
    };
}

public sealed class SingleAreaStatus()
    : BaseData<dna.localdata.SingleAreaStatus, SingleAreaStatus.SingleAreaStatusForJson>("siarsts", Convert, Convert)
{
    public class SingleAreaStatusForJson
    {
        public Dictionary<string, long> dict = [];
    }

    /// <summary>The form does not have the area selected last.</summary>
    public static SingleAreaStatusForJson? Convert(dna.localdata.SingleAreaStatus? data) =>
        data == null ? null : new() { dict = TextIds.Write(data.dict) };

    /// <summary>
    /// Builds a fresh record from the times alone, so whatever else the record holds starts with
    /// its default after reading a form.
    /// </summary>
    public static dna.localdata.SingleAreaStatus? Convert(SingleAreaStatusForJson? form) =>
        TextIds.Read(form?.dict) is { } times ? new() { dict = times } : null;
}

public sealed class SingleCourseStatus()
    : BaseData<dna.localdata.SingleCourseStatus, SingleCourseStatus.SingleCourseStatusForJson>("sicostus", Convert, Convert)
{
    public class SingleCourseStatusForJson
    {
        public Dictionary<string, long> dict = [];
    }

    public static SingleCourseStatusForJson? Convert(dna.localdata.SingleCourseStatus? data) =>
        data == null ? null : new() { dict = TextIds.Write(data.dict) };

    public static dna.localdata.SingleCourseStatus? Convert(SingleCourseStatusForJson? form) =>
        TextIds.Read(form?.dict) is { } times ? new() { dict = times } : null;
}

public sealed class SingleSuperPlay()
    : BaseData<dna.localdata.SingleSuperPlay, SingleSuperPlay.SingleSuperPlayForJson>("sisupay", Convert, Convert)
{
    /// <summary>
    /// The field is called LatestSuperPlayDateTime here but lastDisplayDateTimeTable in the record;
    /// the two Convert methods are the only link between the names.
    /// </summary>
    public class SingleSuperPlayForJson
    {
        public Dictionary<string, long> LatestSuperPlayDateTime = [];
    }

    public static SingleSuperPlayForJson? Convert(dna.localdata.SingleSuperPlay? data) =>
        data == null ? null : new() { LatestSuperPlayDateTime = TextIds.Write(data.lastDisplayDateTimeTable) };

    public static dna.localdata.SingleSuperPlay? Convert(SingleSuperPlayForJson? form) =>
        TextIds.Read(form?.LatestSuperPlayDateTime) is { } times ? new() { lastDisplayDateTimeTable = times } : null;
}

public sealed class CharaSelectSkinStatus()
    : BaseData<dna.localdata.CharaSelectSkinStatus, CharaSelectSkinStatus.CharaSelectSkinStatusForJson>("cssss", Convert, Convert)
{
    /// <summary>
    /// Holds the record's invisibleNewBadgeCharaIds under another name, as a list of text ids in
    /// the same order.
    /// </summary>
    public class CharaSelectSkinStatusForJson
    {
        public List<string> invisibleGetBadgeCharaIds = [];
    }

    /// <summary>
    /// A null record is handled, but the list inside it has to exist because ConvertAll is called
    /// on it directly.
    /// </summary>
    public static CharaSelectSkinStatusForJson? Convert(dna.localdata.CharaSelectSkinStatus? data) =>
        data == null ? null : new() { invisibleGetBadgeCharaIds = data.invisibleNewBadgeCharaIds.ConvertAll(TextIds.Write) };

    public static dna.localdata.CharaSelectSkinStatus? Convert(CharaSelectSkinStatusForJson? form) =>
        TextIds.Read(form?.invisibleGetBadgeCharaIds) is { } ids ? new() { invisibleNewBadgeCharaIds = ids } : null;
}

/// <summary>
/// Only hasReviewed crosses between record and form; each direction makes a new object, so other
/// fields would fall back to their defaults.
/// </summary>
public sealed class ReviewPromote()
    : BaseData<dna.localdata.ReviewPromote, ReviewPromote.ReviewPromoteForJson>("reprte", Convert, Convert)
{
    public class ReviewPromoteForJson
    {
        public dna.localdata.ReviewPromote? reviewPromote;
    }

    public static ReviewPromoteForJson? Convert(dna.localdata.ReviewPromote? data) =>
        data == null ? null : new() { reviewPromote = new() { hasReviewed = data.hasReviewed } };

    public static dna.localdata.ReviewPromote? Convert(ReviewPromoteForJson? form) =>
        form?.reviewPromote is { } answer ? new() { hasReviewed = answer.hasReviewed } : null;
}
