using System.Security.Cryptography;
using apinetwork;
using Korvexal.Library.Cryptography;
using kx.gameplay.apinetwork;

namespace Zarvo.Tests.net;

public class WireTests
{
    [Theory]
    [InlineData(31, "92C0BF")]
    [InlineData(40, "92C0DA0028")]
    public void Texts_travel_in_the_classic_forms(int length, string start)
    {
        var bytes = new APIAccountlinkCodeGet().PackRequest(new APIAccountlinkCodeGetRequest { userCode = new('x', length) } as RequestBase)!;
        Assert.Equal(start + string.Concat(Enumerable.Repeat("78", length)), Convert.ToHexString(bytes));
    }

    [Fact]
    public void The_cipher_gives_the_known_bytes_and_exactly_the_plain_ones_back()
    {
        var cipher = Define.GetEncript();
        Assert.Equal("a91c02c80644e34f5380320f4b683860", Convert.ToHexStringLower(cipher.Encrypt([0x90])));
        Assert.Equal(48, cipher.Encrypt(new byte[32]).Length);
        Assert.Equal(new byte[32], cipher.Decrypt(cipher.Encrypt(new byte[32])));
        Assert.Throws<CryptographicException>(() => cipher.Decrypt(new byte[5]));

        var standard = StdEncription.GetStandardEncript();
        Assert.Equal([1, 2, 0], standard.Decrypt(standard.Encrypt([1, 2, 0])));
    }

    [Fact]
    public void Nested_records_and_large_times_come_back_unchanged()
    {
        var sent = new MsgTestResponse
        {
            response = [new() { dateValue = 1L << 33,
            objectValue = new() { objectValue = new() { objectValue = new() { strValue = "深い" } } } }]
        };
        var read = PackInterface.UnPackResponse<MsgTestResponse>(PackInterface.PackRequest(sent)!)!.response![0];
        Assert.Equal((1L << 33, "深い"), (read.dateValue, read.objectValue!.objectValue!.objectValue!.strValue));
    }

    [Theory]
    [InlineData("https://storage.example/replay", true)]
    [InlineData("http://127.0.0.1:7840/replay", true)]
    [InlineData("http://127.0.0.1:22/replay", false)]
    [InlineData("http://storage.example/replay", false)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("", false)]
    public void Only_https_and_the_own_server_are_trusted(string url, bool isTrusted)
    {
        using var server = new ServerAddress("http://127.0.0.1:7840");
        Assert.Equal(isTrusted, Define.IsTrustedAddress(url));
    }
}
