namespace dna;

/// <summary>Channels of the game for <see cref="kx.Log"/>. There are two pairs that share a bit.</summary>
public static class LogChannel
{
    public const uint kAPINetwork = 0x10000;
    public const uint kAct = 0x20000;
    public const uint kCOM = 0x40000;
    public const uint kDNA = 0x80000;
    public const uint kDatabase = 0x100000;
    public const uint kFile = 0x200000;
    public const uint kGPU = 0x400000;
    public const uint kKernel = 0x800000;
    public const uint kLanguageString = 0x1000000;
    public const uint kNationalFlag = 0x2000000;
    public const uint kRNA = 0x4000000;
    public const uint kResource = 0x8000000;
    public const uint kScene = 0x10000000;
    public const uint kState = 0x20000000;
    public const uint kAsm = kRNA;
    public const uint kView = kResource;
}
