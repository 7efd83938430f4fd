namespace rna.localdata;

public sealed class UserCharaData() : BaseData<dna.localdata.UserCharaData>("uschra");
public sealed class UserSettings() : BaseData<dna.localdata.SystemSettings>("usgs");
/// <summary>The play that runs, so that it survives a crash.</summary>
public sealed class UserPlay() : BaseData<dna.localdata.UserPlay>("yup");
public sealed class TourStageDetail() : BaseData<apinetwork.APITourStageDetailGetResponse>("tostdeil");
public sealed class MaintenanceInfo() : BaseData<dna.localdata.MaintenanceInfo>("mif");
public sealed class Tutorial() : BaseData<dna.localdata.Tutorial>("ttial");

public sealed class UserTutorial() : BaseData<dna.localdata.UserTutorial>("ult")
{
    /// <summary>Every start looks for the readable copy, so a missing one is no error.</summary>
    public override void LoadJsonToData()
    {
        if (file.Text.LoadFile("json/" + GetFileName(), GetPathType(), ".json") != null) base.LoadJsonToData();
    }
}
