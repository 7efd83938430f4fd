using System.Security.Cryptography;
using kx.gameplay.apinetwork;

namespace Zarvo.Server;

/// <summary>Moves an account to another device, with a code from the server and a password that the player chooses.</summary>
static class Transfers
{
    /// <summary>The letters of a code, without those that look like others.</summary>
    const string CodeLetters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
    const int CodeLength = 12, SaltLength = 16;

    sealed record Password(byte[] Salt, byte[] Hash);

    public static object HashNewPassword(Call call, RequestBase request)
    {
        var password = ((APIAccountlinkCodeGetRequest)request).userCode;
        Refusal.Unless(IsAllowed(password), ACCOUNTLINK_USER_CODE_IS_INVALID);
        call.Site.Limits.Take(Rate.NewTransferCodes, call.Player.Id);
        var salt = RandomNumberGenerator.GetBytes(SaltLength);
        return new Password(salt, Secret.HashPassword(password, salt));
    }

    public static APIAccountlinkCodeGetResponse IssueCode(Call call, APIAccountlinkCodeGetRequest request)
    {
        var code = RandomNumberGenerator.GetString(CodeLetters, CodeLength);
        var password = (Password)call.Prepared!;
        call.Sql.Run("REPLACE INTO transfers VALUES (?1, ?2, ?3, ?4)", call.Player.Id, HashOf(code), password.Salt, password.Hash);
        // The code is valid until it is used or replaced.
        return new() { accountLinkCode = code, expireDatetime = Period.Always.End };
    }

    /// <summary>
    /// Hashes the password that was entered. For an unknown code it takes just as long, so the time does not reveal which codes exist.
    /// </summary>
    public static object HashGivenPassword(Call call, RequestBase request)
    {
        var given = (APIAccountlinkCodePutRequest)request;
        call.Site.Limits.Take(Rate.TransferCodes, call.Caller.Address);
        Refusal.Unless(IsAllowed(given.userCode), ACCOUNTLINK_CODE_IS_INVALID);
        var salt = (byte[]?)call.Sql.Value("SELECT salt FROM transfers WHERE code = ?1", HashOf(given.accountLinkCode)) ?? new byte[SaltLength];
        return new Password(salt, Secret.HashPassword(given.userCode, salt));
    }

    public static APIAccountlinkCodePutResponse TakeOver(Call call, APIAccountlinkCodePutRequest request)
    {
        var (id, password) = call.Sql.Rows(
            "SELECT player, password FROM transfers WHERE code = ?1", row => (row.GetInt32(0), (byte[])row[1]),
            HashOf(request.accountLinkCode)).FirstOrDefault();
        Refusal.Unless(id != 0 && CryptographicOperations.FixedTimeEquals(password, ((Password)call.Prepared!).Hash), ACCOUNTLINK_CODE_IS_INVALID);

        var player = call.Player = Players.Find(call.Sql, id)!;
        var signature = Accounts.MoveToNewDevice(player.Login);
        var session = Accounts.OpenSession(player.Login, call.Now);
        // The relay only checks the session when a connection is opened, so the old device has to be disconnected. Before the commit it could
        // come back, because its session would still be valid.
        call.AfterCommit = () => call.Site.Relay.EndConnection(id);
        return new()
        {
            deviceId = player.Login.DeviceId, signature = signature, userId = id, userUuid = player.User.uuid,
            sessionId = session, sessionExpireDatetime = player.Login.SessionEnd,
        };
    }

    public static void VoidCode(Call call, APIAccountlinkResultPutRequest request) =>
        call.Sql.Run("DELETE FROM transfers WHERE player = ?1", call.Player.Id);

    static bool IsAllowed(string password) => password.Length is >= 6 and <= 64;

    static byte[] HashOf(string code) => Secret.Hash(code.Trim().ToUpperInvariant());
}
