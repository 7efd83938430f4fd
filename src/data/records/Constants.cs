namespace dna
{
    public static class Item
    {
        /// <summary>How many items a player may bring into a play.</summary>
        public const int kTakenCapacity = 3;
    }

    public static class Map
    {
        public const int kCapacityMotifBuffer = 8, kDefaultMotifIndex = 0;
        public const uint kInvalidMotifId = uint.MaxValue, kDefaultMotifId = 1;
    }

    public static class SingleConfig
    {
        public const int stageStarCount = 2, defaultStageCount = 5;
    }

    /// <summary>The cache folders of the pictures that are made from models, and the size of these pictures in pixels.</summary>
    public static class Thumbnail
    {
        public const string kCacheDirectoryForAbility = "ability_thumbnail", kCacheDirectoryForCharacter = "character_thumbnail",
            kCacheDirectoryForItem = "item_thumbnail", kCacheDirectoryForCommonReward = "common_reward_thumbnail";
        public const int kWidthForAbility = 128, kHeightForAbility = 128, kWidthForCharacter = 128, kHeightForCharacter = 128,
            kWidthForItem = 128, kHeightForItem = 128, kWidthForCommonReward = 128, kHeightForCommonReward = 128,
            kWidthForCharacterGet = 256, kHeightForCharacterGet = 256;
    }

    /// <summary>Lives, and what things cost.</summary>
    public static class User
    {
        public const short kEnergyCapacity = 6, kLifeRecovery = 4, kIngameContinueUseGem = 5;
        public const int kLifeRecoveryUseGem = 50, kLifeGainSeconds = 300, kLifeCapacity = 20, kLifeToRecoverVideo = 1,
            kLifeToRecoverRequest = 3, kPlayInGameUseLife = 1, kPlayBattleUseCoin = 100;
    }
}

namespace dna.model
{
    public static class Character
    {
        /// <summary>Ids in the paths of characters have seven digits.</summary>
        public const string kModelFileNameFormat = "D7", kModelMotionFileNameFormat = "D7";
    }
}

namespace rna
{
    public static class BackKey
    {
        /// <summary>The back key is offered to the handler with the lowest number first.</summary>
        public enum Priority
        {
            SceneManager = 1, SystemPopup = 10, Tutorial = 100, TutorialManager = 200, CutIn = 300, Popup = 400, Scene = 500,
        }
    }

    public static class OutGame
    {
        /// <summary>The canvases with higher numbers stand in front.</summary>
        public enum Priority
        {
            BG = 0, StartContents = 1000, Header = 2000, PopupBase = 3000, StartPopup = 4000, CutInBackground = 5000,
            CutInParticle3D = 6000, CutInCharacters = 7000, Loading = 8000, Review = 9900, OverPopup = 10000, TapEffect = 11000, Max,
        }

        /// <summary>Distances of canvases from the camera.</summary>
        public const float PlaneDistanceOffset = 0.2f, Particle3DPlaneDistance = 10;
        public const string kGemTextureResourcePath = "texture/gem/common_gem", kCoinTextureResourcePath = "texture/coin/common_coin",
            kLifeTextureResourcePath = "texture/life/common_life", kMovieIconTextureResourcePath = "texture/icon_movie";
        public const int kValidOrderNo = 1, kValidTourId = 1;

        public static bool IsValidOrderNo(int orderNo) => orderNo >= kValidOrderNo;
        public static bool IsValidTourId(int tourId) => tourId >= kValidTourId;
    }
}
