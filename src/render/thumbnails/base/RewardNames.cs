/*
 * Turns the number of an ability, character, item or common reward into a decimal file name of
 * fixed width, so that 42 becomes 0000000042 and Gem, which is 2, becomes 02.
 */
using System.Globalization;

namespace com.reward
{
    /// <summary>
    /// The numbers end up in file names, so a new order would give stored pictures to other
    /// rewards.
    /// </summary>
    public enum CommonRewardType { Unknown, Coin, Gem, Life, Max }
}

namespace rna
{
    /// <summary>The file names of thumbnails in the folder of their kind.</summary>
    public static class Thumbnail
    {
        public static bool GetAbilityCacheFilename(uint abilityId, out string filename) => Name(abilityId, "D10", out filename);
        public static bool GetCharacterCacheFilename(int characterId, out string filename) => Name(characterId, "D10", out filename);
        public static bool GetItemCacheFilename(int itemId, out string filename) => Name(itemId, "D10", out filename);
        public static bool GetCommonRewardCacheFilename(com.reward.CommonRewardType type, out string filename) => Name((int)type, "D2", out filename);

        static bool Name(long number, string format, out string filename)
        {
            filename = number.ToString(format, CultureInfo.InvariantCulture);
            return true;
        }
    }
}
