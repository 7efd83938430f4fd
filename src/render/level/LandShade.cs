using Zarvo.Engine;

namespace com.tessarunvald.renderer.level;

/// <summary>
/// What no vertex can hold: the soft shade in corners and behind hills, and where the shore runs. It is baked into a picture of
/// the whole grid, seen from above, that the materials of ground, walls and sea share. Red is the height of the ground, green
/// the light on it, blue the nearness of the shore, alpha how steep it is, and on the sea how much shadow the land throws there. Slopes are
/// rounded, so that hills look soft.
/// </summary>
sealed class LandShade
{
    public static readonly int Id = Shader.Id("_Shade");

    /// <summary>What full red, green and blue stand for: world units, times the light on flat ground, and world units again.</summary>
    const float kHeight = 16, kLight = 1.5f, kShore = 4;
    /// <summary>Empty places around the land, so that loops over neighbours need not look for its border.</summary>
    const int kMargin = 32;

    // The sun stands above and behind: for each unit down, its light goes on by this towards +x and +z.
    const float kAcross = 0.55f, kAlong = 0.75f;
    const float kShadowStep = 0.25f;

    /// <summary>Over how many places slopes are rounded, and from what difference between two places on there is a cliff.</summary>
    const int kSoft = 5;
    const float kCliff = 0.3f;

    readonly Texture picture_;
    readonly Vec2 scale_, origin_;
    // Only the land and its shore are worked out: a rectangle of the picture.
    readonly int left_, front_, width_, depth_, row_;
    readonly float[] heights_;
    readonly float highest_;
    // In eight directions where to look for higher ground, and how steep one unit of it is from there.
    readonly (int Offset, float Slope)[][] rounds_;
    readonly int[] shadow_, shadowOnSea_;

    /// <param name="size">The size of the grid in the world. Its first tile lies around zero.</param>
    LandShade(Texture picture, Vec2 size, Vec2 tile, Vec3 min, Vec3 max)
    {
        picture_ = picture;
        scale_ = new(picture.Width / size.X, picture.Height / size.Y);
        origin_ = tile * 0.5f;
        left_ = Math.Max((int)((min.X + origin_.X - kShore) * scale_.X), 0);
        front_ = Math.Max((int)((min.Z + origin_.Y - kShore) * scale_.Y), 0);
        width_ = Math.Max(Math.Min((int)((max.X + origin_.X + kShore) * scale_.X), picture.Width) - left_, 0);
        depth_ = Math.Max(Math.Min((int)((max.Z + origin_.Y + kShore) * scale_.Y), picture.Height) - front_, 0);
        row_ = width_ + 2 * kMargin;
        heights_ = new float[row_ * (depth_ + 2 * kMargin)];
        highest_ = max.Y;
        rounds_ = [.. Enumerable.Range(0, 8).Select(i => i * MathF.PI / 4).Select(turn => ((float[])[0.3f, 0.7f, 1.3f, 2.2f]).Select(reach =>
            (Offset(MathF.Cos(turn) * reach, MathF.Sin(turn) * reach), 1 / reach)).ToArray())];
        shadowOnSea_ = [.. Enumerable.Range(1, 3).Select(i => Offset(-kAcross * 0.9f * i, -kAlong * 0.9f * i))];
        shadow_ = [.. Enumerable.Range(1, (int)(kMargin / (scale_.Y * kAlong * kShadowStep)))
            .Select(i => Offset(-kAcross * kShadowStep * i, -kAlong * kShadowStep * i))];
    }

    public static void Bake(Texture picture, Vec3[]?[] ground, Vec2 size, Vec2 tile)
    {
        Vec3 min = new(size.X, 0, size.Y), max = Vec3.Zero;
        foreach (var vertices in ground)
        {
            foreach (var point in vertices ?? [])
            {
                min = Vec3.Min(min, point);
                max = Vec3.Max(max, point);
            }
        }
        var shade = new LandShade(picture, size, tile, min, max);
        foreach (var vertices in ground)
            for (var i = 0; i + 2 < (vertices?.Length ?? 0); i += 3)
                shade.Draw(shade.ToPlace(vertices![i]), shade.ToPlace(vertices[i + 1]), shade.ToPlace(vertices[i + 2]));
        shade.Paint();
    }

    int Offset(float x, float z) => (int)MathF.Round(x * scale_.X) + (int)MathF.Round(z * scale_.Y) * row_;

    /// <summary>Turns a point of the world into a place of the picture. The height stays.</summary>
    Vec3 ToPlace(Vec3 point) => new((point.X + origin_.X) * scale_.X - left_, point.Y, (point.Z + origin_.Y) * scale_.Y - front_);

