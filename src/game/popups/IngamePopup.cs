namespace com.ingame.hud.popup;

/// <summary>The base of a canvas popup of the game that has no widgets to set up.</summary>
public abstract class Popup : gui.PopupBase
{
    protected override bool InitializeUI() => true;
}
