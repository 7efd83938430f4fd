/*
 * Sends web requests to small servers on this machine and checks status, body and error text. Most
 * tests talk to Echo, which returns what it was sent, while the proxy and certificate tests listen
 * on a bare TcpListener. A request is created first and ends during a later app.Step, so TimeOut,
 * SizeLimit and Abort are set in between. Where Worker.IsImmediate is switched off, a step no
 * longer waits for the answer, and the test polls instead.
 */
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using Zarvo.Engine;
using WebRequest = Zarvo.Engine.WebRequest;

namespace Zarvo.Tests.engine;

public class WebRequestTests
{
    /// <summary>Answers each request with its method, path, header "x-name", content type and body. "/slow" never gets an answer.</summary>
    sealed class Echo : LocalServer
    {
        protected override void Answer(HttpListenerRequest request, HttpListenerResponse response)
        {
            var path = request.Url!.AbsolutePath;
            // Returning without closing the response leaves the caller waiting, which the tests of
            // time-outs and aborting depend on.
            if (path == "/slow") return;
            using var body = new StreamReader(request.InputStream);
            response.StatusCode = path == "/missing" ? 404 : 200;
            response.Headers["x-kind"] = "echo";
            var text = $"{request.HttpMethod} {path} {request.Headers["x-name"]} {request.ContentType} {body.ReadToEnd()}";
            // The false lets the answer be sent without blocking this thread until the caller has
            // read it.
            response.Close(Encoding.UTF8.GetBytes(text), false);
        }
    }

    /// <summary>A proxy that is used for this machine too, like the one that "http_proxy" names.</summary>
    sealed class ProxyForAll(Uri address) : IWebProxy
    {
        public ICredentials? Credentials { get; set; }
        public Uri GetProxy(Uri destination) => address;
        /// <summary>
        /// As no host is bypassed here, a request to this machine stays off the proxy only if
        /// WebRequest itself sees to that.
        /// </summary>
        public bool IsBypassed(Uri host) => false;
    }

    [Fact]
    public void Sends_headers_and_body_and_gives_the_whole_answer()
    {
        using var server = new Echo();
        using var app = App.WithoutWindow();
        var post = WebRequest.Post(server.Address + "play", "hole"u8.ToArray()).Header("x-name", "Mia").Header("Content-Type", "text/plain");
        var missing = WebRequest.Get(server.Address + "missing");
        // Creating a request does not finish it. The step below does, for both requests at once.
        Assert.False(post.Done);
        app.Step();
        Assert.Equal((true, false, 200, "POST /play Mia text/plain hole"),
            (post.Done, post.Failed, post.Status, Encoding.UTF8.GetString(post.Bytes)));
        // The server sets "x-kind", so this also shows that headers are found whatever their case.
        Assert.Equal("echo", post.Headers["X-Kind"]);
        // A 404 is still an answer: Failed stays false and Status tells what happened.
        Assert.Equal((false, 404), (missing.Failed, missing.Status));
    }

    [Fact]
    public void The_proxy_gets_the_requests_for_other_machines_only()
    {
        using var server = new Echo();
        using var proxy = new TcpListener(IPAddress.Loopback, 0);
        proxy.Start();
        // The default proxy is shared by the whole process. It is put back in the finally block,
        // or later requests would go to a listener that is gone.
        var system = HttpClient.DefaultProxy;
        HttpClient.DefaultProxy = new ProxyForAll(new($"http://{proxy.LocalEndpoint}"));
        try
        {
            using var app = App.WithoutWindow();
            var near = WebRequest.Get(server.Address + "play");
            near.TimeOut = 5;
            app.Step();
            // Pending is false as long as nobody has connected, so the near request reached Echo
            // without touching the proxy.
            Assert.Equal((200, false), (near.Status, proxy.Pending()));

            Worker.IsImmediate = false; // the proxy never answers
            var far = WebRequest.Get("https://far.invalid/");
            app.Step();
            // The connection is made outside the step, so the test waits up to five seconds for
            // it. The name "far.invalid" cannot be resolved, so only a request that is handed to
            // the proxy gets this far.
            Assert.True(SpinWait.SpinUntil(proxy.Pending, 5000));
            far.Abort();
        }
        finally { HttpClient.DefaultProxy = system; }
    }

