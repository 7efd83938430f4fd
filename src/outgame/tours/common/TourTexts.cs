using com.gui;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;

namespace com.outgame.tour.common;

/// <summary>Texts and messages that the tour screens share.</summary>
static class TourTexts
{
    public static TextMessage Of(TypeTour id) => new(TypeDefine.e_Tour, (int)id);

    public static void Tell(TypeTour title, TypeTour text, Action? onClosed = null) => PopupMessage.Open(Of(title), Of(text), onClosed);
}
