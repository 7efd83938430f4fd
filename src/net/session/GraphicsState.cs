/*
 * Holds the renderer's orthographic size and maps shader enum values to path strings.
 */
namespace state;

/// <summary>Constants of the renderer.</summary>
public static class Graphics
{
    public const float kOrthoSize = 0.6f;
}

public enum GraphicShaders
{
    Character, Stage, StencilShadowPass0, StencilShadowPass1, StencilShadowPass2, Guideline, StageEditZGreatorUI, InGameBG, CT, Shadow,
}

/// <summary>Gives the path of each shader.</summary>
public static class GraphicsExtensions
{
    /// <summary>
    /// Indexed by the enum's numeric value, so both lists must keep the same order: InGameBG is 7
    /// and finds "background".
    /// </summary>
    static readonly string[] kNames =
    [
        "character", "stage", "stencil_shadow_pass0", "stencil_shadow_pass1", "stencil_shadow_pass2", "guideline", "zgreator", "background", "tc",
        "diffuse",
    ];

    public static string GetShaderName(this GraphicShaders value) => "zarvo/" + kNames[(int)value];
}