    /// <summary>Enters the heights of a triangle of the ground.</summary>
    void Draw(Vec3 a, Vec3 b, Vec3 c)
    {
        Vec3 ab = b - a, ac = c - a, min = Vec3.Min(a, Vec3.Min(b, c)), max = Vec3.Max(a, Vec3.Max(b, c));
        var area = ab.X * ac.Z - ac.X * ab.Z;
        if (area == 0)
            return;
        int right = Math.Min((int)max.X, width_), back = Math.Min((int)max.Z, depth_);
        for (var z = Math.Max((int)min.Z, 0); z < back; z++)
            for (var x = Math.Max((int)min.X, 0); x < right; x++)
            {
                float across = x + 0.5f - a.X, along = z + 0.5f - a.Z;
                float u = (across * ac.Z - ac.X * along) / area, v = (ab.X * along - across * ab.Z) / area;
                if (u >= -1e-4f && v >= -1e-4f && u + v <= 1.0001f)
                    heights_[x + kMargin + (z + kMargin) * row_] = a.Y + ab.Y * u + ac.Y * v;
            }
    }

    void Paint()
    {
        var shore = MeasureShore();
        var pixels = new byte[picture_.Width * picture_.Height * 4];
        // The sea is as bright as flat ground, so that no edge of the land is darker.
        for (var i = 1; i < pixels.Length; i += 4)
            pixels[i] = ToByte(1 / kLight);
        // The player waits for this, so all cores take part.
        Parallel.For(0, depth_, z =>
        {
            for (var x = 0; x < width_; x++)
                Paint(x + kMargin + (z + kMargin) * row_, shore, pixels.AsSpan((x + left_ + (z + front_) * picture_.Width) * 4, 4));
        });
        picture_.SetPixels(pixels);
    }

    void Paint(int index, float[] shore, Span<byte> pixel)
    {
        pixel[0] = ToByte(heights_[index] / kHeight);
        pixel[2] = ToByte(1 - shore[index] / kShore);
        if (heights_[index] == 0)
        {
            pixel[3] = ToByte(shadowOnSea_.Count(offset => heights_[index + offset] > 0) / (float)shadowOnSea_.Length);
            return;
        }
        float across = Rise(index, 1), along = Rise(index, row_);
        pixel[1] = ToByte(Light(index) * (1 + 1.1f * (across * kAcross + along * kAlong)) / kLight);
        pixel[3] = ToByte(MathF.Sqrt(across * across + along * along) * 2);
    }

    /// <summary>How much the ground rises in a direction, around a place.</summary>
    float Rise(int index, int towards)
    {
        // Nearly all ground is flat.
        if (heights_[index + kSoft * towards] == heights_[index] && heights_[index - kSoft * towards] == heights_[index])
            return 0;
        return (Sum(towards) - Sum(-towards)) / (kSoft * (kSoft + 1)) * scale_.X;

        float Sum(int step)
        {
            float sum = 0, height = heights_[index];
            for (int i = 1, at = index + step; i <= kSoft; i++, at += step)
            {
                // Cliffs are no slopes: they count as if the ground went on.
                if (MathF.Abs(heights_[at] - height) < kCliff)
                    height = heights_[at];
                else
                    step = 0;
                sum += height;
            }
            return sum;
        }
    }

    /// <summary>How much of the sky and of the sun reaches the ground, from 0 to 1.</summary>
    float Light(int index)
    {
        var height = heights_[index] + 0.02f;
        if (height >= highest_)
            return 1;
        var hidden = 0f;
        foreach (var way in rounds_)
        {
            var rise = 0f;
            foreach (var (offset, slope) in way)
                rise = MathF.Max(rise, (heights_[index + offset] - height) * slope);
            if (rise > 0)
                hidden += rise / MathF.Sqrt(1 + rise * rise);
        }
        var shadow = 0f;
        var up = height;
        foreach (var offset in shadow_)
        {
            up += kShadowStep;
            if (up > highest_ + kShadowStep)
                break;
            // The further away, the softer its edge.
            if (heights_[index + offset] - up is > -1 and var over)
                shadow = MathF.Max(shadow, over / (0.15f + (up - height) * 0.35f) + 0.5f);
        }
        return (1 - hidden / rounds_.Length) * (1 - 0.5f * MathF.Min(shadow, 1));
    }

    /// <summary>How far each place in the sea is from the land, nearly: two passes with the steps of a chess king.</summary>
    float[] MeasureShore()
    {
        float side = 1 / scale_.X, corner = side * 1.4142f;
        var away = Array.ConvertAll(heights_, height => height > 0 ? 0 : kShore);
        for (var i = row_ + 1; i < away.Length; i++)
            Near(i, -1, -row_, -row_ - 1, -row_ + 1);
        for (var i = away.Length - row_ - 2; i >= 0; i--)
            Near(i, 1, row_, row_ + 1, row_ - 1);
        return away;

        void Near(int i, int beside, int below, int left, int right)
        {
            if (away[i] > 0)
                away[i] = MathF.Min(away[i],
                    MathF.Min(MathF.Min(away[i + beside], away[i + below]) + side, MathF.Min(away[i + left], away[i + right]) + corner));
        }
    }

    static byte ToByte(float part) => (byte)(Math.Clamp(part, 0, 1) * 255 + 0.5f);
}
