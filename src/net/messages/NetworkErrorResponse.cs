using kx.gameplay.apinetwork;

namespace apinetwork;

/// <summary>Stands for the answer that never came.</summary>
public class NetworkErrorResponse : ResponseBase
{
    public NetworkErrorResponse() => common = new() { status = 999999, titleTextId = 101, messageTextId = 102 };
}
