/*
 * Fills and plays the balloon that explains one mark. Initialize only stores the canvas; the setup
 * waits for its root and then looks up the nodes, so the Set methods return false until that is
 * done. Each of them switches to one of three views, for a shot, an ability or item, or a
 * continue, and writes its texts and pictures. The caller then plays the entrance with PlayAppear.
 */
using com.tessarunvald;
using com.tessarunvald.ui;
using kx.gameplay.language;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using PullPower = com.tessarunvald.ui.game.hud01.PullPower;
using Spin = com.tessarunvald.ui.game.hud01.Spin;
using Thumbnails = com.tessarunvald.renderer.thumbnail;

namespace com.ingame.replay.hud;

/// <summary>The balloon that tells what a mark of a replay stands for: a shot, an ability, an item or a continue.</summary>
public sealed class ShotInfoBallon : HudCOM
{
    const string kAbilityFlyName = "fly", kPowerGaugeAnimName = "arrow_scale";

    public static readonly Colour SpinGroundColor = "#61DB95", SpinFlyColor = "#FF4F02";

    com.hud.Canvas? canvas_;
    Animator animator_ = null!, power_gauge_animator_ = null!;
    Node shot_root_ = null!, ability_root_ = null!, continue_root_ = null!, spin_root_ = null!;
    Text shot_text_ = null!, ability_text_ = null!, continue_text_ = null!;
    Text spin_ground_plus_ = null!, spin_ground_minus_ = null!, spin_fly_plus_ = null!, spin_fly_minus_ = null!;
    Image ability_raw_image = null!, power_gauge_arrow_ = null!, power_gauge_arrow_gradient_ = null!;

    /// <summary>
    /// True means that a canvas was given, not that the balloon is ready: the nodes are found
    /// later, in the setup.
    /// </summary>
    public bool Initialize(com.hud.Canvas? canvas) => (canvas_ = canvas) != null;

    /// <summary>The values come from another player's file, and are cut to what a shot can have.</summary>
    /// <param name="ability_id">The kind of shot, as a row of the in-game ability table.</param>
    public bool SetShotInfo(uint ability_id, float power_ratio, int horizontal_spin, int vertical_spin)
    {
        // An id without a row returns false before anything on the balloon has changed.
        if (!IsInitialized() || gameplay_parameter.database.ability?.parameters?.table?.GetValueOrDefault(ability_id) is not { } row) return false;
        var is_fly = row.name == kAbilityFlyName;
        Show(shot_root_);
        shot_text_.Content = AppText.GetText(is_fly ? TypeIngame.e_InGameFly : TypeIngame.e_InGameRoll);
        foreach (var arrow in spin_root_.All<Image>()) arrow.Colour = is_fly ? SpinFlyColor : SpinGroundColor;
        ShowSpin(horizontal_spin, spin_ground_minus_, spin_ground_plus_);
        // A rolling shot has no fly spin to show, so both of its fly numbers read 0.
        ShowSpin(is_fly ? vertical_spin : 0, spin_fly_minus_, spin_fly_plus_);

        // Written as a test for more than 0 so that NaN also becomes 0. A ratio of 1.7 is cut to
        // 1, and -0.2 becomes 0.
        var power = power_ratio > 0 ? MathF.Min(power_ratio, 1) : 0;
        PullPower.GetColor(power, out var body, out var gradation);
        power_gauge_arrow_.Colour = body;
        power_gauge_arrow_gradient_.Colour = gradation;
        // At speed 0 the clip does not run but stands at the place given by power, which makes the
        // animation a gauge: 0.5 shows the arrow half way through it.
        power_gauge_animator_.Speed = 0;
        power_gauge_animator_.Play(kPowerGaugeAnimName, 0, power);
        return true;
    }

    public bool SetAbilityInfo(uint ability_id)
    {
        if (!IsInitialized()) return false;
        // The table is searched with the scrambled id, the pictures below with the plain one. The
        // row's abilityType decides which group of texts holds the name. Unlike SetShotInfo, an id
        // without a row still counts as filled: the name is empty and the method returns true.
        var name = database.table.MAbilityData.GetMAbilityData().GetDNAInfo(new((int)ID.ScrambleID(ability_id))) switch
        {
            { abilityType: 0 } row => AppText.GetText(TypeDefine.e_Ingame, row.nameTextId),
            { abilityType: 1 } row => AppText.GetText(TypeDefine.e_Chara, row.nameTextId),
            _ => "",
        };
        ShowPicture(name, Ready<Thumbnails.Ability>(COMs.RendererThumbnailAbility) is { } pictures
            && pictures.GetTexture(ability_id, out var picture) ? picture : null);
        return true;
    }

