/*
 * Builds one half's stadium from a prefab and runs its moving parts. LoadRequest makes the
 * effects, and for a winner the board too; WaitLoading updates them until all are ready, and
 * AfterLoad places them at named nodes of the prefab. From then on Process scrolls the sponsor
 * strip, shakes the audience and updates the parts. The parts have no other driver here, so
 * whatever is in parts_ gets both its updates and its shutdown from this class.
 */
using act.outgame.battle;
using com.outgame.battle.result;
using kx.resource;
using Zarvo.Engine;

namespace com.outgame.battle.common;

/// <summary>The stadium in one half of the split view. The winner's also has flashes, confetti and a sponsor board.</summary>
public class Stadium : Component
{
    public const string PrefabName = "outgame/battle/stadium/battle_out_stadium";
    public const string PrefabNameParticleLight = "effect/outgame/spot_light", PrefabNameParticleFlash = "effect/outgame/flash",
        PrefabNameParticleConfetti = "effect/outgame/alp_paper_firework";
    public const string AudienceA = "audience_a", AudienceB = "audience_b", LED = "led", Sponsor = "sponsor_bar";
    /// <summary>
    /// Fragments of node names: each node whose name contains one gets an effect.
    /// </summary>
    public const string BaseNodeLight = "spot_light_", BaseNodeFlash = "flash_effect_";
    public const string NodeConfettiL = "fire_work_l", NodeConfettiR = "fire_work_r", NodePanel = "panel";
    public const string MainTextureName = "_MainTex";
    /// <summary>The heights of the LED's texture, and of each face on it, in pixels.</summary>
    public const float MainTextureSize = 512, LEDFaceHeight = 75;
    // By how many pixels the audience jumps, and after how many seconds. A random part of the margin is added.
    public const float AudienceOffsetDefault = 0.3f, AudienceOffsetMargin = 0.3f, AudienceChangeTime = 0.05f, AudienceChangeMargin = 0.01f;
    /// <summary>The speed in widths of the texture a second. A random part of the margin is subtracted.</summary>
    public const float SponsorScrollSpeedDefault = 0.03f, SponsorScrollSpeedMargin = 0.024f;

    /// <summary>
    /// Drawn once for each stadium, so two halves scroll differently: from 0.03 down to nearly
    /// 0.006 widths a second, or one round in about 33 to 167 seconds.
    /// </summary>
    readonly float sponsor_speed_ = SponsorScrollSpeedDefault - SponsorScrollSpeedMargin * Chance;
    readonly ParticleBase particle_light_ = new() { prefab_path = PrefabNameParticleLight };
    ParticleBase? particle_flash_, particle_confetti_;
    SponsorBoard? sponsor_board_;
    Component[] parts_ = [];
    Instance<Node>? prefab_;
    Audience[] audiences_ = [];
    Material? sponsor_;
    float sponsor_offset_;

    /// <summary>The faces of the LED board, from the top of its texture down.</summary>
    public enum LEDType { Ready, Win, Lose }

    // Set these before it loads.
    public LEDType led_type { private get; set; }
    public Node? parent { private get; set; }
    public int layer { private get; set; } = -1;
    public bool type_win { private get; set; }

    public Action? on_sponsor_board_exit_appearance_ { private get; set; }

    static float Chance => Random.Shared.NextSingle();

    // Each is false in a stadium that has not won.
    public bool PlayConfetti() => particle_confetti_?.Play(true, random: false) ?? false;
    public bool PlayFlash(bool paly) => particle_flash_?.Play(paly, random: true) ?? false;

    /// <summary>
    /// Only sets a flag; the board rises when Process next updates the parts.
    /// </summary>
    public bool PlaySponsorBoaed()
    {
        if (sponsor_board_ == null) return false;
        sponsor_board_.set_active = true;
        return true;
    }

    protected override bool LoadRequest()
    {
        // Without a parent and a layer nothing is requested, since AfterLoad needs both.
        if (parent == null || layer < 0) return false;
        prefab_ = Api.LoadRequest<Node>(PrefabName, ResourceErrorAction.Title, null);
        if (prefab_ == null) return false;
        parts_ = [particle_light_];
        if (!type_win) return true;
        particle_flash_ = new() { prefab_path = PrefabNameParticleFlash };
        particle_confetti_ = new() { prefab_path = PrefabNameParticleConfetti };
        // The lambda reads the handler when the animation ends, so it may be set after loading has
        // begun.
        sponsor_board_ = new() { layer = layer, on_exit_appearance_ = () => on_sponsor_board_exit_appearance_?.Invoke() };
        parts_ = [particle_light_, particle_flash_, particle_confetti_, sponsor_board_];
        return true;
    }

