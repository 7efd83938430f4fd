/*
 * Loads the editor's control panel, fills its three selectors and turns button clicks into events.
 * Init has to come first, because the load steps and the lists draw on what it stores: LoadRequest
 * asks the shared resource set for the template, and AfterLoad makes the canvas and wires it up.
 * Selections are not stored; they are read back from the text of the selected entry, which starts
 * with a number and a colon, whenever a getter or the play button needs them.
 */
using resource;
using Zarvo.Engine;
using CharacterTable = rna.ingame.database.Character;

namespace com.asmeditor.hud;

/// <summary>The controls of the animation editor: four buttons, and the selectors of character, obstacle and target.</summary>
public sealed class Operation : Canvas
{
    public const string kPath = "gui/asmeditor/operation";

    Node? parent_;
    Zarvo.Engine.Camera? camera_;
    Resource? com_resource_;
    Resource<Node>? operation_resource_;
    Dropdown? obstacle_dropdown_, target_dropdown_, character_dropdown_;
    /// <summary>
    /// Used here for their model lists, which fill the obstacle and target selectors.
    /// </summary>
    gimmick.Render? com_gimmick_obstacle_, com_gimmick_target_;
    CharacterTable? database_character_;

    public delegate void PlayDelegate(int user_index, uint obstacle_id, uint target_id, string state_name);

    public event PlayDelegate? PlayEvent;
    public event Action? StopEvent, ChangeCameraEvent;
    /// <summary>Always raised with 1.</summary>
    public event Action<int>? BaseBoxEvent;

    public bool Init(Node? parent, Zarvo.Engine.Camera camera, Resource com_resource, gimmick.Render com_gimmick_obstacle,
        gimmick.Render com_gimmick_target, CharacterTable database_character)
    {
        Morsk.Assert(camera != null && com_resource != null && com_gimmick_obstacle != null && com_gimmick_target != null &&
            database_character != null, "invalid variables");
        parent_ = parent;
        camera_ = camera;
        com_resource_ = com_resource;
        database_character_ = database_character;
        com_gimmick_obstacle_ = com_gimmick_obstacle;
        com_gimmick_target_ = com_gimmick_target;
        return true;
    }

    /// <summary>−1 when none is selected.</summary>
    public int GetSelectedUserIndex() => unchecked((int)GetSelectedNumber(character_dropdown_));

    /// <summary>The server's id of the selected character; −1 when none is selected.</summary>
    public int GetSelectedCharacterId() => database_character_?.character!.table!.Values.ElementAtOrDefault(GetSelectedUserIndex())?.server_id ?? -1;

    // The keys of the renderers' models; the invalid id when none is selected.
    public uint GetSelectedObstacleId() => GetSelectedNumber(obstacle_dropdown_);
    public uint GetSelectedTargetId() => GetSelectedNumber(target_dropdown_);

    /// <summary>
    /// Does not depend on the selectors: the state name is a constant.
    /// </summary>
    public string GetSelectedPlayState() => kx.frontend.asm.ASM.kPlayStateName;

    /// <summary>
    /// False, and so not yet requested, while Init has not run or the resource holder has no set.
    /// </summary>
    protected override bool LoadRequest() => (operation_resource_ = com_resource_?.AddResource<Node>(kPath)) != null;
    /// <summary>
    /// Waits for the whole shared set, so another component's pending load delays this one too.
    /// </summary>
    protected override bool WaitLoading() => com_resource_?.IsLoaded() == true;

    protected override bool AfterLoad()
    {
        // A failed step is asked again in every frame; the handle is dropped so that it tries only once.
        var instance = operation_resource_?.CreateGenericInstance();
        operation_resource_ = null;
        if (instance == null) return false;
        instance.Name = "operation";
        // The order matters: CreateCanvas sets the canvas field in which SetupComponents looks up
        // the buttons and selectors.
        if (CreateCanvas(instance, camera_!, parent_) && SetupComponents(canvas!)) return true;
        // Term merely drops references and leaves nodes in the scene, so the half-built panel has
        // to be destroyed here.
        instance.Destroy();
        Term();
        return false;
    }

    /// <summary>The number before the colon of the selected entry.</summary>
    static uint GetSelectedNumber(Dropdown? selector) =>
        selector?.Options[selector.Value].Split(':') is [var text, _, ..] && uint.TryParse(text, out var number)
            ? number : rna.UniqueObject.kInvalidID;

    /// <summary>
    /// The key in front is what GetSelectedNumber parses back: key 7 gives "7: name", which splits
    /// at the colon into "7" and yields 7. A colon inside the name does no harm, since the first
    /// piece alone is read.
    /// </summary>
    static IEnumerable<string> GetEntries(gimmick.Render render) => render.models!.Select(entry => $"{entry.Key}: {entry.Value.model!.Name}");

    /// <summary>
    /// The number is the row's position in the table, not its server id. GetSelectedCharacterId
    /// finds the row again by that position, so both must go through the table's values in the same
    /// order.
    /// </summary>
    IEnumerable<string> GetCharacters() =>
        database_character_!.character!.table!.Values.Select((row, i) => $"{i}: {data.reward.Utility.GetRewardCharaName(row.server_id)}");

    /// <summary>
    /// Stops at the first control that cannot be set up, and AfterLoad then discards the panel. The
    /// handlers read the events and selections at the moment of the click, so listeners may
    /// subscribe after loading.
    /// </summary>
    bool SetupComponents(kx.frontend.gui.RootCanvasBase root) =>
        root.AddButtonClickEvent("play",
            () => PlayEvent?.Invoke(GetSelectedUserIndex(), GetSelectedObstacleId(), GetSelectedTargetId(), GetSelectedPlayState())) &&
        root.AddButtonClickEvent("stop", () => StopEvent?.Invoke()) &&
        root.AddButtonClickEvent("base_box", () => BaseBoxEvent?.Invoke(1)) &&
        root.AddButtonClickEvent("change_camera", () => ChangeCameraEvent?.Invoke()) &&
        SetupSelector("character", GetCharacters(), out character_dropdown_) &&
        SetupSelector("obstacle", GetEntries(com_gimmick_obstacle_!), out obstacle_dropdown_) &&
        SetupSelector("target", GetEntries(com_gimmick_target_!), out target_dropdown_);

    bool SetupSelector(string name, IEnumerable<string> entries, out Dropdown? selector)
    {
        // Entries from the template stay in front. The prompt added after them has no colon, so
        // choosing it counts as no selection.
        selector = canvas!.GetDropdown(name);
        if (selector == null) kx.Log.Error(dna.LogChannel.kCOM, $"{kPath} has no dropdown \"{name}\"");
        else selector.Options = [.. selector.Options, $" - select {name} - ", .. entries];
        return selector != null;
    }
}
