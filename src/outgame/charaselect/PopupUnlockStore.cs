using apinetwork;
using apinetwork.enums;
using com.popup;

namespace com.outgame.charaselect;

/// <summary>Sends the requests by which a character is bought or received. Local tables change only from the server's answer.</summary>
public sealed class PopupUnlockStore : Component
{
    public void RequestPurchaseCharacter(int charaId, CharaPurchaseType purchaseType, int price, Action? onSuccess, Action? onFailed) =>
        new APICharacterUserCharaPurchase().Send(new() { charaId = charaId, purchaseType = (int)purchaseType, price = price }, response =>
        {
            UserRows.Write(response.iUserMoney, response.iUserMoneyOsSpecific, response.iUserCharacter);
            onSuccess?.Invoke();
        }, _ => onFailed?.Invoke());

    public void RequestReceiveGift(string userGiftId, GiftViewType viewType, Action? onSuccess, Action? onFailed) =>
        new com.popup.gift.GiftStore().RequestCharacterGiftOpen(userGiftId, viewType, _ => onSuccess?.Invoke(), onFailed);

    /// <summary>Covers the screen until the server has answered.</summary>
    public void RequestReceiveMissionReward(int missionId, int missinoType, Action? onSuccess, Action? onFailed)
    {
        LoadingCover.Show(() =>
            new popup.mission.Store().RequestRewardReceive(missionId, (MissionType)missinoType, _ => Finish(onSuccess), () => Finish(onFailed)));

        static void Finish(Action? then)
        {
            then?.Invoke();
            LoadingCover.Hide();
        }
    }
}
