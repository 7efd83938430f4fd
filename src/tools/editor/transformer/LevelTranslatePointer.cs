using com.tessarunvald.level;
using hid.touch;

namespace com.tessarunvald.ui;

/// <summary>Measures a drag in whole tiles.</summary>
public sealed class LevelTranslatePointer : GesturePointer
{
    TilePoint prev_translate_point_;

    /// <summary>The pending step, from the tile that the finger left to the one it is on.</summary>
    public TilePoint translation_point { get; private set; }

    protected override void Subscribe()
    {
        hid.BeganPanEvent += pan => camera_work.ScreenToTilePoint(pan.start_position, out prev_translate_point_);
        hid.RecognizingPanEvent += OnRecognizingPan;
    }

    void OnRecognizingPan(GesturePan pan)
    {
        if (!enabled || !camera_work.ScreenToTilePoint(pan.start_position, out var tile) || tile.Equal(prev_translate_point_)) return;
        translation_point = tile - prev_translate_point_;
        prev_translate_point_ = tile;
        is_pending = true;
    }
}
