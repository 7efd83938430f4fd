/*
 * Leaves one number lit on a cut-in whose prefab has a number and a background for days 1 to 14.
 * SetDays stores the day, and CutInBaseAfterLoad reads it once the canvas is there.
 */
using com.outgame.result;
using Zarvo.Engine;

namespace com.outgame.tour.top.cutin;

/// <summary>Says which day of a tour the player has finished.</summary>
public class TourDayFinish() : SimpleCutIn(PrefabName, JingleName)
{
    public const string PrefabName = "ui/cutin/cutin_day_finish/cutin_day_finish", JingleName = "sound/jingle/jingle_cutin_tour_finish";
    public const string RectTransformRootDays = "outgame_cutin_DAYFINISH_Number_{0}";
    public const string RectTransformRootDaysBackground = "outgame_cutin_DAYFINISH_Number_bg_{0}";
    public const int MostDays = 14;

    int _days;

    /// <summary>Call it before the cut-in has loaded.</summary>
    public void SetDays(int days) => _days = days;

    protected override bool CutInBaseAfterLoad()
    {
        // For day 3 the third pair goes on and the others go off; a value outside 1 to 14 turns
        // off the pairs that are found. A pair with a missing node is skipped and keeps its prefab
        // state.
        for (var day = 1; day <= MostDays; day++)
            if (Find(RectTransformRootDays, day) is { } number && Find(RectTransformRootDaysBackground, day) is { } background)
                number.Active = background.Active = day == _days;
        return true;
    }

    Node? Find(string format, int day) => canvas_base_instance_!.TryFindAny<Node>(format.Replace("{0}", $"{day}"), out var node) ? node : null;
}