    protected override bool WaitLoading()
    {
        // Updating all parts before the test lets them load side by side with the prefab.
        foreach (var part in parts_) part.UpdateCOM();
        // The parts must have reached Process, because CreateInstance refuses earlier and
        // AfterLoad does not check its result.
        return prefab_ is { load_finish: true, load_failed: false } && Array.TrueForAll(parts_, part => part.condition == Conditions.Process);
    }

    protected override bool AfterLoad()
    {
        var root = prefab_!.GetInstance();
        // Must come before any position is read: the effects are placed by world positions, which
        // change with the parent.
        root.SetParent(parent, keepWorld: false);
        Common3D.SetLayer(root, layer);
        audiences_ = [new(MaterialOf(AudienceA)), new(MaterialOf(AudienceB))];
        sponsor_ = MaterialOf(Sponsor);
        // Moves the texture by whole faces: Ready gives 0, Win -75 / 512 = -0.146, Lose -150 / 512
        // = -0.293.
        MaterialOf(LED).SetOffset(MainTextureName, new(0, -(int)led_type * LEDFaceHeight / MainTextureSize));

        particle_light_.CreateInstance(PositionsOf(BaseNodeLight), parent, layer);
        particle_flash_?.CreateInstance(PositionsOf(BaseNodeFlash), parent, layer);
        // Positions and rotations pair by index: the left node is turned by -90 degrees, the right
        // by 90.
        particle_confetti_?.CreateInstance(
            [PositionOf(NodeConfettiL), PositionOf(NodeConfettiR)], parent, layer, [Quaternion.About(Vec3.Up, -90), Quaternion.About(Vec3.Up, 90)]);
        var panel = PositionOf(NodePanel);
        sponsor_board_?.SetOffset(panel.X, panel.Y, panel.Z);
        return true;

        Material MaterialOf(string name) => root.FindAny<MeshDrawer>(name).OwnMaterial!;
        Vec3 PositionOf(string name) => root.FindAny<Node>(name).WorldPosition;
        // Without a match the array is empty, and CreateInstance then makes no effects.
        Vec3[] PositionsOf(string part) => [.. root.All<Node>().Where(node => node.Name.Contains(part)).Select(node => node.WorldPosition)];
    }

    protected override void Process()
    {
        foreach (var part in parts_) part.UpdateCOM();
        foreach (var audience in audiences_) audience.Flicker();
        // The remainder keeps the offset below one width, so it does not grow and lose precision:
        // 0.99 + 0.02 becomes 0.01.
        sponsor_offset_ = (sponsor_offset_ + sponsor_speed_ * Time.Step) % 1;
        sponsor_!.SetOffset(MainTextureName, new(sponsor_offset_, 0));
    }

    protected override void Term()
    {
        foreach (var part in parts_) part.Shutdown();
        Api.DisposeInstance(prefab_);
        // Dropped with the rest, so a later load needs its handler set again.
        on_sponsor_board_exit_appearance_ = null;
        prefab_ = null;
        parts_ = [];
    }

    /// <summary>A strip of spectators, which seems alive because its picture trembles.</summary>
    sealed class Audience(Material material)
    {
        float counter_, change_time_ = DrawChangeTime();
        bool change_;

        /// <summary>
        /// Switches the picture between its place and a small shift to the side. Each strip draws
        /// its own times, from 0.05 to 0.06 seconds, so the two do not tremble together.
        /// </summary>
        public void Flicker()
        {
            counter_ += Time.Step;
            if (counter_ <= change_time_) return;
            // Keeps the time that ran over: 0.07 against 0.055 leaves 0.015 for the next change. A
            // long frame still counts as one change.
            counter_ %= change_time_;
            change_time_ = DrawChangeTime();
            change_ = !change_;
            // The shift is 0.3 to 0.6 pixels, divided by 512 to give about 0.0006 to 0.0012 of the
            // texture.
            material.SetOffset(MainTextureName, new(change_ ? (AudienceOffsetDefault + AudienceOffsetMargin * Chance) / MainTextureSize : 0, 0));
        }

        static float DrawChangeTime() => AudienceChangeTime + AudienceChangeMargin * Chance;
    }
}
