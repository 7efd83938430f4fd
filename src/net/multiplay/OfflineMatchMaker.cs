namespace kx.multiplay.matchmake;

/// <summary>The room of a game played alone. It exists from the second frame after the request; what is sent into it comes back at once.</summary>
public sealed class OfflineMatchMaker : MatchMaker
{
    int max_user_count_;

    public int GetMaxUserCount() => max_user_count_;

    public override bool CreateRoom(int user_count, string? roomname)
    {
        max_user_count_ = user_count;
        phase_ = () => phase_ = NotifyCreatedRoom;
        return true;
    }

    public override bool DisposeRoom() => true;
    public override bool JoinRoom(string? roomname) => throw new NotSupportedException("An offline room cannot be joined.");
    public override bool SendBinary(byte[]? binary, int binary_length) =>
        binary != null && binary_length > 0 && NotifyRecvPacket(binary, binary_length);
}
