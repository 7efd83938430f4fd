using com.tessarunvald.renderer;
using Zarvo.Engine;
using static Zarvo.Engine.Animated;

namespace Zarvo.Content;

/// <summary>The sequences that show an item: in the popup, at the ball, on the cup, above the goal and as a picture.</summary>
static class ItemSequences
{
    /// <summary>Where an item floats, relative to its place at the ball: above the head, so that it does not stand in the ball.</summary>
    static readonly Vec3 riding = new(0, 1.15f, 0);
    const float RidingSize = 0.75f, GoalHeight = 2.4f;

    static readonly string[] all = [.. ItemModels.All.Keys];
    static readonly string[] atOnce = ["power_up", "recovery"], staying = [.. all.Except([.. atOnce, "find_cup"])];

    /// <summary>An item that floats in a popup. Its size is in canvas units.</summary>
    [Sequence]
    public static Family Popups() => Of(all, "asm_item_popup_idle", name => Floating(name, Vec3.Zero, 100));

    [Sequence]
    public static Family Thumbnails() => Of(all, "asm_thumbnail", name => new Recipe(0.1f).Add(Model(name))
        .Camera(new CameraKey(0, Vec3.Zero, Yaw: -16, Pitch: 10, Distance: 4.3f)));

    /// <summary>The item leaps out above the ball, shows itself and goes to its place.</summary>
    [Sequence]
    public static Family Appearances() => Of(staying, "asm_item_appearance", name => Pop(name, 1, ItemCoordinates.Follow)
        .Move("item", Scale, (0, 0), (0.35f, 1.5f, Ease.Back), (0.7f, 1.5f), (0.95f, RidingSize))
        .Move("item", Position, (0, Vec3.Zero), (0.35f, riding * 1.7f, Ease.Out), (0.7f, riding * 1.7f), (0.95f, riding)));

    /// <summary>The item leaps out above the ball and dives into it.</summary>
    [Sequence]
    public static Family Swallowed() => Of(atOnce, "asm_item_appearance", name => Pop(name, 1.2f, ItemCoordinates.Equipment)
        .Move("item", Scale, (0, 0), (0.35f, 1.5f, Ease.Back), (0.65f, 1.5f), (0.9f, 0, Ease.In))
        .Move("item", Position, (0, Vec3.Zero), (0.35f, riding * 1.7f, Ease.Out), (0.65f, riding * 1.9f), (0.9f, Vec3.Zero, Ease.In))
        .Effect(0.88f, "effect/ingame/bound_bumper"));

    [Sequence]
    public static Family Riders() =>
        Of(staying, "asm_item_idle_loop", name => Floating(name, riding, RidingSize).With(Marker(ItemCoordinates.Follow)));

    [Sequence("asm/item/find_cup/asm_item_appearance")]
    public static Recipe GoalFound() => Pop("find_cup", 0.6f, ItemCoordinates.Equipment)
        .Move("item", Scale, (0, 0), (0.5f, 1.6f, Ease.Back)).Move("item", Y, (0, GoalHeight + 2), (0.5f, GoalHeight, Ease.Back));

    [Sequence("asm/item/find_cup/asm_item_idle_loop")]
    public static Recipe GoalMarked() => Floating("find_cup", Vec3.Up * GoalHeight, 1.6f);

    [Sequence("asm/item/bigcup/asm_item_disappear")]
    public static Recipe WidenCup() => Dive("bigcup", 1);

    [Sequence("asm/item/vacuumcup/asm_item_disappear")]
    public static Recipe ChangeCup()
    {
        var rest = GimmickSequences.CupAtRest;
        return Dive("vacuumcup", 1.4f).Placeholder("cup").Trigger(0.95f, "cup", "vacuum_visible").Trigger(0.95f, "cup", "cup_unvisible")
            .Move("cup/trans", Scale, (0, rest), (0.75f, rest), (0.95f, rest * 0.05f, Ease.In), (1.35f, rest, Ease.Back));
    }

    /// <summary>A short flash over the whole view.</summary>
    [Sequence("asm/item/common/asm_item_use")]
    public static Recipe Use() => new Recipe(0.35f).Overlay(1, Veil.Cover()).Move("canvas/cover", Alpha, (0, 0), (0.08f, 0.55f), (0.32f, 0));

    static Family Of(string[] names, string file, Func<string, Recipe> recipe) => Family.Of(names, name => $"asm/item/{name}/{file}", recipe);

    static Node Model(string name)
    {
        var model = Assets.LoadNow<Template>(ItemModels.PathOf(name)).Part();
        model.Name = "item";
        return model;
    }

    static COMTessarunvaldRendererItemCoordinate Marker(ItemCoordinates coordinate) => new() { coordinate = coordinate };

    static Recipe Floating(string name, Vec3 at, float size) => Recipe.Loop(2).Add(Model(name)).Move("item", Scale, (0, size))
        .Move("item", Position, (0, at), (1, at + Vec3.Up * (0.1f * size)), (2, at)).Move("item", AngleY, (0, -22), (1, 22), (2, -22));

    /// <summary>The appearance of an item. It hides the item at the end, because the game keeps a finished sequence visible.</summary>
    static Recipe Pop(string name, float length, ItemCoordinates coordinate) => new Recipe(length).Add(Model(name)).With(Marker(coordinate))
        .Show("item", 0, length - 0.01f).Move("item", AngleY, (0, -382), (0.5f, -22, Ease.Out))
            .Effect(0.1f, "effect/ingame/get_hoop", under: "item", scale: 0.45f)
        .Sound(0, "sound/se/ingame/item_appear");

    /// <summary>The item hovers over the cup and plunges in.</summary>
    static Recipe Dive(string name, float length) => Pop(name, length, ItemCoordinates.Equipment)
        .Move("item", Scale, (0, 0), (0.3f, 1.7f, Ease.Back), (0.55f, 1.7f), (0.8f, 0, Ease.In))
        .Move("item", Y, (0, 2), (0.5f, 3.2f, Ease.Out), (0.8f, 0, Ease.In))
            .Effect(0.76f, "effect/ingame/bound_bumper", new(0, 1, 0), scale: 0.9f);
}
