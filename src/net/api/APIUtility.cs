using kx.gameplay.apinetwork;

namespace apinetwork;

/// <summary>Helpers for answers of any kind.</summary>
public static class APIUtility
{
    public static bool IsResponseSuccess([NotNullWhen(true)] ResponseBase? response) => response?.common?.status == 0;
}
