using com.gui;
using static kx.gameplay.language.MessageDefine;

namespace com.outgame.tour.common;

/// <summary>Texts and messages that the tour screens share.</summary>
static class TourTexts
{
    /// <summary>False also for a tour that is not known.</summary>
    public static bool IsOver(apinetwork.TourInfo? tour) => tour != null && !data.tour.Entry.IsNowBeingHeld(tour);

    public static void Tell(TypeTour title, TypeTour text, Action? onClosed = null) => PopupMessage.Open(title, text, onClosed);
}
