using apinetwork;

namespace dna.localdata;

// More of what this device remembers. The order of the fields is the form of the files: append new ones, never move any.

public class UserCharaData
{
    public int PlayCharacterId = 1001;
    /// <summary>The version that each thumbnail shows, by file name.</summary>
    public Dictionary<string, int>? ThumbnailVersions;
}

public class SystemSettings
{
    public float bgmVolume = 1;
    public bool isActiveLocalPush = true;
    public int languageId;
    public float seVolume = 1;
}

/// <summary>What is known about each tour, by its id.</summary>
public class TourEntries
{
    public Dictionary<int, TourEntry> entries = [];
}

public class TourEntry
{
    public bool isPlayDayFinish;
    /// <summary>The tour's days on which the player last began a play, and last finished the course of the day.</summary>
    public int lastPlayDays, lastPlayFinishDays;
    public int tourId;
}

/// <summary>The last play of a tour, until the server has it.</summary>
public class TourResult
{
    public int charaId;
    public bool clearFlag;
    public string gameVersion = "";
    public List<InGameDetail>? inGameDetailList;
    public int playResultType;
    public byte[]? replayData;
    public int shotCount;
    /// <summary>In its masked form; see <see cref="Integer"/>.</summary>
    public int technicalPoint = new Integer(0).GetRaw();
    public List<TechnicalPointDetail>? technicalPointDetailList;
    public int tourDates, tourId, tourStageId;
}

/// <summary>When each area was last selected; one that opened later is new.</summary>
public class SingleAreaStatus
{
    public int areaId;
    public Dictionary<int, long> dict = [];
}

/// <summary>When each course was last selected.</summary>
public class SingleCourseStatus
{
    public Dictionary<int, long> dict = [];
}

/// <summary>When the super plays of each stage were last shown.</summary>
public class SingleSuperPlay
{
    public Dictionary<int, long> lastDisplayDateTimeTable = [];
}

public class CharaSelectSkinStatus
{
    public List<int> invisibleNewBadgeCharaIds = [];
}

public class ReviewPromote
{
    public bool hasReviewed;
}

/// <summary>The last total maintenance that was announced.</summary>
public class MaintenanceInfo
{
    public int descriptionTextId;
    public bool enabled;
    public long endDateTime;
    public int outlineTextId;
}

public class Tutorial
{
    public int HomeTypes, OutGameTypes, OutGameTypesForUITypes;
}

public class UserTutorial
{
    public const int kNoneProgress = 0, kInvalidTutorialId = 0;

    /// <summary>The tutorial that runs or was interrupted.</summary>
    public int current_tutorial_id;
    /// <summary>One bit for each finished tutorial.</summary>
    public int progress;
}
