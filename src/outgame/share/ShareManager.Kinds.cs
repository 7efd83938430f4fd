/*
 * Turns each kind of share into a Subject, the one record that the rest of the manager works from.
 * The Initialize overloads differ in their message and in the source of the picture: PreparePlay
 * takes it from the capture of a result, PrepareCharacter notes only the character's id, and a
 * replay brings its own texture and frames. Each call replaces _subject as a whole, so the last
 * one decides what is shared.
 */
using apinetwork;
using com.outgame.ranking;
using Qon.Library.Platform;
using Zarvo.Engine;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;
using IngameResult = dna.ingame.Result;

namespace com.outgame.share;

// What can be shared. Each Initialize starts from a clean record, so nothing of an earlier share is ever posted.
public partial class ShareManager
{
    public record struct HoleInOneShareParam(IngameResult? IngameResult, int CharacterId, int TechnicalPoint, bool IsResultNotDispose = false);
    public record struct StageClearShareParam(
        IngameResult? IngameResult, int CharacterId, int ShotCount, int TechnicalPoint, bool IsResultNotDispose = false);
    public record struct NewRecordShareParam(IngameResult? IngameResult, int ShotCount, int TechnicalPoint);
    public record struct TourFinishedShareParam(IngameResult? IngameResult, int Ranking);
    public record struct ReplayShareParam(string UserName, int CharacterId, Texture? Texture, RenderTarget[]? Frames, bool IsSupport);
    public record struct CharaSelectSkinGetShareParam(int CharacterId);
    public record struct SkinGetByRewardShareParam(int CommonRewardId);

    static string UserName => ScoreText.NameOf(ActiveSession.User.GetUserName());

    public void Initialize(HoleInOneShareParam param) => PreparePlay(
        param.IngameResult, new(TypeEtc.e_ShareHoleInOne, UserName, NameOf(param.CharacterId), param.TechnicalPoint), param.IsResultNotDispose);

    public void Initialize(StageClearShareParam param) => PreparePlay(
        param.IngameResult, new(TypeEtc.e_ShareStageClear, UserName, NameOf(param.CharacterId), param.ShotCount, param.TechnicalPoint),
        param.IsResultNotDispose);

    public void Initialize(NewRecordShareParam param) =>
        PreparePlay(param.IngameResult, new(TypeEtc.e_ShareNewRecord, UserName, param.ShotCount, param.TechnicalPoint));

    public void Initialize(TourFinishedShareParam param) =>
        PreparePlay(param.IngameResult, new(TypeEtc.e_ShareTourFinished, UserName, param.Ranking));

    public void Initialize(ReplayShareParam param)
    {
        // Names the player given with the replay, where the plays above name the player of the
        // session.
        var message = new TextMessage(TypeEtc.e_ShareReplay, ScoreText.NameOf(param.UserName), NameOf(param.CharacterId));
        _subject = new(message) { Texture = param.Texture, Frames = param.Frames, IsNotSupport = !param.IsSupport };
    }

    public void Initialize(CharaSelectSkinGetShareParam param) => PrepareCharacter(param.CharacterId, TypeEtc.e_ShareCharacterUnlocked);

    /// <summary>Only a reward whose first gift is a character can be shared; any other leaves the manager unprepared.</summary>
    public void Initialize(SkinGetByRewardShareParam param)
    {
        // Looks at the first gift only: a character followed by coins is shared, coins followed by
        // a character are not. Null or empty rewards fail the pattern as well and clear the
        // subject.
        if (data.Reward.GetRewards(param.CommonRewardId) is [{ giftType: (int)APIGiftListGet.GiftType.kAvatar } gift, ..])
            PrepareCharacter(gift.giftId, TypeEtc.e_ShareCharacterReceived);
        else _subject = null;
    }

    /// <summary>
    /// An invalid id gives an empty name, so the message can still be built.
    /// </summary>
    static string NameOf(int characterId) => characterId == _kInvalidCharacterId ? "" : data.reward.Utility.GetRewardCharaName(characterId);

    /// <summary>
    /// A null result makes the comparison with true succeed, so a play without a result counts as
    /// not supported.
    /// </summary>
    void PreparePlay(IngameResult? result, TextMessage message, bool keepsCapture = false) =>
        _subject = new(message) { Result = result, IsNotSupport = result?.capture.support != true, IsResultNotDispose = keepsCapture };

    void PrepareCharacter(int characterId, TypeEtc text) => _subject = new(new(text, NameOf(characterId))) { CharacterId = characterId };

    /// <summary>What is shared. Pictures and frames stay their owner's; those of a result are gone once it has released its capture.</summary>
    sealed record Subject(TextMessage Message)
    {
        public IngameResult? Result { get; init; }
        /// <summary>Set when the picture is a character's, which is rendered each time the share starts.</summary>
        public int? CharacterId { get; init; }
        public bool IsNotSupport { get; init; }
        public bool IsResultNotDispose { get; init; }
        /// <summary>
        /// The screenshot of a result wins over a texture that was set, which shows only when there
        /// is no result or no screenshot.
        /// </summary>
        public Texture? Texture { get => Result?.capture.screenshot ?? field; set; }
        /// <summary>
        /// Builds a new array at each read when a result has frames, and OfType drops null entries.
        /// If all are dropped the array is empty, not null, and the stored frames are not used.
        /// </summary>
        public RenderTarget[]? Frames { get => Result?.capture.frames?.OfType<RenderTarget>().ToArray() ?? field; init; }

        /// <summary>
        /// Tells only the kind of picture; a subject that can move may still have null frames.
        /// </summary>
        public bool CanMove => CharacterId == null;

        /// <summary>Only Twitter takes an animation.</summary>
        public PostDataType TypeFor(ServiceType service) =>
            service == ServiceType.Twitter && CanMove ? PostDataType.AnimatedGif : PostDataType.Png;
    }
}
