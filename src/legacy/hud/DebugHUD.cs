/*
 * Turns clicks on a panel's named buttons into events and keeps the list from which an ability is
 * chosen. CreateCanvas comes first, because it stores the panel in which CreateAbilityList and
 * SetActiveButton look for their parts. CreateAbilityList then fills the dropdown and the matching
 * ids that PlayAbility reads. Term drops the listeners and the reference to the panel, without
 * destroying it.
 */
namespace com.ingame.debug;

/// <summary>A developer's panel of buttons that ask for abilities, guides, a retry and the like. Its owner carries them out.</summary>
public sealed class HUD : Component
{
    const string kGimmickGuide = "gimmick_guide", kLongGuide = "long_guide";

    /// <summary>
    /// Runs parallel to the dropdown's options: the option at position 2 stands for ability_id_[2].
    /// </summary>
    List<uint> ability_id_ = [];
    Dropdown? dropdown_;
    Slider? shoot_power_;
    Toggle? shoot_toggle_;

    /// <summary>The id of the ability that is chosen in the list.</summary>
    public event Action<uint>? PlayAbilityEvent;
    public event Action? PlayLeftEvent, PlayRightEvent, PlayRetireEvent, PlayRetryEvent, PlayLongGuideEvent, PlayGimmickGuideEvent;

    /// <summary>The panel, which stays its owner's.</summary>
    public Node? instance { get; set; }
    public RootCanvasBase? canvas { get; set; }
    public Animator? animator { get; set; }

    /// <summary>Wires a panel. The slider "shoot_power" and its switch "shoot_toggle" may be absent.</summary>
    public bool CreateCanvas(Node? instance, Camera? camera, Node? parent)
    {
        Morsk.Assert(instance != null, "invalid variables");
        this.instance = instance;
        Morsk.Assert(instance.TryGet<RootCanvasBase>(out var root), "Invalid variables");
        canvas = root;
        animator = instance.TryGet<Animator>(out var found) ? found : null;
        instance.TryFindAny("shoot_power", out shoot_power_);
        instance.TryFindAny("shoot_toggle", out shoot_toggle_);
        if (parent != null)
        {
            instance.SetParent(parent, keepWorld: false);
            instance.Position = Vec3.Zero;
        }
        root.canvas?.Camera = camera;

        (string Name, Action Click)[] buttons =
        [
            ("play_ability", PlayAbility),
            ("left", () => PlayLeftEvent?.Invoke()),
            ("right", () => PlayRightEvent?.Invoke()),
            ("retire", () => PlayRetireEvent?.Invoke()),
            ("retry", () => PlayRetryEvent?.Invoke()),
            (kGimmickGuide, () => PlayOnce(kGimmickGuide, PlayGimmickGuideEvent)),
            (kLongGuide, () => PlayOnce(kLongGuide, PlayLongGuideEvent)),
        ];
        // The click actions read their events at the moment of the click, so listeners may
        // subscribe after this call.
        foreach (var (name, click) in buttons) root.AddButtonClickEvent(name, click, GuiUtility.SelectSound);
        return true;
    }

    public bool CreateAbilityList(rna.ingame.database.Ability? ability)
    {
        // All parts are checked before anything is stored, so a failure leaves the earlier list
        // and ids in place.
        if (ability?.parameters?.table is not { } rows || instance?.Find("ability_list") is not { } list || !list.TryGet<Dropdown>(out var dropdown))
            return false;
        ability_id_ = [.. rows.Keys];
        dropdown_ = dropdown;
        // A row without a name still gets an empty option; leaving it out would shift the later
        // options against their ids.
        dropdown.Options = [.. rows.Values.Select(row => row.name ?? "")];
        return true;
    }

    /// <param name="buttonname">A path below the panel's root.</param>
    public bool SetActiveButton(string? buttonname, bool active)
    {
        // A null name, a missing panel and an unknown path all give false.
        if (buttonname == null || instance?.Find(buttonname) is not { } button) return false;
        button.Active = active;
        return true;
    }

    /// <summary>Shows the two guide buttons again, each of which hides itself when it is used.</summary>
    public override bool InitialState()
    {
        SetActiveButton(kGimmickGuide, true);
        SetActiveButton(kLongGuide, true);
        return true;
    }

    public bool IsEnableShootPower() => shoot_toggle_?.IsOn ?? false;
    /// <summary>
    /// Without the slider the power is 1, and without the switch it counts as off.
    /// </summary>
    public float GetShootPower() => shoot_power_?.Value ?? 1;

    protected override void Term()
    {
        PlayLeftEvent = PlayRightEvent = PlayRetireEvent = PlayRetryEvent = PlayLongGuideEvent = PlayGimmickGuideEvent = null;
        PlayAbilityEvent = null;
        instance = null;
        canvas = null;
        animator = null;
        shoot_power_ = null;
        shoot_toggle_ = null;
    }

    void PlayAbility()
    {
        // Positions count from 0, so with three ids position 3 is ignored, as is a click before
        // the list exists.
        if (dropdown_ == null || dropdown_.Value >= ability_id_.Count) return;
        var id = ability_id_[dropdown_.Value];
        PlayAbilityEvent?.Invoke(id);
        Morsk.NoticeLog($"ID: {id}");
    }

    void PlayOnce(string button, Action? listeners)
    {
        // Hidden before the listeners run, so one that shows the button again has the last word.
        SetActiveButton(button, false);
        listeners?.Invoke();
    }
}
