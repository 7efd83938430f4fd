using view;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine.TypeDefine;

namespace com.popup.gem;

/// <summary>Shows how many of the player's gems were bought and how many were free.</summary>
public sealed class GemDetail() : ViewContent<GemDetailPopComponent>(PrefabName)
{
    public const string PrefabName = "ui/popup/content/gem/content_gem_detail";

    public override void NotifyCompletedLoadContent()
    {
        apinetwork.ActiveSession.User.GetGem(out _, out var paid, out var free);
        _view.PurchaseGemNumberText.SetTextId(e_Gem, 203, paid);
        _view.FreeGemNumberText.SetTextId(e_Gem, 204, free);
    }

    protected override bool SetOrientationForFrame(ScreenOrientation orientation) => FitHeightTo(orientation);
}
