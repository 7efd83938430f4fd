using System.Text.Json;
using Qon.Library.Platform.Errors.Twitter;

namespace Qon.Library.Platform.Api.Response.Twitter
{
    // The answers of Twitter's REST API, with the names of their JSON members.

    public sealed record MediaUploadInit(long media_id, string? media_id_string, int expires_after_secs);

    public sealed record MediaUploadFinalize(long media_id, string? media_id_string, int size,
        int expires_after_secs, ImageData? image, VideoData? video);

    public sealed record ImageData(string? image_type, int w, int h);

    public sealed record VideoData(string? video_type);

    public sealed record StatusesUpdate(long id, string? text);
}

namespace Qon.Library.Platform.Api.Twitter.ErrorCode
{
    public enum ErrorCode { InvalidOrExpiredToken = 89 }
}

namespace Qon.Library.Platform.Errors.Twitter
{
    /// <summary>One error in an answer of the REST API.</summary>
    public sealed record RestError(int Code, string? Message)
    {
        sealed record ErrorData(List<RestError>? Errors);

        /// <summary>Empty for a text that lists no errors.</summary>
        public static List<RestError> From(string? json)
        {
            try
            {
                return JsonSerializer.Deserialize<ErrorData>(json ?? "", JsonSerializerOptions.Web)?.Errors ?? [];
            }
            catch (JsonException)
            {
                return [];
            }
        }
    }
}

namespace Qon.Library.Platform.Exceptions.Twitter
{
    /// <summary>A failed request with the errors that its answer lists.</summary>
    public sealed class RestErrorException(HttpErrorException failure) : HttpErrorException(failure.RawErrorMessage, failure.Text)
    {
        public List<RestError> RestErrors { get; } = RestError.From(failure.Text);

        public override string ToString() => RawErrorMessage + string.Join(", ", RestErrors.Select(error => $" [{error.Code}]:{error.Message}"));
    }

    /// <summary>A failed sign-in.</summary>
    public sealed class ApiErrorException(Sdk.ApiError apiError) : Exception(apiError.Message)
    {
        public Sdk.ApiError ApiError => apiError;
        public int Code => apiError.Code;
    }
}
