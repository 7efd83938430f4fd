/*
 * Keeps the chosen kind of shot, shows it through an animator trigger and tells listeners about
 * changes. A tap and a hint both go through ReplaceSelectAbility, which shows the choice and then
 * raises the event. Coming in only shows Ability1, without an event.
 */
using Zarvo.Engine;
using BaseAbility = rna.tessarunvald.simulation.Ball.BaseAbility;
using Triggers = com.tessarunvald.ui.game.hud00.AnimatorController.Triggers;

namespace com.tessarunvald.ui.game.hud01;

/// <summary>The button that switches between a rolling and a flying shot. Each time it comes in it shows the rolling one.</summary>
public sealed class SelectAbilities : hud00.Component
{
    hud00.ImageButton _button = null!;
    Image _button_image = null!;
    BaseAbility _selected_ability;

    public event Action<BaseAbility>? SelectedAbilityEvent;

    public void NotifyTeachHint(int ball_index, uint ability_id, double angle, double power_ratio, int horizontal_spin_power, int vertical_spin_power)
    {
        // The id is looked up for the active ball; ball_index plays no part.
        if (IsInitialized() && ball is { } balls && balls.AbilityIdToBaseAbilityForActiveBall(ability_id, out var ability))
            ReplaceSelectAbility(ability);
    }

    public void ReplaceSelectAbility(BaseAbility ability)
    {
        if (ability is not (BaseAbility.Ability1 or BaseAbility.Ability2))
        {
            kx.Log.Fatal(dna.LogChannel.kCOM, "not support");
            return;
        }
        // The choice is stored before the event, so a tap made after it toggles from the new
        // value.
        Show(ability);
        SelectedAbilityEvent?.Invoke(ability);
    }

    // For templates with one button for each kind of shot.
    public void OnClickGround() => SelectedAbilityEvent?.Invoke(BaseAbility.Ability1);
    /// <summary>
    /// Like OnClickGround, this only raises the event; the stored choice and the animation stay as
    /// they are.
    /// </summary>
    public void OnClickFly() => SelectedAbilityEvent?.Invoke(BaseAbility.Ability2);

    protected override void AfterIn()
    {
        SetAbilityButtons(true);
        Show(BaseAbility.Ability1);
    }

    protected override void AfterOut() => SetAbilityButtons(false);
    protected override void SetInteractable(bool interactable) => _button.SetInteractable(interactable);

    protected override bool InternalSetupPhase() =>
        AddSetup(() => SetAnimationInfo("select_ability", Triggers.SelectAbilitiesIn, Triggers.SelectAbilitiesOut), FindButton);

    bool FindButton()
    {
        const string path = "select_abilities/select_abilities_root/button";
        // Button and image sit on the same node: one takes the clicks, the other is what gets
        // hidden.
        if (!Find(path, out _button) || !Find(path, out _button_image)) return false;
        // The handler reads the stored choice at each tap, so it also toggles correctly after a
        // hint.
        _button.ClickEvent += _ => ReplaceSelectAbility(_selected_ability == BaseAbility.Ability1 ? BaseAbility.Ability2 : BaseAbility.Ability1);
        return true;
    }

    void SetAbilityButtons(bool visible)
    {
        if (visible) _button.SetActive();
        else _button.SetDeactive();
        _button_image.Enabled = visible;
    }

    void Show(BaseAbility ability)
    {
        _selected_ability = ability;
        _main_animator.Trigger(ability == BaseAbility.Ability2 ? "ground_to_fly" : "fly_to_ground");
    }
}
