using kx.gameplay.apinetwork;
using static kx.gameplay.language.MessageDefine;

namespace apinetwork;

/// <summary>Stands for the answer that never came.</summary>
public class NetworkErrorResponse : ResponseBase
{
    public NetworkErrorResponse(int httpStatusCode)
    {
        var (title, message) = httpStatusCode == kx.gameplay.apinetwork.HttpClient.kFullDiskCode
            ? (TypeError.e_Full_Disk_Title, TypeError.e_Full_Disk_Message) : (TypeError.e_ErrorTitle, TypeError.e_ErrorText);
        common = new() { status = HttpParam.NETWORK_ERROR, titleTextId = (int)title, messageTextId = (int)message };
    }
}
