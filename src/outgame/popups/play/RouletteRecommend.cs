/*
 * Shows the player's coins as they are when the view is set up, and on a tap clears the session's
 * single data before asking for the roulette scene.
 */
using apinetwork;
using view;

namespace com.popup;

/// <summary>Invites a player whose coins have piled up to the roulette.</summary>
public sealed class RouletteRecommend() : ViewContent<PopupRouletteRecommendView>(PrefabName)
{
    public const string PrefabName = "ui/popup/content/common/content_recommend";

    protected override void InitializeView(PopupRouletteRecommendView view)
    {
        view.CoinTxt.Content = $"{ActiveSession.User.GetCoin()}";
        view.RouletteTransitionBtn.Clicked += () =>
        {
            // Disabled at the first tap, so a second cannot request the scene again.
            view.RouletteTransitionBtn.Interactable = false;
            ActiveSession.System.single.ClearData();
            kernel.SceneManager.RequestReplaceScene(scene.IDs.kRoulette);
        };
    }
}