    [Fact]
    public void Always_ends_and_says_why_there_is_no_answer()
    {
        using var server = new Echo();
        using var app = App.WithoutWindow();
        var late = WebRequest.Get(server.Address + "slow");
        late.TimeOut = 0.05f;
        var aborted = WebRequest.Get(server.Address + "slow");
        aborted.Abort();
        var large = WebRequest.Get(server.Address + "large");
        // Echo's answer begins with "GET /large", which is already longer than three bytes.
        large.SizeLimit = 3;
        var open = WebRequest.Get("http://example.com/");
        var nonsense = WebRequest.Get("http://[");
        var nobody = WebRequest.Get("https://localhost:1/");
        app.Step();
        WebRequest[] all = [late, aborted, large, open, nonsense, nobody];
        Assert.All(all, request => Assert.True(request.Done && request.Failed && request.Bytes.Length == 0));
        // The errors are compared by position, so the order in the array has to match this list.
        // The last request is left out because just its failure and its status of 0 are checked.
        Assert.Equal(["timed out", "aborted", "too long", "not an https address", "not an https address"], all[..5].Select(request => request.Error));
        Assert.Equal(0, nobody.Status);
    }

    [Fact]
    public void Steps_go_on_while_it_waits_and_it_can_be_aborted()
    {
        using var server = new Echo();
        using var app = App.WithoutWindow();
        Worker.IsImmediate = false; // as with a window
        var request = WebRequest.Get(server.Address + "slow");
        app.Step(3);
        Assert.False(request.Done);
        request.Abort();
        // Abort does not promise that the request is done at once, so steps go on until it is, for
        // five seconds at most.
        Assert.True(SpinWait.SpinUntil(() => { app.Step(); return request.Done; }, 5000));
        Assert.Equal("aborted", request.Error);
    }

    [Theory]
    [InlineData(true, "localhost", true)]
    [InlineData(false, "localhost", false)]
    [InlineData(true, "example.com", false)]
    public void Trusts_a_home_made_certificate_only_when_told_and_only_for_its_name(bool isTold, string name, bool isAnswered)
    {
        using var folder = new TemporaryFolder();
        using var key = RSA.Create(2048);
        var request = new CertificateRequest($"CN={name}", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);
        var names = new SubjectAlternativeNameBuilder();
        names.AddDnsName(name);
        request.CertificateExtensions.Add(names.Build());
        // The day on either side keeps the certificate valid whatever the time of day or zone.
        using var certificate = request.CreateSelfSigned(DateTimeOffset.Now.AddDays(-1), DateTimeOffset.Now.AddDays(1));
        // This export holds the certificate without its private key. The server below uses the
        // object in memory, which has the key.
        File.WriteAllBytes(folder.File("home.crt"), certificate.Export(X509ContentType.Cert));

        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var serving = Task.Run(async () =>
        {
            using var caller = await listener.AcceptTcpClientAsync();
            await using var stream = new SslStream(caller.GetStream());
            await stream.AuthenticateAsServerAsync(certificate);
            // A caller that refuses the certificate sends no request, so the read may give 0 or
            // throw. The length of 2 in the answer matches "hi".
            if (await stream.ReadAsync(new byte[4096]) > 0) await stream.WriteAsync("HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\nhi"u8.ToArray());
        });

        using var app = App.WithoutWindow(options: StartOptions.Parse(isTold ? ["--trust", folder.File("home.crt")] : []));
        var call = WebRequest.Get($"https://localhost:{((IPEndPoint)listener.LocalEndpoint).Port}/");
        app.Step();
        Assert.Equal((!isAnswered, isAnswered ? 200 : 0), (call.Failed, call.Status));
        // When the caller refuses, the serving task may fail after the test has ended. Reading its
        // exception marks it as observed, and nothing waits for the task.
        _ = serving.ContinueWith(task => task.Exception);
    }
}
