namespace rna.localdata;

public sealed class UserCharaData() : BaseData<dna.localdata.UserCharaData>("uschra");
public sealed class UserSettings() : BaseData<dna.localdata.SystemSettings>("usgs");
/// <summary>The play that runs, so that it survives a crash.</summary>
public sealed class UserPlay() : BaseData<dna.localdata.UserPlay>("yup");
public sealed class TourStageDetail() : BaseData<apinetwork.APITourStageDetailGetResponse>("tostdeil");
public sealed class TourEntries() : BaseData<dna.localdata.TourEntries>("toenes");
public sealed class TourResult() : BaseData<dna.localdata.TourResult>("torelt");
public sealed class SingleAreaStatus() : BaseData<dna.localdata.SingleAreaStatus>("siarsts");
public sealed class SingleCourseStatus() : BaseData<dna.localdata.SingleCourseStatus>("sicostus");
public sealed class SingleSuperPlay() : BaseData<dna.localdata.SingleSuperPlay>("sisupay");
public sealed class CharaSelectSkinStatus() : BaseData<dna.localdata.CharaSelectSkinStatus>("cssss");
public sealed class ReviewPromote() : BaseData<dna.localdata.ReviewPromote>("reprte");
public sealed class MaintenanceInfo() : BaseData<dna.localdata.MaintenanceInfo>("mif");
public sealed class Tutorial() : BaseData<dna.localdata.Tutorial>("ttial");
public sealed class UserTutorial() : BaseData<dna.localdata.UserTutorial>("ult");
