using kx.resource;
using rna.ingame.database;
using Zarvo.Content;
using Zarvo.Engine;
using Component = kx.gameplay.com.Component;
using DatabaseType = state.ingame.Database.DatabaseType;

namespace Zarvo.Gallery;

/// <summary>Loads and updates the older in-game objects, in place of the owner that the game no longer has.</summary>
public sealed class LegacyStage : Behaviour
{
    readonly List<Component> components = [];
    readonly resource.Set<(Type, string)> resources = new();

    public Camera Camera { get; private set; } = null!;
    /// <summary>
    /// The camera of the HUD. It is far from the world and has no perspective, so that models stay in the middle of their rectangles.
    /// </summary>
    public Camera HudCamera { get; private set; } = null!;
    /// <summary>The game's abilities. Each has a picture here.</summary>
    public Ability Abilities { get; } = Table<Ability>(DatabaseType.Ability);
    public ASM Sequences { get; } = Table<ASM>(DatabaseType.ASM);

    /// <summary>Whether everything has been loaded and every component is running.</summary>
    public bool IsReady => !resources.IsLoading() && components.TrueForAll(each => each.condition == Component.Conditions.Process);

    public static LegacyStage Open() => World.Add(new Node("legacy stage")).Add<LegacyStage>();

    public static T Table<T>(DatabaseType type) where T : rna.ingame.Database, new()
    {
        T table = new();
        var path = Path.ChangeExtension(dna.ingame.database.Files.kPaths[(int)type], null)!;
        return table.Init(Assets.ReadNow(path)) ? table : throw new InvalidDataException(path);
    }

    public uint AbilityNamed(string name) => Abilities.parameters!.table!.Values.First(row => row.name == name).id;

    /// <summary>Loads something. The same path always gives the same handle.</summary>
    public resource.Resource<T> Load<T>(string path) where T : class =>
        resources.TryGet<T>((typeof(T), path), out var handle) ? handle : resources.Add<T>((typeof(T), path), path, ResourceErrorAction.Title)!;

    /// <summary>Adds a component, which is updated from the next step on.</summary>
    public T Add<T>() where T : Component, new()
    {
        T component = new();
        component.InitializeComponent();
        components.Add(component);
        return component;
    }

    public void Remove(Component component)
    {
        components.Remove(component);
        component.Shutdown();
    }

    protected override void OnCreated()
    {
        Manager.CreateResourceManager(512);
        (kernel.Global.asmmanager = new()).Init();
        resources.Init();
        Camera = World.Add(new Node("camera") { Position = new(0, 8, -14), Angles = new(28, 0, 0), Layer = gpu.Layers.game }).Add<Camera>();
        HudCamera = World.Add(new Node("hud camera") { Position = new(0, 0, -400) })
            .Add(new Camera { IsParallel = true, Far = 20, Depth = 0.5f, Clear = CameraClear.Depth, LayerMask = ~(1 << gpu.Layers.game) });

        // The game's own table has no pictures of the abilities, because the present HUD renders their models.
        Assets.Add("gallery/ability", () => Art.StickerOnPlate("lightning", Palette.Attention));
        Abilities.AddAbilityThumbnail("gallery/ability", out var picture);
        picture!.sprite = Load<Sprite>("gallery/ability");
        foreach (var ability in Abilities.parameters!.table!.Values) ability.thumbnail_id = picture.id;
    }

    protected override void Update()
    {
        Manager.GetInstance()!.Process();
        resources.Process();
        foreach (var component in components.ToArray()) component.UpdateCOM();
        foreach (var component in components) component.FixedUpdate();
        kernel.ASM.FixedProcess();
    }

    protected override void LateStep()
    {
        foreach (var component in components) component.LateUpdate();
        kernel.ASM.LateProcess();
    }

    protected override void OnDestroyed()
    {
        foreach (var component in Enumerable.Reverse(components)) component.Shutdown();
        resources.Term();
        kernel.ASM.DisposeActiveManager();
        Manager.DisposeResourceManager();
    }
}
