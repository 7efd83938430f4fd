/*
 * Defines the tutorial types as single bits and maps them to the controls that stay disabled and
 * to their movies. UnlockUIDict leads from a tutorial to a mask of IngameUIDisableTypes bits,
 * while MovieUrlDict numbers the tutorials by ascending value.
 */
namespace dna.localdata;

/// <summary>What the base tutorials teach, and which controls of a game they unlock.</summary>
public static class TutorialDefine
{
    public enum HomeTutorialTypes { eNone, eReturnBaseTutorial }

    /// <summary>
    /// The position among the values picks the movie: eBase is tutorial_1, eFlyShot (32) is the
    /// sixth and gets tutorial_6. A new value between two others would shift the movies after it.
    /// </summary>
    [Flags]
    public enum OutGameTypes
    {
        eNone = 0, eBase = 1, eFire = 2, eSkating = 4, eGoloHorizontally = 8, eShelter = 16, eFlyShot = 32, eHighJump = 64, eWind = 128,
        eFlyVertically = 256, eFlyHorizontally = 512, eTop = 1024, eParachute = 2048,
    }

    /// <summary>
    /// A set bit disables a control. eGoloShot is 0, so no mask can disable it; the bits in use are
    /// 1 + 2 + 4 + 16 = 23, which is eAllLock.
    /// </summary>
    [Flags]
    public enum IngameUIDisableTypes
    {
        eNone = 0, eGoloShot = 0, eFlyShot = 1, eGoloHorizontally = 2, eFlyHorizontally = 4, eFlyVertically = 16,
    }

    /// <summary>Sets of <see cref="IngameUIDisableTypes"/> that stay disabled.</summary>
    public enum UnlockInGameUITypes { eAllLock = 23, eGoloShot = 23, eGoloSpin = 21, eFlyShot = 20, eFlySpinVertically = 4, eNone = 0 }

    /// <summary>
    /// The masks shrink from 23 to 21 (without 2), 20 (without 1), 4 (without 16) and 0. Types such
    /// as eFire have no entry, so a lookup must allow for a missing key.
    /// </summary>
    public static readonly IReadOnlyDictionary<OutGameTypes, UnlockInGameUITypes> UnlockUIDict = new Dictionary<OutGameTypes, UnlockInGameUITypes>
    {
        [OutGameTypes.eNone] = UnlockInGameUITypes.eAllLock,
        [OutGameTypes.eBase] = UnlockInGameUITypes.eGoloShot,
        [OutGameTypes.eGoloHorizontally] = UnlockInGameUITypes.eGoloSpin,
        [OutGameTypes.eFlyShot] = UnlockInGameUITypes.eFlyShot,
        [OutGameTypes.eFlyVertically] = UnlockInGameUITypes.eFlySpinVertically,
        [OutGameTypes.eFlyHorizontally] = UnlockInGameUITypes.eNone,
    };

    /// <summary>One for each type, in their order.</summary>
    public static readonly IReadOnlyDictionary<OutGameTypes, string> MovieUrlDict = Enum.GetValues<OutGameTypes>()
        .Where(type => type != OutGameTypes.eNone).Select((type, i) => (type, i + 1))
        .ToDictionary(pair => pair.type, pair => $"movie/tutorial/tutorial_{pair.Item2}.mp4");
}
