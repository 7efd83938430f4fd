using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>The colours of the game. Content and scenes derive their own colours from these.</summary>
public static class Palette
{
    public static readonly Colour
        Ink = "#22304A", Panel = "#FFFFFF", Edge = "#DCE6F2", Muted = "#7B8AA3",
        Go = "#2FC58B", Stop = "#FF5E5B", Attention = "#FFC233",
        Heart = "#FF5A7F", Coin = "#FFB52E", Gem = "#8F6BFF",
        SkyTop = "#8FD8FF", SkyLow = "#F0FBFF", Sea = "#1690CF", Shallows = "#3CC3EA", Foam = "#F4FDFF",
        Turf = "#72C94E", TurfStripe = "#63BA42", Slope = "#8ED65C", Sand = "#F2D8A0",
        WallLip = "#FFF6E3", WallBand = "#F3D9A8", WallShade = "#D9A866", WallFoot = "#9A6A3C";
}
