using view;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;

namespace com.popup.gem;

/// <summary>Shows how many of the player's gems were bought and how many were free.</summary>
public sealed class GemDetail() : ViewContent<GemDetailPopComponent>(PrefabName)
{
    public const string PrefabName = "ui/popup/content/gem/content_gem_detail";

    public override void NotifyCompletedLoadContent()
    {
        apinetwork.ActiveSession.User.GetGem(out _, out var paid, out var free);
        _view.PurchaseGemNumberText.SetTextId(TypeGem.e_GemBought, paid);
        _view.FreeGemNumberText.SetTextId(TypeGem.e_GemFree, free);
    }

    protected override bool SetOrientationForFrame(ScreenOrientation orientation) => FitHeightTo(orientation);
}
