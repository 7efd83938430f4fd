using kx.core.math;
using Zarvo.Engine;
using Triggers = com.tessarunvald.ui.game.hud00.AnimatorController.Triggers;

namespace com.tessarunvald.ui.game.hud00;

/// <summary>The wind as a number and as an arrow whose pattern runs faster the stronger it blows.</summary>
public sealed class Wind : Component
{
    public const int kWindMaxPower = 8;
    /// <summary>How many powers share one column of the texture.</summary>
    const int kWindTextureStep = 2;
    const double kWindTextureUV = 0.125, kWindTextureMaxScrollSpeed = 1;

    MeshDrawer _arrow = null!;
    Text? _wind_text;
    Vec3 _wind_direction = Vec3.Forward;
    double _wind_speed, _wind_velocity, _wind_power;

    /// <param name="visible">For the controller, which shows or hides the widget.</param>
    public void NotifyPlayWind(Vector3 direction, short power, bool visible)
    {
        SetWindPower(power);
        SetWindDirection(direction);
    }

    public bool SetWindPower(int power)
    {
        if (power is < 0 or > kWindMaxPower) return false;
        _wind_power = Math.Max(power - 1, 0) / kWindTextureStep * kWindTextureUV;
        _wind_speed = kWindTextureMaxScrollSpeed * power / kWindMaxPower;
        _wind_text?.Content = power.ToString();
        return true;
    }

    public void SetWindDirection(Vector3 direction) => SetWindDirection(direction.ToEngine().Normalized);

    /// <summary>A calm has no direction, and leaves the arrow as it is.</summary>
    public void SetWindDirection(Vec3 direction)
    {
        if (direction != Vec3.Zero) _wind_direction = direction;
    }

    public bool IsVisibleWind() => _wind_speed > 0;

    protected override bool EnabledIn() => IsVisibleWind();

    protected override bool InternalSetupPhase() =>
        AddSetup(() => SetAnimationInfo("wind", Triggers.WindUiIn, Triggers.WindUiOut) &&
            Find("wind/wind_root/wind_position/rotation/wind", out _arrow) && Find<Text>("wind/wind_root/txt_root/wind_txt", out _wind_text)) &&
        AddUpdate(PhaseCategories.TurnbaseIndependentLateUpdate, Blow);

    void Blow(double time_step)
    {
        _wind_velocity -= _wind_speed * time_step;
        if (_wind_velocity < -1) _wind_velocity += 1;
        _arrow.OwnMaterial?.SetOffset("_MainTex", new((float)_wind_power, (float)_wind_velocity));
        _arrow.Node.WorldRotation = Quaternion.Look(_wind_direction);
    }
}
