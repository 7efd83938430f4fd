namespace com.hud.popup.header;

/// <summary>The header of the offer to play on.</summary>
public class Continue : Header
{
    public override HeaderType GetHeaderType() => HeaderType.Continue;
    protected override string GetHeaderResourcePath() => "ui/popup/header/header_continue";
}

/// <summary>The header of dialogs.</summary>
public class Cute : Header
{
    public override HeaderType GetHeaderType() => HeaderType.Cute;
    protected override string GetHeaderResourcePath() => "ui/popup/header/header_cute";
}

/// <summary>The header of the pause menu.</summary>
public class Pause : Header
{
    public override HeaderType GetHeaderType() => HeaderType.Pause;
    protected override string GetHeaderResourcePath() => "ui/popup/header/header_pause";
}

/// <summary>The usual header.</summary>
public class Simple : Header
{
    public override HeaderType GetHeaderType() => HeaderType.Simple;
    protected override string GetHeaderResourcePath() => "ui/popup/header/header_simple";
}

/// <summary>A header that stands above its frame.</summary>
public class Separate : Header
{
    public override HeaderType GetHeaderType() => HeaderType.Separate;
    protected override string GetHeaderResourcePath() => "ui/popup/header/header_separate";
}
