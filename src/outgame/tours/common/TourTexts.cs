using com.gui;
using static kx.gameplay.language.MessageDefine;

namespace com.outgame.tour.common;

/// <summary>Texts and messages that the tour screens share.</summary>
static class TourTexts
{
    public static void Tell(TypeTour title, TypeTour text, Action? onClosed = null) => PopupMessage.Open(title, text, onClosed);
}
