using kx.gameplay.apinetwork;
using HttpClient = kx.gameplay.apinetwork.HttpClient;
using static kx.gameplay.language.MessageDefine;

namespace apinetwork;

/// <summary>Stands for the answer that never came.</summary>
public class NetworkErrorResponse : ResponseBase
{
    /// <summary>Says whose disk is full: the player's own, or that of the server which they have joined.</summary>
    public static TypeError FullDiskText => Define.JoinedServer == null ? TypeError.e_Full_Disk_Message : TypeError.e_Full_Server_Message;

    public NetworkErrorResponse(int httpStatusCode)
    {
        var (title, message) = httpStatusCode switch
        {
            HttpClient.kFullDiskCode => (TypeError.e_Full_Disk_Title, FullDiskText),
            HttpClient.kTooManyRequestsCode => (TypeError.e_ErrorTitle, TypeError.e_Too_Many_Tries_Message),
            _ => (TypeError.e_ErrorTitle, TypeError.e_ErrorText),
        };
        common = new() { status = HttpParam.NETWORK_ERROR, titleTextId = (int)title, messageTextId = (int)message };
    }
}
