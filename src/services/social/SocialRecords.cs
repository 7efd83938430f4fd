namespace Qon.Library.Platform.Session
{
    /// <summary>A sign-in at one network.</summary>
    public abstract class Session
    {
        public abstract ServiceType Service { get; }
    }

    public sealed class Twitter(Sdk.TwitterSession session) : Session
    {
        public override ServiceType Service => ServiceType.Twitter;
        public Sdk.TwitterSession Session => session;
    }

    public sealed class Facebook(Sdk.AccessToken accessToken) : Session
    {
        public override ServiceType Service => ServiceType.Facebook;
        public Sdk.AccessToken AccessToken => accessToken;
    }
}

namespace Qon.Library.Platform.PostResult
{
    /// <summary>What became of a post that reached the network.</summary>
    public interface IResult
    {
        bool Success { get; }
    }

    /// <param name="Result">The status that was made, or the exception of the request that failed.</param>
    public sealed record Twitter(bool Success, object Result) : IResult;

    public sealed record Facebook(bool Success, Sdk.GraphResult Result) : IResult;
}

namespace Qon.Library.Platform.Extensions.Facebook
{
    /// <summary>What Facebook calls the permissions.</summary>
    public static class PermissionExtensions
    {
        static readonly string[] kNames = ["public_profile", "user_friends", "publish_actions"];

        public static string ToName(this Permission permission) => kNames.ElementAtOrDefault((int)permission) ?? "";
        public static bool ToWithPublish(this Permission permission) => permission == Permission.PublishActions;
    }
}
