/*
 * Tests the signing of requests, the sign-in through a browser and the posting of media for both
 * services. A scripted server plays the network and keeps its calls, and a hook on OpenPage plays
 * the browser. SignIn and Post step the app until the callbacks have run, then the tests compare
 * the recorded calls with what the service should have sent. The settings of the services are
 * static, so each test starts from saved values and gives them back at the end.
 */
using System.Text.RegularExpressions;
using System.Web;
using Qon.Library.Platform;
using Qon.Library.Platform.OAuth1;
using Qon.Library.Platform.PostResult;
using Qon.Library.Platform.Sdk;
using Qon.Library.Platform.Service;
using Zarvo.Engine;
using Zarvo.Tests.net;
using Facebook = Qon.Library.Platform.Service.Facebook;
using Twitter = Qon.Library.Platform.Service.Twitter;

namespace Zarvo.Tests.services;

public sealed class SocialTests : IDisposable
{
    /// <summary>
    /// These are nine bytes, which the INIT call below must announce as total_bytes=9.
    /// </summary>
    static readonly byte[] png = [0x89, 0x50, 0x4E, 0x47, 0x0D, 0x0A, 0x1A, 0x0A, 1];

    readonly App app = App.WithoutWindow();
    /// <summary>
    /// Field initialisers run before the constructor body, so this holds the return address from
    /// before the constructor changes it.
    /// </summary>
    readonly (ITwitterSdk, IFacebookSdk, string, Func<string, bool>) before =
        (Twitter.Sdk, Facebook.Sdk, BrowserSignIn.ReturnAddress, BrowserSignIn.OpenPage);
    readonly HttpClient browser = new(new SocketsHttpHandler { UseProxy = false });

    public SocialTests()
    {
        // This server is started only to learn a free address. It is disposed when the constructor
        // ends, so that the sign-in can listen there itself.
        using var free = new ScriptedServer(_ => "");
        BrowserSignIn.ReturnAddress = free.Address;
    }

    public void Dispose()
    {
        (Twitter.Sdk, Facebook.Sdk, BrowserSignIn.ReturnAddress, BrowserSignIn.OpenPage) = before;
        browser.Dispose();
        app.Dispose();
    }

    /// <summary>
    /// Both headers give the first text the same signature. The second one contains parentheses and
    /// an asterisk, and there the two signatures differ, so the classes cannot replace each other.
    /// </summary>
    [Theory]
    [InlineData("Hole in one!", "QulOR7qjdi/LuEINpa68CMKRfaA=", "QulOR7qjdi/LuEINpa68CMKRfaA=")]
    [InlineData("Nice (shot) *", "JcVhA40yzmavqHsNL6eIfnNfECk=", "Z2jHnEmt8pBcdarWaGNb1Bmh4uU=")]
    public void Requests_are_signed(string status, string general, string twitter)
    {
        const string url = "https://api.example.test/1.1/statuses/update.json";
        var fields = new Dictionary<string, string> { ["status"] = status };
        // Timestamp and nonce are part of what is signed, so they are fixed here; otherwise the
        // signature would change with each run.
        Assert.Equal(
            $"OAuth oauth_consumer_key=\"ck\", oauth_nonce=\"1E208\", oauth_signature=\"{Uri.EscapeDataString(general)}\", " +
            "oauth_signature_method=\"HMAC-SHA1\", oauth_timestamp=\"1528000000\", oauth_token=\"tk\", oauth_version=\"1.0\"",
            new Header("ck", "cs", "tk", "ts") { Timestamp = "1528000000", Nonce = "1E208" }.Generate("POST", url, fields));
        Assert.Contains(
            Uri.EscapeDataString(twitter),
                new TwitterHeader("ck", "cs", "tk", "ts") { Timestamp = "1528000000", Nonce = "1E208" }.Generate("POST", url, fields));
    }

    [Theory]
    [InlineData(ServiceType.Facebook)]
    [InlineData(ServiceType.Twitter)]
    public void Without_settings_a_sign_in_fails_at_once(ServiceType type)
    {
        var service = ServiceCreator.Create(type)!;
        Exception? failure = null;
        // The app is not stepped before the check, so the error callback must have run by the time
        // Connect returns.
        service.Connect([Permission.PublishActions], _ => Assert.Fail(), error => failure = error);
        Assert.Equal((false, false, true), (service.IsConfigured, service.HasConnected, failure != null));
    }

