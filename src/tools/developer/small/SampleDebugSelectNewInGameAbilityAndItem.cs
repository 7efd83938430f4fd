/*
 * Lets two buttons change an ability and an item, and shows each choice on a label. AddChoice
 * joins the two parts: a delegate that changes a static field and a Show that reads it back. Since
 * the fields are static, a choice outlives the panel and can be read without one. OnStart takes
 * the canvas from the instance that OnAwake has created.
 */
using Zarvo.Engine;

/// <summary>A panel that chooses an ability and an item. No game reads the choice.</summary>
public sealed class SampleDebugSelectNewInGameAbilityAndItem : sample.DebugBehaviourBase
{
    public const string PrefabName = "work/sample/DebugSelectNewInGameAbilityAndItem/select_new_ingame_ability_and_item";
    public const string CloseButton = "button_close", AbilityButton = "ability_button", Item0Button = "item_0_button";
    public const string AbilityText = "ability_text", Item0Text = "item_0_text";
    public const int AbilityNone = 0, Ability01 = 1, Ability02 = 2, Ability03 = 3;

    static int ability_on_;
    static bool item_0_on_;

    Canvas? canvas_;

    public static int GetCharacterAbility() => ability_on_;
    public static bool IsItem() => item_0_on_;

    public override string GetPrefabName() => PrefabName;
    /// <summary>
    /// Until OnStart has found the canvas the panel counts as hidden, and SetVisible does nothing.
    /// </summary>
    public bool IsVisible() => canvas_?.Enabled ?? false;
    public void SetVisible(bool visible) => canvas_?.Enabled = visible;

    protected override void OnAwake() => Create();

    protected override void OnStart()
    {
        canvas_ = testInstance_!.Get<Canvas>();
        AddListener(CloseButton, () => SetVisible(false));
        // Runs through 0, 1, 2 and 3 and then starts again: from 3, (3 + 1) % 4 gives 0.
        AddChoice(AbilityButton, AbilityText, () => ability_on_ = (ability_on_ + 1) % (Ability03 + 1),
            () => ability_on_ == AbilityNone ? null : $"Chara Ability {ability_on_}");
        AddChoice(Item0Button, Item0Text, () => item_0_on_ = !item_0_on_, () => item_0_on_ ? "Item On" : null);
    }

    /// <param name="chosen">Names what is chosen, to be shown in red; null restores the label.</param>
    void AddChoice(string buttonName, string textName, Action next, Func<string?> chosen)
    {
        // Without its label a choice gets no listener either, so it cannot change unseen.
        if (GetTextComponent(textName) is not { } label) return;
        // Taken before the first Show, which may recolour the label at once if a choice is left
        // from an earlier panel.
        var first = (label.Content, label.Colour);
        // The combined delegate runs in this order, so Show sees the new value.
        AddListener(buttonName, next + Show);
        Show();

        void Show() => (label.Content, label.Colour) = chosen() is { } text ? (text, new Colour(1, 0, 0)) : first;
    }
}
