/*
 * Checks the GIF encoder in two ways: its bytes against the layout of the format, and its pictures
 * by decoding them with SkiaSharp. Picture turns a colour function into a Frame, and Encode sets
 * the options, calls PlayEncoding, adds the frames and calls Finish, in that order.
 */
using gif;
using SkiaSharp;
using Zarvo.Engine;

namespace Zarvo.Tests.render_base;

public class GifTests
{
    [Fact]
    public void An_empty_animation_has_begin_and_end_and_the_encoder_can_start_again()
    {
        var encoder = new Encoder();
        Assert.Equal("not called PlayEncoding()", Assert.Throws<InvalidOperationException>(() =>
            encoder.AddFrame(Picture(2, 2, (_, _) => "#123456"))).Message);
        Assert.Throws<ArgumentException>(() => encoder.PlayEncoding(null));
        for (var i = 0; i < 2; i++)
        {
            var stream = new MemoryStream();
            encoder.PlayEncoding(stream);
            Assert.True(encoder.Finish());
            // The six bytes of the header are followed directly by the closing ";". The size of
            // the screen is missing, because it is only known from a first frame.
            Assert.Equal("GIF89a;"u8, stream.ToArray());
        }
    }

    [Fact]
    public void The_looping_extension_follows_the_palette_and_frames_have_their_delay()
    {
        var bytes = Encode([Picture(2, 2, (_, _) => "#123456")], repeat: 1, dispose: 0, delay: 7);
        // Width and height are 2 each, low byte first, and 0xF7 announces a palette of 256
        // colours. It starts at byte 13 and takes 256 * 3 = 768 bytes, so the next block is at
        // 781.
        Assert.Equal([2, 0, 2, 0, 0xF7, 0, 0], bytes[6..13]);
        // In order: the looping block with count 1, the control block with delay 7, and the image
        // block for 2 by 2 pixels without a palette of its own.
        byte[] expected = [0x21, 0xFF, 11, .. "NETSCAPE2.0"u8, 3, 1, 1, 0, 0, 0x21, 0xF9, 4, 0, 7, 0, 0, 0, 0x2C, 0, 0, 0, 0, 2, 0, 2, 0, 0, 8];
        Assert.Equal(expected, bytes[781..(781 + expected.Length)]);
        // With repeat at -1 the looping block is left out, and the control block, 0x21 0xF9,
        // follows the palette.
        Assert.Equal(0x21, Encode([Picture(2, 2, (_, _) => "#123456")])[781]);
        Assert.Equal(0xF9, Encode([Picture(2, 2, (_, _) => "#123456")])[782]);
    }

    // The picture is large and detailed enough to fill the table of codes several times.
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Decoders_see_the_frames_in_their_colours(bool sharesColours)
    {
        Frame[] frames = [.. Enumerable.Range(0, 3).Select(i =>
            Picture(160, 120, (x, y) => new((x * 7 + y * i) % 160 / 160f, y / 120f, (x * y + i * 50) % 97 / 97f)))];
        var bytes = Encode(frames, sharesColours);
        using var codec = SKCodec.Create(new MemoryStream(bytes));
        Assert.Equal((160, 120, 3), (codec.Info.Width, codec.Info.Height, codec.FrameCount));
        for (var i = 0; i < 3; i++)
        {
            using var bitmap = new SKBitmap(new SKImageInfo(160, 120, SKColorType.Rgba8888, SKAlphaType.Unpremul));
            Assert.Equal(SKCodecResult.Success, codec.GetPixels(bitmap.Info, bitmap.GetPixels(), new(i)));
            // This is the mean difference per byte. It can't be zero, since the frames have more
            // colours than a palette holds.
            var difference = frames[i].GetPixels()!.Zip(bitmap.GetPixelSpan().ToArray(), (a, b) => Math.Abs(a - b)).Average();
            Assert.InRange(difference, 0, 12);
        }
    }

    [Fact]
    public void A_frame_is_turned_upside_down_and_other_sizes_are_refused()
    {
        var frame = Picture(1, 3, (_, y) => y == 0 ? "#FF0000" : "#000000");
        frame.VerticalFlip();
        // A pixel has four bytes, so 0, 4 and 8 are the red values of the three rows. Red has
        // moved from the first row to the last.
        Assert.Equal([0, 0, 255], new[] { 0, 4, 8 }.Select(i => (int)frame.GetPixels()![i]));
        Assert.Throws<ArgumentException>(() => Encode([frame, Picture(2, 2, (_, _) => "#000000")]));
    }

    static Frame Picture(int width, int height, Func<int, int, Colour> colour)
    {
        var texture = new Texture(width, height);
        // With a width of 160, index 165 is x = 5, y = 1.
        for (var i = 0; i < width * height; i++) texture[i] = colour(i % width, i / width);
        var frame = new Frame();
        frame.Initialize(texture);
        return frame;
    }

    static byte[] Encode(Frame[] frames, bool sharesColours = true, int repeat = -1, int dispose = 1, int delay = 0)
    {
        var stream = new MemoryStream();
        var encoder = new Encoder();
        encoder.SetUseColorTable(sharesColours);
        encoder.SetRepeat(repeat);
        encoder.SetDispose(dispose);
        encoder.SetDelay(delay);
        encoder.SetQuality(1);
        encoder.PlayEncoding(stream);
        foreach (var frame in frames) encoder.AddFrame(frame);
        encoder.Finish();
        return stream.ToArray();
    }
}
