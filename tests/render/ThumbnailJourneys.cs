/*
 * Checks that pictures for rewards, abilities, icons and the share card are really rendered. The
 * components live in a set owned by the test, outside the scene, and advance only while Run polls.
 * Their callbacks fill the shared list of pictures, which Run waits on by its count and Show lays
 * out on a sheet, photographs and empties. Every test must therefore start its player and add its
 * components before it calls Run.
 */
using com.outgame.popup.mission;
using database.table;
using Zarvo.Content;
using Zarvo.Engine;
using Zarvo.Tests.journeys;
using Zarvo.Tests.shell;
using GiftType = apinetwork.APIGiftListGet.GiftType;

namespace Zarvo.Tests.render;

public class ThumbnailJourneys
{
    readonly kx.gameplay.com.Set<int> components = new();
    readonly List<Texture> pictures = [];

    public ThumbnailJourneys() => components.Init(0);

    [Fact]
    public void Every_reward_and_ability_has_a_picture_of_its_own_and_every_country_a_flag()
    {
        using var player = PlainScene.Start(scene.IDs.kTitle);
        player.Reaches(scene.IDs.kTitle);
        var store = components.Add<GiftThumbnailStore>(0, true)!;
        var abilities = components.Add<com.ability.ThumbnailRender>(1, true)!;
        // Must come before Run, whose processing initializes the component with the factory chosen
        // here.
        abilities.SetKernelThumbnailFactory();
        Run(player, components.IsAllComponentsInitialized);

        (GiftType Type, int Id)[] gifts =
        [
            .. MCharacterData.GetMCharacterData().GetDNAInfoDict().Keys.Select(key => (GiftType.kAvatar, key.charaId)),
            .. MItemData.GetMItemData().GetDNAInfoDict().Keys.Select(key => (GiftType.kItem, key.itemId)),
            (GiftType.kLife, 0), (GiftType.kCoin, 7), (GiftType.kGem, 0),
        ];
        // There is no failure callback, so a gift without a picture shows up as a count that is
        // never reached, and the wait below runs out.
        foreach (var (type, id) in gifts) store.CreateOrGetTexture((int)type, id, pictures.Add, null);
        var rows = MAbilityData.GetMAbilityData().GetDNAInfoDict().Keys;
        foreach (var key in rows) abilities.RequestCreatingThumbnail(ID.ScrambleID((uint)key.abilityId), (_, picture) => pictures.Add(picture!));
        player.Patience = 60;
        Run(player, () => pictures.Count == gifts.Length + rows.Count);
        // OfType drops nulls, so a missing picture lowers the right side just as a picture used
        // twice does.
        Assert.Equal(pictures.Count, pictures.OfType<Texture>().Distinct().Count());
        Show(player, 104);

        // Show has emptied the list, so it now holds flags alone.
        pictures.AddRange(MCountryData.GetMCountryData().GetDNAInfoDict().Values.Select(row => Assets.LoadNow<Texture>(row.resourcePath)));
        // Index 96 * 36 + 30 is column 30 of row 36, half way down the flag, where the picture
        // must be more than half opaque.
        Assert.All(pictures, flag => Assert.True(flag is { Width: 96, Height: 72 } && flag[96 * 36 + 30].A > 0.5f));
        Show(player, 80);
    }

