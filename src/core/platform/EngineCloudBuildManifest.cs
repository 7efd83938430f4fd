using Zarvo.Engine;

namespace kx.cloudbuild;

/// <summary>What a build service tells about the build it made.</summary>
public sealed class EngineCloudBuildManifest
{
    public string? scmCommitId, scmBranch, buildNumber, buildStartTime, projectId, bundleId, engineVersion, xcodeVersion, cloudBuildTargetName;

    /// <summary>Null for a build that no service made.</summary>
    public static EngineCloudBuildManifest? LoadFromJson() =>
        Assets.ReadNow("build_manifest") is { } json ? kx.core.SerializeIF<EngineCloudBuildManifest>.UnpackFromJsonFx(json) : null;
}