    public bool SetItemInfo(int item_id)
    {
        if (!IsInitialized()) return false;
        // Item ids are looked up as they are, without the scrambling that ability ids need. A
        // missing row gives an empty name, a missing picture an empty thumbnail.
        var name = database.table.MItemData.GetMItemData().GetDNAInfo(new(item_id)) is { } row
            ? AppText.GetText(TypeDefine.e_Item, row.nameTextId) : "";
        ShowPicture(name, Ready<Thumbnails.Item>(COMs.RendererThumbnailItem) is { } pictures
            && pictures.GetTexture(item_id, out var picture) ? picture : null);
        return true;
    }

    public bool SetContinueInfo()
    {
        if (!IsInitialized()) return false;
        Show(continue_root_);
        continue_text_.Content = AppText.GetText(TypeIngame.e_TP_Detail_10);
        return true;
    }

    public bool PlayAppear() => Play("ui_in");
    public bool PlayLeave() => Play("ui_out");

    /// <summary>
    /// canvas_ comes from the replay's Player while it sets itself up, so the wait holds until that
    /// has happened.
    /// </summary>
    protected override bool SetupPhase() => AddWait(() => canvas_?.root != null) && AddSetup(() => FindNodes(canvas_!.root!));

    /// <summary>
    /// The chain stops at the first node that is missing and returns false. "arrow_root/arrow" is
    /// looked up twice because both its animator and its image are needed.
    /// </summary>
    bool FindNodes(Node root) =>
        Find(root, "popup_root", out animator_) && Find(root, "popup_root/popup_position", out Node views) &&
        Find(views, "shot", out shot_root_) && Find(views, "abilitylist", out ability_root_) && Find(views, "continue", out continue_root_) &&
        Control.FindAny(views, "shot_txt", out shot_text_) && Control.FindAny(views, "ability_txt", out ability_text_) &&
        Control.FindAny(views, "continue_txt", out continue_text_) && Find(ability_root_, "thumbnail", out ability_raw_image) &&
        Find(shot_root_, "arrow_root/arrow", out power_gauge_animator_) && Find(shot_root_, "arrow_root/arrow", out power_gauge_arrow_) &&
        Find(shot_root_, "arrow_root/arrow/gradation", out power_gauge_arrow_gradient_)
            && Find(shot_root_, "spin_root/spin_balloon", out spin_root_) &&
        Find(spin_root_, "ground_plus_number", out spin_ground_plus_) && Find(spin_root_, "ground_minus_number", out spin_ground_minus_) &&
        Find(spin_root_, "fly_plus_number", out spin_fly_plus_) && Find(spin_root_, "fly_minus_number", out spin_fly_minus_);

    static void ShowSpin(int spin, Text minus, Text plus)
    {
        // One signed number is split over two texts. If kDefaultCount were 5, a spin of -3 would
        // read "-3" and "0", and a spin of 9 would read "0" and "5".
        minus.Content = $"{Math.Clamp(spin, -Spin.kDefaultCount, 0)}";
        plus.Content = $"{Math.Clamp(spin, 0, Spin.kDefaultCount)}";
    }

    void Show(Node view)
    {
        // Hides the two other views in the same pass, so nothing of the mark shown before stays
        // visible.
        foreach (var each in (ReadOnlySpan<Node>)[shot_root_, ability_root_, continue_root_]) each.Active = each == view;
    }

    void ShowPicture(string name, Texture? picture)
    {
        Show(ability_root_);
        ability_text_.Content = name;
        // Set to null when there is no picture, or the thumbnail of the mark shown before would
        // remain.
        ability_raw_image.Sprite = picture == null ? null : new(picture);
    }

    bool Play(string state)
    {
        // animator_ is null until the nodes are found, so an earlier call plays nothing and
        // returns false.
        if (IsInitialized()) animator_.Play(state);
        return IsInitialized();
    }
}
