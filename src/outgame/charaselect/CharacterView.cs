using Zarvo.Engine;

namespace view.outgame.charaselect;

/// <summary>One slot of the carousel. The time of its animator's state "ui_position" is its place on the path, with the middle at 0.5.</summary>
public sealed class CharacterView : Behaviour
{
    public static readonly int ScrollAnimationTriggerHash = Animator.Hash("ui_position");

    public Node TransformModelContainer { get; set; } = null!;
    /// <summary>Null for a slot that stays where it is.</summary>
    public Animator? AnimatorScroll { get; set; }

    public void SetPosition(float normalizedTime)
    {
        AnimatorScroll?.Speed = 0;
        AnimatorScroll?.Play(ScrollAnimationTriggerHash, 0, normalizedTime);
    }
}