    [Fact]
    public void Twitter_signs_in_through_the_browser_and_posts_in_four_signed_steps()
    {
        // The last answer holds both media_id and id, so it serves the three upload calls and the
        // status update alike. A status with "again" in its text gets the refusal with two errors.
        using var network = new ScriptedServer(call => call.Path switch
        {
            "/oauth/request_token" => "oauth_token=first&oauth_token_secret=s",
            "/oauth/access_token" => "oauth_token=tk&oauth_token_secret=ts&user_id=5",
            "/1.1/statuses/update.json" when call.Text.Contains("again") =>
                new ScriptedServer.Reply("""{"errors":[{"code":453,"message":"No"},{"code":89,"message":"Old"}]}"""u8.ToArray(), 403),
            _ => """{"media_id":12,"id":34}""",
        });
        var address = network.Address.TrimEnd('/');
        Twitter.Sdk = new DesktopTwitter(new() { ApiAddress = address, UploadAddress = address, ConsumerKey = "ck", ConsumerSecret = "cs" });
        // The page's own token goes back with the verifier, as the sign-in must recognise the
        // answer as belonging to its request.
        var service = SignIn(ServiceType.Twitter, page => $"oauth_token={page["oauth_token"]}&oauth_verifier=v");

        Assert.True(Post(service, PostDataType.Png, "Nice (shot) *").Success);
        // The first two calls are the token requests of the sign-in. The four after them are INIT,
        // APPEND, FINALIZE and the status update.
        var steps = network.Calls[2..];
        Assert.Equal(
            ["command=INIT&total_bytes=9&media_type=image%2Fpng", "command=FINALIZE&media_id=12", "status=Nice+%28shot%29+%2A&media_ids=12"],
            [steps[0].Text, steps[2].Text, steps[3].Text]);
        // The option (?s) lets a dot match line breaks too, since the multipart body spans several
        // lines.
        Assert.Matches("(?s)APPEND.*segment_index.*image/png.*filename=media.png", steps[1].Text);
        foreach (var step in steps)
        {
            var header = step.Headers["Authorization"]!;
            // The APPEND call has a multipart body, whose fields are not signed, so it is checked
            // with an empty form. The other bodies are decoded first, because Generate takes plain
            // values.
            var form = HttpUtility.ParseQueryString(step == steps[1] ? "" : step.Text);
            // The nonce and time are read from the header that was sent, so the same signature can
            // be computed again. The token is tk with the secret ts, which shows that the first,
            // temporary pair was exchanged.
            var expected = new TwitterHeader("ck", "cs", "tk", "ts") { Timestamp = Field("timestamp"), Nonce = Field("nonce") };
            Assert.Equal(expected.Generate("POST", address + step.Path, form.AllKeys.ToDictionary(name => name!, name => form[name]!)), header);

            string Field(string name) => Regex.Match(header, $"oauth_{name}=\"(.*?)\"").Groups[1].Value;
        }

        // A refused post still arrives through the success callback, with Success false and both
        // errors joined in the result. The error callback would fail the test in Post.
        var refused = (Qon.Library.Platform.PostResult.Twitter)Post(service, PostDataType.AnimatedGif, "again");
        Assert.Equal((false, "HTTP 403 [453]:No,  [89]:Old"), (refused.Success, refused.Result.ToString()));
    }

    [Fact]
    public void Facebook_signs_in_through_the_browser_and_posts_a_picture()
    {
        // Only the path for videos is refused. Every other call gets the token as its answer,
        // including the picture post, for which this counts as success.
        using var network = new ScriptedServer(call => call.Path == "/me/videos" ? new ScriptedServer.Reply([], 400) : """{"access_token":"tk"}""");
        Facebook.Sdk = new DesktopFacebook { AppId = "1", SignInAddress = "https://example.test", GraphAddress = network.Address.TrimEnd('/') };
        // The scope of the page is sent back as the code, so one look at the first call shows that
        // the right permission was asked for and that the code was passed on.
        var service = SignIn(ServiceType.Facebook, page => $"state={page["state"]}&code={page["scope"]}");
        Assert.EndsWith("code=publish_actions", network.Calls[0].Text);
        // A connection belongs to the service object that made it; a newly created one starts
        // without.
        Assert.False(ServiceCreator.Create(ServiceType.Facebook)!.HasConnected);

        Assert.True(Post(service, PostDataType.Png, "Look").Success);
        Assert.Equal(("/me/photos", "Bearer tk"), (network.Calls[1].Path, network.Calls[1].Headers["Authorization"]));
        Assert.Matches("(?s)image/png.*name=source; filename=data.png.*name=caption.*Look", network.Calls[1].Text);
        Assert.False(Post(service, PostDataType.Mp4, "Look").Success);
    }

    /// <param name="answer">Gets the query of the sign-in page, and returns the query with which the browser comes back from there.</param>
    IService SignIn(ServiceType type, Func<System.Collections.Specialized.NameValueCollection, string> answer)
    {
        // The second request starts only after the first has ended, so the false answer surely
        // comes first. It carries no state or token of the page. Nobody waits for the tasks here,
        // as the loop below steps the app until the service is connected.
        BrowserSignIn.OpenPage = page =>
        {
            // A request from a stranger comes first, and must be ignored.
            browser.GetAsync(BrowserSignIn.ReturnAddress + "?code=stolen&oauth_verifier=stolen")
                .ContinueWith(_ => browser.GetAsync($"{BrowserSignIn.ReturnAddress}?{answer(HttpUtility.ParseQueryString(new Uri(page).Query))}"));
            return true;
        };
        var service = ServiceCreator.Create(type)!;
        service.Connect([Permission.PublishActions], null, error => Assert.Fail(error.Message));
        // The loop gives up after 1000 rounds with pauses of 5 ms, that is after at least five
        // seconds. The app must be stepped in between, or the sign-in would not get on.
        for (var i = 0; i < 1000 && !service.HasConnected; i++, Thread.Sleep(5)) app.Step();
        Assert.True(service.HasConnected);
        return service;
    }

    /// <summary>
    /// The same bytes are sent for each type, so the type alone decides the path and the declared
    /// format. The result is null if no callback has run within the six steps.
    /// </summary>
    IResult Post(IService service, PostDataType type, string message)
    {
        IResult? result = null;
        service.PostData(type, message, png, posted => result = posted, error => Assert.Fail(error.Message));
        app.Step(6);
        return result!;
    }
}
