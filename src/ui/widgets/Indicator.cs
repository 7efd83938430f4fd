/*
 * Runs a light through the images of a loaded template. LoadRequest asks for the template,
 * WaitLoading collects its images, and Process then applies the waiting placement requests and,
 * while started, moves the light. Placing and starting may come before the template is there,
 * because these calls only store what Process uses later. Stop darkens the images at once but
 * leaves the spinner where it is.
 */
using kx.resource;
using Zarvo.Engine;

namespace com.gui;

/// <summary>The spinner that is shown while something loads: eleven images, lit one after the other.</summary>
public class Indicator : Component
{
    public const string PrefabName = "ui/bundle/indicator/indicator_root", IndicatorNameBase = "indicator";
    public const int MaxIndicator = 11;
    /// <summary>The time between two images, in seconds.</summary>
    public const float IndicatorSpriteInterval = 0.1f;

    Image[] indicator_list_ = [];
    Instance<Node>? prefab_;
    RectNode? instance_;
    /// <summary>
    /// The image to light next, and the one that is lit now, or -1 for none. Process switches
    /// images only while the two differ.
    /// </summary>
    int set_sprite_pos_, now_sprite_pos_ = -1;
    float timer_;

    // Requests that wait for the next update.
    RectNode? set_parent_value_;
    Vec2 set_offset_value_;
    float? set_scale_value_;

    public bool start { get; private set; }

    public void Start() => start = true;

    public void Stop()
    {
        start = false;
        set_sprite_pos_ = 0;
        now_sprite_pos_ = -1;
        foreach (var image in indicator_list_) image.Enabled = false;
    }

    /// <summary>
    /// Null withdraws a request that still waits; it does not detach the spinner.
    /// </summary>
    public bool SetParent(RectNode? parent)
    {
        set_parent_value_ = parent;
        return true;
    }

    /// <summary>False before the template has loaded.</summary>
    public bool SetParentDirect(Node? parent)
    {
        instance_?.SetParent(parent, keepWorld: false);
        return instance_ != null;
    }

    /// <summary>
    /// The offset is added to the current position once and then cleared. A second call before the
    /// next update replaces the first: 5 and then 3 move it by 3, not by 8.
    /// </summary>
    public void SetOffset(Vec2 offset) => set_offset_value_ = offset;
    public void SetScale(float scale) => set_scale_value_ = scale;

    protected override bool LoadRequest() => (prefab_ = Api.LoadRequest<Node>(PrefabName, ResourceErrorAction.Title, null)) != null;

    protected override bool WaitLoading()
    {
        if (prefab_ is not { load_finish: true, load_failed: false } || prefab_.GetInstance() is not RectNode root) return false;
        var images = new Image[MaxIndicator];
        for (var i = 0; i < MaxIndicator; i++)
        {
            if (!root.TryFindAny<Image>($"{IndicatorNameBase}{i + 1}", out var image)) return false;
            images[i] = image;
        }
        // Set only when all the images, numbered from 1, have been found, so that Process never
        // meets an instance with an incomplete list.
        instance_ = root;
        indicator_list_ = images;
        return true;
    }

    protected override void Process()
    {
        if (!instance_.Exists()) return;
        if (set_parent_value_ != null) SetParentDirect(set_parent_value_);
        instance_.Anchored += set_offset_value_;
        if (set_scale_value_ is { } scale) instance_.Scale = new(scale, scale, instance_.Scale.Z);
        set_parent_value_ = null;
        set_offset_value_ = Vec2.Zero;
        set_scale_value_ = null;
        if (!start) return;

        if (set_sprite_pos_ != now_sprite_pos_)
        {
            if (now_sprite_pos_ >= 0) indicator_list_[now_sprite_pos_].Enabled = false;
            now_sprite_pos_ = set_sprite_pos_;
            indicator_list_[set_sprite_pos_].Enabled = true;
        }
        timer_ += Time.Step;
        if (timer_ < IndicatorSpriteInterval) return;
        // Keeps the rest for the next image: 0.13 s leaves 0.03 s. A long step of 0.25 s still
        // moves on by one image only, and leaves 0.05 s.
        timer_ %= IndicatorSpriteInterval;
        set_sprite_pos_ = (set_sprite_pos_ + 1) % MaxIndicator;
    }

    protected override void Term()
    {
        Api.DisposeInstance(prefab_);
        prefab_ = null;
        instance_ = null;
        indicator_list_ = [];
        set_parent_value_ = null;
    }
}
