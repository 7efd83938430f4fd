using Zarvo.Engine;

/// <summary>Sets the trigger "PointerUp" of a button's animator when the finger lifts.</summary>
public class ButtonPointerUpTrigger : Behaviour, IPointerUp
{
    public const string PointerUpTriggerName = "PointerUp";

    public void OnPointerUp(PointerEvent e)
    {
        if (Get<Button>().Interactable) Get<Animator>().Trigger(PointerUpTriggerName);
    }
}
