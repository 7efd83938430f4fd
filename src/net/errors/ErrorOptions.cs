namespace com.error;

/// <summary>How the error handler treats one status code of one request.</summary>
[Flags]
public enum Options
{
    /// <summary>A popup with the server's texts, then the request's error callback.</summary>
    None = 0,
    SuppressAPIErrorPopup = 1,
    SuppressAPIFatalErrorPopup = 2,
    /// <summary>The gem popup opens after the error callback.</summary>
    OpenGemPopup = 4,
    /// <summary>After the popup the request is sent again, and the error callback does not run.</summary>
    RetryAfterErrorPop = 8,
    MaintenanceFunction = 16,
    /// <summary>Together with <see cref="MaintenanceFunction"/>: go home first, and show the popup there.</summary>
    MaintenanceFunctionAfterTransitionHandling = 32,
    MaintenanceAll = 64,
}
