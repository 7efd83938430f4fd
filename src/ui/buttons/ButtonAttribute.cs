/*
 * Finds the control on its node when enabled, drops it when disabled, and on a click picks the
 * sound from Role. It only makes the sound; the button's action runs elsewhere.
 */
using com.gui;
using Zarvo.Engine;

namespace com.hud;

/// <summary>Plays the sound that goes with a button's role when the button is clicked.</summary>
public class ButtonAttribute : Behaviour, IPointerClick
{
    public enum Attribute { Normal, Positive, Negative, Cancel, Play, PlayTessarunvald, AchievedMission, Buy, Paging }

    Control? _button;

    /// <summary>
    /// Normal is the zero value, so a role that was not set plays the focus sound.
    /// </summary>
    public Attribute Role { get; set; }

    public void OnPointerClick(PointerEvent e)
    {
        // This also covers a null control, which is the case while disabled or when the lookup
        // failed.
        if (_button is not { Interactable: true }) return;
        switch (Role)
        {
            case Attribute.Normal: kernel.Sound.NotifyFocus(); break;
            case Attribute.Positive: kernel.Sound.NotifyProceed(); break;
            case Attribute.Negative: kernel.Sound.NotifyRetire(); break;
            case Attribute.Cancel: kernel.Sound.NotifyCancel(); break;
            case Attribute.Play: kernel.Sound.NotifyPlay(); break;
            case Attribute.PlayTessarunvald: kernel.Sound.NotifyPlayTessarunvald(); break;
            case Attribute.AchievedMission: kernel.Sound.NotifyAchievedMission(); break;
            case Attribute.Paging: kernel.Sound.NotifyPaging(); break;
        }
    }

    protected override void OnEnabled()
    {
        if (!TryGet(out _button)) UiLog.Error("Button component not found");
    }

    protected override void OnDisabled() => _button = null;
}
