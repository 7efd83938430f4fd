using kx.gameplay.language;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;

namespace Zarvo.Content;

/// <summary>Lets the word behind a number of shots follow that number: "1 shot", "2 shots".</summary>
public sealed class ShotWord : Behaviour
{
    public Text? Number { get; set; }

    protected override void LateStep() =>
        Get<Text>().Content = AppText.GetText(Number?.Content == "1" ? TypeCommon.e_CommonOneShot : TypeCommon.e_Common_Shot_Count);
}
