using Zarvo.Engine;

/// <summary>Lets the text on its node name the format of requests.</summary>
public sealed class MsgPackorJson : Behaviour
{
    protected override void OnStarted() => Get<Text>().Content = "MsgPack";
}
