/*
 * Maps request paths to the rules that answer them and to the settings under which Dispatcher runs
 * those rules. To wraps a rule that returns its own answer, Accept runs an optional action and
 * returns a new answer, and Refuse throws a Refusal, which Dispatcher turns into an answer with
 * that status. For the route it is given, Dispatcher.Answer first awaits Await, then runs Prepare
 * in a read, and last calls the rule, in a write if Writes is set and in a read otherwise. The
 * table is built once and holds nothing of a request.
 */
using static Zarvo.Server.Route;

namespace Zarvo.Server;

/// <summary>The paths of all requests that carry the common block.</summary>
static class Routes
{
    /// <summary>
    /// The keys come from kApiPath_ of each endpoint, and ToDictionary throws on a duplicate, so
    /// two routes with one path would make the type's initialization fail. Writes follows the
    /// endpoint's token control unless set here: with true the rule runs in a write and Run saves
    /// the player, with false it runs in a read and what it changes in the player is not saved.
    /// Without NeedsSession, Begin leaves Call.Player unset, so a rule that returns an answer must
    /// set it first, because Run reads it afterwards. With IsSecret, a repeat gets EXECUTED_TOKEN
    /// instead of the answer.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Route> ByPath = ((Route[])
    [
        To(new APIUserRegister(), Accounts.Register) with { NeedsSession = false },
        To(new APIUserAuth(), Accounts.Authenticate) with { NeedsSession = false, LogsIn = true },
        To(new APIUserGameStart(), Accounts.StartGame),
        Accept(new APIUserRegularly()),
        Accept(new APITutorialProgressUpdate()) with { CarriesTutorials = true },
        To(new APIAccountlinkCodeGet(), Transfers.IssueCode) with { IsSecret = true, Prepare = Transfers.HashNewPassword },
        To(new APIAccountlinkCodePut(), Transfers.TakeOver) with { NeedsSession = false, LogsIn = true, Prepare = Transfers.HashGivenPassword },
        Accept(new APIAccountlinkResultPut(), Transfers.VoidCode),

        To(new APIGetMasterName(), Tables.NameChanged) with { Writes = false },
        To(new APIMasterdataGet(), Tables.SendMaster) with { Writes = false },
        To(new APIUserDatanameGet(), Tables.NameUserTables),
        To(new APIUserDataGet(), Tables.SendUserTable),
        To(new APILanguageVersionUpList(), Tables.NameChangedTexts),
        To(new APILanguageDownload(), Tables.SendTexts),

        To(new APIUserHomeGet(), Home.Show),
        To(new APIInformationGet(), Notices.List),
        To(new APIInformationDetailGet(), Notices.Show),
        To(new APIUserProfileUpdate(), Profiles.Update) with { CarriesTutorials = true },
        To(new APIUserCharaFavoriteUpdate(), Profiles.ChooseFavourite),
        To(new APIUserUserBasicInfoListGet(), Profiles.List),
        To(new APIUserUserDetailInfoGet(), Profiles.Show),
        To(new APIUserLifeFullrecover(), Lives.Refill),

        To(new APISoloPlayDataSave(), Plays.Save),
        To(new APISoloPlayDataSync(), Plays.SaveSeveral),
        To(new APISoloIngameContinue(), Plays.PayContinue),
        To(new APISoloIngameContinueCheck(), Plays.FindContinue),
        To(new APISoloStageUnlock(), Plays.UnlockStage),
        To(new APISoloReplayUploadUrlGet(), Replays.AllowUpload) with { Writes = true },
        To(new APISoloSuperPlayListGet(), Replays.ListSuperPlays),
        Accept(new APIReplayViewCountIncrement(), Replays.CountView),
        Accept(new APIReplayErrorLogSave()),
        To(new APIDebugGcsBlobPublish(), Replays.Publish),

        To(new APISoloScoreBoardGet(), Rankings.ShowCourse),
        To(new APISoloCourseRankingListGet(), Rankings.ListCourses),
        To(new APIRankingScoreRankingListGet(), Rankings.Page),
        To(new APIRankingAroundUserScoreRankingListGet(), Rankings.AroundPlayer),
        To(new APIRankingTeamScoreRankingListGet(), Rankings.OfTeam),

        To(new APITourTopGet(), Tours.ShowTop),
        To(new APITourStageDetailGet(), Tours.ShowStages),
        To(new APITourScoreBoardGet(), Tours.ShowScoreboard),
        To(new APITourReplayUploadUrlGet(), Tours.AllowUpload) with { Writes = true },
        Accept(new APITourStageResultSave(), Tours.Save),
        To(new APITourRankingRewardInfoListGet(), Tours.ListRewards),

        To(new APIMissionResidentListGet(), Missions.ListResident),
        To(new APIMissionDailyListGet(), Missions.ListDaily),
        To(new APIMissionLimitedTimeListGet(), Missions.ListLimited),
        To(new APIMissionTourListGet(), Missions.ListOfTour),
        To(new APIMissionRewardReceive(), Missions.Receive) with { CarriesTutorials = true },
        To(new APIMissionRewardBulkReceive(), Missions.ReceiveAll),

        To(new APIRouletteShopListGet(), Roulette.List),
        To(new APIRouletteShopContentListGet(), Roulette.ListPrizes),
        To(new APIRouletteShopPurchase(), Roulette.Spin) with { CarriesTutorials = true },
        To(new APIRouletteShopSupportCoinRewardReceive(), Roulette.PayVideo),
        To(new APIBonusIntervalRewardReceive(), Bonuses.PayAfterWait),
        To(new APIBonusNumberLimitRewardReceive(), Bonuses.PayCounted),
        To(new APIItemShopPurchase(), Shop.BuyItems),
        To(new APICharacterUserCharaPurchase(), Shop.BuyCharacter) with { CarriesTutorials = true },
        To(new APICharacterDisplayListGet(), CharacterList.Show),
        To(new APICharacterGiftOpen(), Gifts.OpenCharacter),
        To(new APIGiftListGet(), Gifts.List),
        To(new APIGiftListOpen(), Gifts.Open),

        To(new APIMultiplayBattletopGet(), Battles.ShowTop),
        To(new APIMultiplayMatchingqueriesGet(), Battles.ShowFilter),
        To(new APIMultiplayRoomCreate(), Battles.PlanRoom),
        To(new APIMultiplayRoomSearch(), Battles.Search),
        To(new APIMultiplayRoomJoin(), Battles.ConfirmJoin),
        Accept(new APIMultiplayRoomLeave(), Battles.Leave),
        To(new APIMultiplayRoomRejoin(), Battles.ShowRoom),
        To(new APIMultiplayBattleStart(), Battles.Start),
        To(new APIMultiplayBattleresultSave(), Battles.ShowResult) with { Await = Battles.AwaitCup },

        // This server is not registered with any social network.
        Refuse(new APIExternalFacebookUserCheck(), EXTERNAL_INVALID_ACCESS_AUTH),
        Refuse(new APIExternalFacebookUserConnect()),
        Refuse(new APIExternalFacebookUserDisconnect()),
        Refuse(new APIExternalFacebookUserSwitch()) with { NeedsSession = false },
        Refuse(new APIExternalGoogleUserConnect()),
        Refuse(new APIExternalGoogleUserDisconnect()),
        Refuse(new APIExternalGoogleUserSwitch()),
        Refuse(new APIExternalTwitterUserConnect()),
        Refuse(new APIExternalTwitterUserDisconnect()),
        Refuse(new APIExternalTwitterUserSwitch()),
    ]).ToDictionary(route => route.Endpoint.kApiPath_);
}
