/*
 * Checks when the invitation to write a review appears and when it stays away. One test drives the
 * popup by hand, the other reaches it through a stage result. Each looks at the screen through a
 * player, so the popup's text is the evidence.
 */
using com.review;
using scene;
using Zarvo.Engine;
using Zarvo.Tests.outgame;
using Zarvo.Tests.shell;

namespace Zarvo.Tests.services;

public sealed class ReviewTests
{
    [Fact]
    public void The_invitation_returns_until_it_is_accepted()
    {
        using var player = PlainScene.Start(IDs.kHome);
        player.Reaches(IDs.kHome);
        var review = kernel.COM.Add<Review>(rna.GlobalCOM.Type.PopupSmall, true)!;
        player.Until(review.IsInitialized);

        review.Request();
        player.Sees("Thank you for playing");
        player.Wait(1);
        player.Key(KeyCode.Escape);
        player.SeesNo("Thank you for playing");
        // Closing with the Escape key stores no review, so the next request must show the popup
        // again.
        Assert.False(new ReviewStore().HasReviewed());

        review.Request();
        player.Tap("Write a review");
        player.SeesNo("Thank you for playing");
        review.Request();
        // The popup gets a second in which it could appear; without the wait its absence would
        // prove nothing.
        player.Wait(1);
        Assert.False(player.IsShown("Thank you for playing"));
    }

    [Fact]
    public void With_a_store_page_the_first_clear_of_the_first_island_brings_the_invitation()
    {
        using StageList list = new();
        database.table.MConfigData.GetMConfigData().WriteData(
            new() { configKeyType = dna.ConfigKey.kStoreUrlForAndroid, clientUseFlg = true, value = "https://store.example/{0}" });
        Assert.True(kernel.COM.TryGetCOM<com.config.Manager>(rna.GlobalCOM.Type.ConfigManager, out var values) && values.Reload());
        // Stages 1 to 11 are already cleared, so the success in stage 12 completes the island.
        list.HasCleared([.. Enumerable.Range(1, 11)]);
        list.Leaves(12, apinetwork.enums.PlayResultType.eSuccess);
        list.Player.Sees("Thank you for playing");
    }
}
