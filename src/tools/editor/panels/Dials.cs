using Modes = rna.tessarunvald.GameplayParameter.Modes;

namespace com.tessarunvald.ui;

/// <summary>The dial while the course is played.</summary>
public sealed class DialGame() : Dial("dial_game")
{
    public const string kPlay = "play", kEdit = "edit", kFile = "file", kSetting = "setting";

    public void PlayMode(Modes mode) => SetEnable(mode.HasFlag(Modes.Game));

    /// <summary>The finger that goes to an icon neither turns the camera nor pulls the ball.</summary>
    protected override bool Connect()
    {
        InEvent += () =>
        {
            Ready<game.hud01.Pull>(COMs.UIGameHUD01Pull)?.NotifyRequestCancelHID();
            Ready<game.hud00.Camera>(COMs.UIGameHUD00Camera)?.NotifyRequestCancelHID();
        };
        if (!base.Connect()) return false;
        // Both would lead nowhere: files belong to editing.
        SetEnableIcon(kFile, false);
        SetEnableIcon(kSetting, false);
        return true;
    }
}

/// <summary>The dial while the course is edited.</summary>
public sealed class DialLevelEdit() : Dial("dial_edit")
{
    public const string kPlay = "play", kFile = "file", kLand = "land", kTarget = "target", kObstacle = "obstacle", kSelect = "select",
        kRedo = "redo", kUndo = "undo", kBall = "ball";

    /// <summary>Whether the course can be played.</summary>
    public bool has_start => Get<Edit>(COMs.UIEdit).has_start;

    public void PlayMode(Modes mode) => SetEnable(mode.HasFlag(Modes.Edit));
}

/// <summary>The dial of the ball tools.</summary>
public sealed class DialBallTransformer() : Dial("dial_ball_transform")
{
    public const string kRotation = "rotation", kTranslation = "translation", kEdit = "edit", kFirstDefault = "first_default",
        kFirstShoot = "first_shoot", kGimmickGuide = "gimmick_guide", kLongGuide = "long_guide";
}

/// <summary>The dial of the tools that fit the pieces in the workspace.</summary>
public sealed class DialLevelTransformer() : Dial("dial_level_transform")
{
    public const string kRotate = "rotate", kExtrude = "extrude", kScale = "scale", kLandStep = "land_step", kGimmickHeight = "gimmick_height",
        kBumper = "bumper", kConveyor = "conveyor", kWay = "way";
}
