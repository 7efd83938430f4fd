using com.gui;
using com.popup;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;

namespace com.outgame.tour.common;

/// <summary>Texts and messages that the tour screens share.</summary>
static class TourTexts
{
    public static TextMessage Of(TypeTour id) => new(TypeDefine.e_Tour, (int)id);

    /// <summary>A total or a rank; a dash while there is none.</summary>
    public static string Figure(int value) => value >= 1 ? $"{value}" : $"{PopupOpener.Common(TypeCommon.e_Common_Not_Yet_Play_Hyphen)}";

    public static void Tell(TypeTour title, TypeTour text, Action? onClosed = null) => PopupMessage.Open(Of(title), Of(text), onClosed);
}
