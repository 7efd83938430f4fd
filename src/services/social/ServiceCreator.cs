using Qon.Library.Platform.Service;

namespace Qon.Library.Platform;

public enum ServiceType { Facebook, Twitter }

/// <summary>What a sign-in asks for. Only Facebook reads it.</summary>
public enum Permission { PublicProfile, UserFriends, PublishActions }

public enum PostDataType { Png, AnimatedGif, Mp4 }

/// <summary>Makes the services of the social networks.</summary>
public static class ServiceCreator
{
    /// <summary>A new object each time; null for an unknown type.</summary>
    public static IService? Create(ServiceType service) => service switch
    {
        ServiceType.Facebook => new Facebook(),
        ServiceType.Twitter => new Twitter(),
        _ => null,
    };

    /// <summary>Whether players can sign in to this network. Without its settings, what needs it is not offered.</summary>
    public static bool IsConfigured(ServiceType service) => Create(service)?.IsConfigured == true;
}

/// <summary>What the kinds of posts are called in forms and file names; empty for an unknown one.</summary>
public static class PostDataTypeExtensions
{
    static readonly (string MimeType, string Extension)[] kNames = [("image/png", "png"), ("image/gif", "gif"), ("video/mp4", "mp4")];

    public static string ToMimeType(this PostDataType type) => kNames.ElementAtOrDefault((int)type).MimeType ?? "";
    public static string ToExtension(this PostDataType type) => kNames.ElementAtOrDefault((int)type).Extension ?? "";
}