    [Fact]
    public void A_gift_without_a_picture_fails_once_and_holds_up_no_other()
    {
        using var player = PlainScene.Start(scene.IDs.kTitle);
        player.Reaches(scene.IDs.kTitle);
        string[] errors = ["kNonは、未実装です。", "failed to get version", "invalid scene name", "failed to Component", "LoadTemplatePhase"];
        // Declares the messages that the refused requests below will log, before any of them is
        // made.
        Array.ForEach(errors, player.Expect);
        var store = components.Add<GiftThumbnailStore>(0, true)!;
        var failures = 0;
        // Asked for before the store is initialized, so the request has to wait; it is the one
        // that succeeds.
        store.CreateOrGetTexture((int)GiftType.kCoin, 0, pictures.Add, () => failures++);
        Run(player, components.IsAllComponentsInitialized);
        store.CreateCommonRewardTexture(com.reward.CommonRewardType.Unknown, pictures.Add, () => failures++);
        foreach (var type in new[] { GiftType.kNon, GiftType.kAvatar, GiftType.kItem, GiftType.kGem })
            store.CreateOrGetTexture((int)type, 999, pictures.Add, () => failures++);
        Run(player, () => pictures.Count > 0);
        // Five failures: the unknown common reward and the four gifts with id 999. The one picture
        // is the coin.
        Assert.Equal((5, 1), (failures, pictures.Count));
    }

    [Fact]
    public void Icons_the_share_card_and_a_reward_model_are_made_side_by_side()
    {
        using var player = PlainScene.Start(scene.IDs.kTitle);
        player.Reaches(scene.IDs.kTitle);
        var icons = components.Add<com.charactericon.System>(0, true)!;
        var card = components.Add<com.character.GetScreenshot>(1, true)!;
        var gem = components.Add<com.reward.renderer.CommonReward>(2, true)!;
        gem.SetRewardId(3);
        Run(player, components.IsAllComponentsInitialized);
        Assert.False(gem.model!.model!.Active);

        card.CompletedCreateEvent += pictures.Add;
        Assert.True(card.RequestCreating(1104) && icons.Create(1001, icon => pictures.Add(icon!)) && icons.Create(1205, icon => pictures.Add(icon!)));
        // While icon 1001 is still in the making, a second request for it is refused and its
        // texture cannot be had yet. The refused callback must not run either, or the count would
        // exceed 3.
        Assert.False(icons.Create(1001, icon => pictures.Add(icon!)) || icons.GetRenderTexture(1001, out _));
        Run(player, () => pictures.Count == 3);
        // Sorted, because the three finish in no promised order: two icons 64 wide and the card
        // 256 wide.
        Assert.Equal([64, 64, 256], pictures.Select(picture => picture.Width).Order());
        Assert.True(icons.GetRenderTexture(1001, out var icon) && pictures.Contains(icon));
        // The cameras of the icons must not change what the camera of the thumbnails sees.
        Assert.NotEqual(0, World.Cameras.Single(camera => camera.Node.Name == "item-thumbnail").LayerMask);
        Show(player, 256);
        // The first call releases the icon; the second finds nothing left and says so.
        Assert.True(icons.Clear(1001) && !icons.Clear(1001));
    }

    [Fact]
    public void The_item_sheet_shows_every_item()
    {
        using var player = Journey.Start(() => World.Add(new Node().With(new ItemThumbnailMain())));
        player.Sees("Image_07");
    }

    /// <summary>
    /// Processes the components once for each look at the condition, so they keep pace with the
    /// player's steps.
    /// </summary>
    void Run(Journey player, Func<bool> until) => player.Until(() =>
    {
        components.Process();
        return until();
    }, "the pictures");

    /// <summary>
    /// Fills a sheet 640 wide row by row. With size 104 there are six columns, so picture 7 goes to
    /// column 1 of row 1, at (104, 104). It clears the list at the end, so pictures needed later
    /// must be checked before.
    /// </summary>
    void Show(Journey player, int size)
    {
        var sheet = World.Add(Kit.Stretch("sheet").With(new Canvas { Order = 100 }, new Image { Colour = "#DCE6F2" }));
        foreach (var (i, picture) in pictures.Index())
            sheet.WithChildren(Kit.Area("", size, size * picture.Height / picture.Width).With(new TextureImage { Texture = picture })
                .At(i % (640 / size) * size, i / (640 / size) * size));
        player.Step();
        player.Photograph("sheet");
        pictures.Clear();
    }
}
