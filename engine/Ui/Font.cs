namespace Zarvo.Engine;

/// <summary>A typeface with others for the letters that it lacks.</summary>
public sealed class Font : Asset
{
    public Font(byte[] file, params Font[] fallbacks) => throw new NotImplementedException();

    /// <summary>Carried by the engine: Latin and Japanese.</summary>
    public static Font Default => throw new NotImplementedException();
}
