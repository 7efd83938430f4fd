namespace Zarvo.Server;

/// <summary>The folders of the server's address that hold files instead of answering requests.</summary>
static class Paths
{
    public const string Replays = "replays", Uploads = "uploads", Pages = "pages", Developer = "developer";
}
