/*
 * Shows power as a stack of whole tiles by resizing the fill image and setting the tiling and mask
 * of its material. Initialize finds the image and fixes the tile count; until it succeeds the
 * setters return false. SetPowerRatio turns a fraction into a count for SetPowerTile.
 */
using Zarvo.Engine;

namespace com.tessarunvald.ui.game.hud00;

/// <summary>Draws a number of tiles into the bar of the power gauge.</summary>
public sealed class PowerGauge
{
    /// <summary>The heights of the full bar and of its mask, in units.</summary>
    public const float kBarHeight = 203, kMaskHeight = 273;

    static readonly int kTiling = Shader.Id("_Tiling"), kMaskOffset = Shader.Id("_MaskOffset"), kMaskTiling = Shader.Id("_MaskTiling");

    Image? _fill_image;
    int _power_gauge_count;

    public bool Initialize(Node root_gauge, float power_gauge_count)
    {
        // A count below 1 is refused, so the division in SetPowerTile never meets zero.
        if (power_gauge_count < 1 || IsInitialized()) return false;
        _power_gauge_count = (int)power_gauge_count;
        return HudCOM.Find<Image>(root_gauge, "rotation/gauge_root/fill", out _fill_image);
    }

    public bool IsInitialized() => _fill_image != null;
    public void Terminate() => _fill_image = null;

    public bool SetPowerTile(int tile_count)
    {
        if (_fill_image == null || tile_count < 0 || tile_count > _power_gauge_count) return false;
        var height = kBarHeight / _power_gauge_count * tile_count;
        _fill_image.OwnMaterial.Set(kTiling, tile_count);
        _fill_image.OwnMaterial.Set(kMaskOffset, 0.17f);
        _fill_image.OwnMaterial.Set(kMaskTiling, height / kMaskHeight);
        _fill_image.Rect.Size = new(0, height);
        return true;
    }

    /// <summary>
    /// The cast drops the fraction: with 7 tiles, 0.5 gives 3.5 and so 3 tiles, 87 units high.
    /// </summary>
    public bool SetPowerRatio(double ratio) => ratio is >= 0 and <= 1 && SetPowerTile((int)(_power_gauge_count * ratio));
}
