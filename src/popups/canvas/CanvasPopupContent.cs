namespace com.popup;

/// <summary>What a canvas popup (<see cref="Base"/>) shows.</summary>
public class ContentBase : gui.ContentBase
{
    /// <summary>Whether its tree lies in a popup.</summary>
    public bool add_popup { get; set; }

    public bool IsValid() => instance != null && condition == Conditions.Process;
}
