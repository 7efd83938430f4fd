using Zarvo.Engine;

namespace sample.charactericon;

/// <summary>Draws an icon of each character into the pictures of its screen.</summary>
public sealed class SampleCharacterIconMain : DebugBehaviourBase
{
    public const string kPrefabName = "work/sample/CharacterIcon/character_icon";

    readonly com.charactericon.System system_ = new();

    public override string GetPrefabName() => kPrefabName;

    protected override void OnAwake() => Create();

    protected override void OnStart()
    {
        system_.InitializeComponent();
        var characters = database.table.MCharacterData.GetMCharacterData().GetDNAInfoDict().Values.DistinctBy(row => row.charaGroupId);
        foreach (var (character, image) in characters.Zip(testInstance_!.All<TextureImage>()))
            system_.Create(character.charaId, texture =>
            {
                image.Texture = texture;
                image.Colour = texture == null ? Colour.Clear : Colour.White;
            });
    }

    protected override void OnUpdate() => system_.UpdateCOM();
    protected override void OnTerm() => system_.Shutdown();
}
