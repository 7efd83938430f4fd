/*
 * Carries the outcome of one play as plain fields that its user fills in, and has charge of the
 * pictures taken of it. SetCapture stores both kinds of picture together, ValidCapture tells
 * whether both are present, and DisposeCapture destroys them, which is also the whole of Dispose.
 */
using apinetwork.enums;
using kx.gameplay.language;
using Zarvo.Engine;

namespace dna.ingame;

public enum UserPlayState { Unknown, PrePlaying, ReallyPlaying, Completed }

/// <summary>How a play ended, from its last turn until the server has it.</summary>
public class Result
{
    public string? gameVersion;
    public int placementStageId;
    public long playDateTime;
    public int charaId, shotCount;
    public Integer technicalPoint = new(0);
    public int continueCount, continueWithAdCount;
    public bool clearFlg;
    public PlayResultType resultType;
    public List<string>? continueIdList;
    public byte[]? replayData;
    public TechnicalPointInfo[]? technicalPointInfos;
    public InGamePlayInfo[]? inGamePlayInfos;
    public int[]? usedItemIds;
    public Capture capture;

    public class TechnicalPointInfo
    {
        public int technicalPointId, achieveNum;
        public Integer score = new(0);
        public MessageDefine.TypeDefine descriptionTextType;
        public int descriptionTextId;
    }

    public class InGamePlayInfo
    {
        public int inGameDetailId, achieveNum;
    }

    /// <summary>Pictures of the play, to be shared.</summary>
    public struct Capture
    {
        public bool support;
        public RenderTarget?[]? frames;
        public Texture? screenshot;
    }

    /// <summary>
    /// Tests only these numbers for being negative. Zero passes, and null lists, arrays or pictures
    /// do not matter here.
    /// </summary>
    public bool Valid() => placementStageId >= 0 && playDateTime >= 0 && shotCount >= 0 && technicalPoint >= 0 && continueCount >= 0;
    public bool ValidCapture() => capture is { frames: not null, screenshot: not null };

    public bool SetCapture(RenderTarget?[]? frames, Texture? screenshot)
    {
        // Both or neither: when one is null, the pictures set before stay as they are.
        if (frames == null || screenshot == null) return false;
        capture.frames = frames;
        capture.screenshot = screenshot;
        return true;
    }

    public void DisposeCapture()
    {
        // Null frames and a missing array are skipped. As the fields are cleared afterwards, a
        // second call finds nothing to destroy.
        foreach (var frame in capture.frames ?? []) frame?.Destroy();
        capture.screenshot?.Destroy();
        capture.frames = null;
        capture.screenshot = null;
    }

    public void Dispose() => DisposeCapture();
}
