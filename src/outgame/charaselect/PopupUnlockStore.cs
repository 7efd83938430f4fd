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
}
