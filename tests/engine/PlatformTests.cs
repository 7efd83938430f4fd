using Zarvo.Engine;

namespace Zarvo.Tests.engine;

public class PlatformTests
{
    [Theory]
    [InlineData("https://example.com/a?b=1", true)]
    [InlineData("mailto:a@example.com?subject=x", true)]
    [InlineData("http://example.com/", false)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("/usr/bin/true", false)]
    [InlineData("", false)]
    public void Opens_pages_and_mails_only(string address, bool isOpened) => Assert.Equal(isOpened, Platform.OpenAddress(address));
}
