/*
 * Turns one decoded status answer into plain values for the update check, the maintenance display
 * and the storage addresses. The client makes a new object for each answer and calls Initialize on
 * it, and passes it on only when that returns true. The setters are private, so a status does not
 * change once its listeners have it.
 */
using apinetwork.enums;
using apinetwork.serverstatus.v1;
using dna.database;

namespace rna.zarvoserver;

/// <summary>What one status answer says: versions, maintenance and the addresses of the storage.</summary>
public sealed class Status
{
    /// <param name="Type">An <see cref="AppVersionStatusType"/>.</param>
    public sealed record ApplicationVersion(int Type, string LatestVersion);

    /// <summary>Normal when the server says nothing about it.</summary>
    public ApplicationVersion AppVersion { get; private set; } = new((int)AppVersionStatusType.Normal, "");
    public int VersionMaster { get; private set; }
    public int VersionLanguage { get; private set; }
    public int VersionBattle { get; private set; }
    public bool MaintenanceEnabled { get; private set; }
    public int MaintenanceSummaryTextId { get; private set; }
    public int MaintenanceDescriptionTextId { get; private set; }
    public long MaintenanceEndAt { get; private set; }
    public List<MBaseUrl> BaseUrlList { get; private set; } = [];
    public bool ReviewFlag { get; private set; }

    /// <summary>False for an answer that is not usable.</summary>
    public bool Initialize(Response? response)
    {
        // The pattern fails for null as well as for a non-zero status code, so both are refused
        // before a property has been touched.
        if (response is not { statusCodeType: 0 }) return false;
        if (response.userAppVersionStatusInfo is { } app) AppVersion = new(app.appVersionStatusType, app.latestAppVersion);
        if (response.latestVersionInfo is { } latest)
        {
            VersionMaster = latest.latestMasterVersion;
            VersionLanguage = latest.latestLanguageVersion;
            VersionBattle = latest.latestBattleVersion;
        }
        // The presence of the block alone switches maintenance on; its end time is passed along
        // without being compared with the clock.
        MaintenanceEnabled = response.allMaintenanceInfo != null;
        if (response.allMaintenanceInfo is { } info)
        {
            MaintenanceSummaryTextId = info.outlineTextId;
            MaintenanceDescriptionTextId = info.descriptionTextId;
            MaintenanceEndAt = info.endDatetime;
        }
        // Null entries are dropped by OfType and a missing list becomes an empty one, so readers
        // can loop over it without a null check.
        BaseUrlList =
        [
            .. response.baseUrlList?.OfType<Response.BaseUrl>().Select(url => new MBaseUrl
            {
                baseUrlType = url.baseUrlType, protocol = url.protocol, domain = url.domain, bucket = url.bucket, directory = url.directory,
            }) ?? [],
        ];
        ReviewFlag = response.reviewFlag;
        return true;
    }
}
