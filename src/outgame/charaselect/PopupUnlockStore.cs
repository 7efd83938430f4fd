using apinetwork;
using apinetwork.enums;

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
        new APICharacterGiftOpen().Send(new() { giftViewType = (int)viewType, userGiftId = userGiftId }, response =>
        {
            UserRows.Write(response.iUserCharacter);
            onSuccess?.Invoke();
        }, _ => onFailed?.Invoke());

    /// <summary>Covers the screen until the server has answered.</summary>
    public void RequestReceiveMissionReward(int missionId, int missinoType, Action? onSuccess, Action? onFailed)
    {
        var fades = kernel.Global.fademanager!;
        fades.RequestPlayOut(fade.FadeTypes.LoadingCenter, () => new APIMissionRewardReceive().Send(
            new() { missionType = missinoType, missionId = missionId }, response =>
            {
                UserRows.WriteReward(response.receivedRewardResultInfo);
                Finish(onSuccess);
            }, _ => Finish(onFailed)));

        void Finish(Action? then)
        {
            then?.Invoke();
            fades.RequestPlayIn(fade.FadeTypes.LoadingCenter, null);
        }
    }
}
