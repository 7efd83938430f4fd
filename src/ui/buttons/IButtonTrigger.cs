namespace com.hud;

public delegate void ButtonClickEventHandler(IButtonTrigger button);

/// <summary>A button as the <see cref="ButtonManager"/> sees it.</summary>
public interface IButtonTrigger
{
    /// <summary>Reports a tap; the manager decides whether its action runs.</summary>
    event ButtonClickEventHandler? ButtonClickEvent;

    /// <summary>Its key in the manager, or <see cref="ButtonManager.kNoneId"/>.</summary>
    int Id { get; set; }
    /// <summary>Whether it was enabled before the last <see cref="SetEnabled"/>.</summary>
    bool PreviousEnabled { get; set; }
    /// <summary>Set by the manager at registration; before that every operation is false.</summary>
    bool IsInitialized { get; set; }
    /// <summary>Whether the current lock has disabled it.</summary>
    bool Controlling { get; set; }

    bool IsEnabled(out bool enabled);
    bool SetEnabled(bool enabled);
    bool InvokeClickEvent();
}
