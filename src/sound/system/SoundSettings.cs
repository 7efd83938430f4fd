/*
 * Turns the fixed list of categories into the settings from which the sound system makes its
 * sources, and ends that system only while its node still stands.
 */
namespace kx.gameplay.sound;

/// <summary>Starts and ends the sound system with the game's categories.</summary>
public static class Settings
{
    public const float kMasterVolume = 1;

    public enum CategoryId { eNone, eBGM, eSE, eMAX = eSE }

    public readonly record struct SetParam(CategoryId categoryId, int sourceMax, float masterVolume);

    static readonly SetParam[] setList_ = [new(CategoryId.eBGM, 5, kMasterVolume), new(CategoryId.eSE, 10, kMasterVolume)];

    /// <summary>
    /// The enum value becomes the category id: eBGM is 1 with 5 sources, eSE is 2 with 10.
    /// </summary>
    public static void Init() => SoundSystem.CreateSoundSystem().Init(new(setList_.Select(row =>
        KeyValuePair.Create((int)row.categoryId, new SourceSettings { SourceMax = row.sourceMax, MasterVolume = row.masterVolume }))));

    public static void Dispose()
    {
        if (SoundSystem.Exists) SoundSystem.GetInstance()!.Dispose();
    }
}
