using CharacterTable = rna.ingame.database.Character;
using DatabaseType = state.ingame.Database.DatabaseType;

namespace com.character;

/// <summary>Loads a character and lets its thumbnail sequence pose it.</summary>
public sealed class ThumbnailScene : thumbnail.RenderScene
{
    public const int kInvalidCharacterId = -1, kAttachASMPlayerCharacterId = 0;

    /// <summary>The way in which the light travels: from above and from the front.</summary>
    static readonly Zarvo.Engine.Vec3 kLight = -new Zarvo.Engine.Vec3(0, 1, 1).Normalized;

    int character_id_ = kInvalidCharacterId;
    Render? render_character_;

    public bool InitializeCharacter(int character_id)
    {
        if (!InitializeComponent()) return false;
        character_id_ = character_id;
        render_character_ = new();
        // With materials of its own, because the light's direction is a value of the material.
        return render_character_.RequestInitCreateRenderForThumbnail(character_id, Render.MaterialModes.Duplicate, null);
    }

    public override bool GetCacheFilename(out string? filename) => rna.Thumbnail.GetCharacterCacheFilename(character_id_, out filename);

    public override bool GetVersion(out int version)
    {
        var model = GetTable() is { } table && table.GetModelByServerId(character_id_, out var found) ? found : null;
        // The server's table may announce another model for the same program.
        version = Math.Max((ContentVersion + (model?.version ?? 0)) & int.MaxValue, kFallbackVersion);
        return model != null;
    }

    protected override string? GetSceneFilename() =>
        GetTable() is { } table && table.GetCharacterByServerId(character_id_, out var row) ? row.GetThumbnailSceneFilepath() : null;

    protected override bool WaitSceneResourcePhase(float timeStep, out bool completed)
    {
        render_character_!.UpdateCOM();
        completed = render_character_.GetState() == Render.States.Completed && render_character_.model != null;
        if (completed)
        {
            render_character_.model!.model!.Active = true;
            return render_character_.SetLayer(gpu.Layers.offscreen) && render_character_.SetMaterialLightDirection(kLight);
        }
        if (render_character_.GetState() != Render.States.Failed) return true;
        kx.Log.Error(dna.LogChannel.kCOM, "failed to load model");
        return false;
    }

    // To this player only: the manager's character 0 is the first ball of a running game.
    protected override bool AfterLoadScenePhase(float timeStep, out bool completed)
    {
        player!.BindCharacter(kAttachASMPlayerCharacterId, render_character_!);
        return completed = true;
    }

    protected override void TermScene()
    {
        render_character_?.Shutdown();
        character_id_ = kInvalidCharacterId;
        render_character_ = null;
    }

    static CharacterTable? GetTable()
    {
        var table = kernel.Global.statesystem?.ingame_database is { database: not null } tables
            ? tables.GetDatabase<CharacterTable>(DatabaseType.Character) : null;
        if (table == null) kx.Log.Fatal(dna.LogChannel.kCOM, "fatal!!!!!!!!!");
        return table;
    }
}
