/*
 * Loads a character's model and animator controller by server id, builds the render from them, and
 * swaps or drops them later. The public requests only record what is wanted in next_phase_;
 * WaitNextPhase hands it to the runner phase_ once nothing is loading. From there a load goes
 * through LoadRequestCharacterPhase, WaitLoadingCharacterPhase and AfterLoadCharacterPhase, which
 * calls CreateRender and returns to waiting. The component's own start (BeforeLoad, LoadRequest,
 * WaitLoading, AfterLoad) creates the runner and the resource set, so reload and unload requests
 * are refused until BeforeLoad has run.
 */
using kx.resource;
using Zarvo.Engine;
using DatabaseType = state.ingame.Database.DatabaseType;
using PhaseRunner = kx.gameplay.Phase;

namespace com.character;

// Loading a character by its server id. A request waits until the load before it has ended, and only the latest one counts.
public sealed partial class Render
{
    rna.ingame.database.character.Character? database_character_character_;
    Resource resource_;
    PhaseRunner? phase_;
    /// <summary>
    /// One slot, not a queue: a later request overwrites an earlier one. If 5 and then 7 are
    /// requested while 3 loads, 3 is finished first and then only 7 is loaded.
    /// </summary>
    PhaseRunner.PhaseCallback? next_phase_;
    int next_character_id_;
    MaterialModes material_mode_;

    struct Resource
    {
        /// <summary>The loaded assets, by file name.</summary>
        public resource.Set<string>? set;
        public Instance<Node>? model;
        public Instance<AnimatorController>? motion;
    }

    /// <summary>Call it before the first update. An unknown id shows the default character; false without the character table.</summary>
    public bool RequestInitCreateRender(int character_id, MaterialModes material_mode, Node? parent)
    {
        if (!TryGetRNACharacterModelOrDefault(character_id)) return false;
        material_mode_ = material_mode;
        rendermode_ = RenderModes.OutGame;
        parent_ = parent;
        next_phase_ = LoadRequestCharacterPhase;
        return true;
    }

    public bool RequestInitCreateRenderForThumbnail(int character_id, MaterialModes material_mode, Node? parent)
    {
        if (!RequestInitCreateRender(character_id, material_mode, parent)) return false;
        // Overrides the OutGame that the call above has set, so that LoadRequestCharacterPhase
        // picks the thumbnail controller.
        rendermode_ = RenderModes.Thumbnail;
        return true;
    }

    /// <summary>Loads another character in place of the present one. False for a render that does not load by itself.</summary>
    public bool RequestReloadCharacter(int character_id, MaterialModes material_mode)
    {
        if (phase_ != null)
        {
            next_character_id_ = character_id;
            material_mode_ = material_mode;
            next_phase_ = ReloadCharacterPhase;
        }
        return phase_ != null;
    }

    public bool RequestUnloadRender()
    {
        if (phase_ != null) next_phase_ = UnloadCharacterPhase;
        return phase_ != null;
    }

    public bool CancelProcess() => resource_.set?.AllCancelProcess() ?? false;

    protected override bool BeforeLoad()
    {
        resource_.set = new();
        phase_ = new();
        return resource_.set.Init();
    }

    protected override bool LoadRequest()
    {
        // Without a row nothing is requested here, and the start goes on without a model.
        if (database_character_character_ is { } row) Load(row.GetModelFilepath(), row.GetControllerFilepath());
        return true;
    }

    protected override bool WaitLoading()
    {
        resource_.set?.Process();
        return resource_.set?.IsLoading() != true;
    }

    protected override bool AfterLoad()
    {
        // LoadRequest may have left the state at Loading, which makes WaitNextPhase hold back the
        // pending request, so it is changed here although no model exists yet.
        state_ = States.Completed;
        phase_?.RequestPhase(WaitNextPhase);
        return true;
    }

    protected override void Process()
    {
        // The runner goes first: a step may create or drop motion_, and the next line then sees
        // the new state.
        phase_?.Process();
        motion_?.Process();
    }

    bool TryGetRNACharacterModelOrDefault(int character_id)
    {
        database_character_character_ = null;
        if (kernel.Global.statesystem?.ingame_database is not { database: not null } tables) return false;
        if (tables.GetDatabase<rna.ingame.database.Character>(DatabaseType.Character) is not { } table) return false;
        // The default is looked up only when the id is unknown, since || skips its right side
        // after a hit.
        Morsk.Assert(table.GetModelByServerId(character_id, out _) || table.GetDefaultCharacterModel(out _), "failed to load default model");
        Morsk.Assert(table.GetCharacterByServerId(character_id, out var row)
            || table.GetDefaultCharacter(out row), "failed to load default character");
        database_character_character_ = row;
        return true;
    }

    void Load(string model_path, string controller_path)
    {
        resource_.model = Add<Node>(model_path);
        resource_.motion = Add<AnimatorController>(controller_path);
        state_ = States.Loading;

        // A path that the set already holds is not added again; after LoadRequest,
        // LoadRequestCharacterPhase asks for the same model a second time.
        Instance<T>? Add<T>(string path) where T : class =>
            (resource_.set!.TryGet<T>(path, out var held) ? held : resource_.set.Add<T>(path, path, ResourceErrorAction.Title))?.GetGenericResource();
    }

    void WaitNextPhase()
    {
        // Failed does not block, so a new request can follow a failed load.
        if (next_phase_ == null || state_ == States.Loading) return;
        phase_?.RequestPhase(next_phase_);
        next_phase_ = null;
    }

    void LoadRequestCharacterPhase()
    {
        if (database_character_character_ is not { } row)
        {
            phase_?.RequestPhase(WaitNextPhase);
            return;
        }
        Load(row.GetModelFilepath(), rendermode_ == RenderModes.Thumbnail ? row.GetControllerFilepathForThumbnail() : row.GetControllerFilepath());
        phase_?.RequestPhase(WaitLoadingCharacterPhase);
    }

    void WaitLoadingCharacterPhase()
    {
        if (WaitLoading()) phase_?.RequestPhase(AfterLoadCharacterPhase);
    }

    void AfterLoadCharacterPhase()
    {
        // A failed creation ends the render and drops its runner, which is still running this step.
        phase_?.RequestPhase(WaitNextPhase);
        if (!CreateRender(resource_.model, resource_.motion, null, null, parent_, layer_, material_mode_))
            NotifyFailedLoadingModel("failed to create render");
    }

    void ReloadCharacterPhase()
    {
        // The old model must go first, as CreateModel refuses while model_ is set.
        UnloadRender();
        if (TryGetRNACharacterModelOrDefault(next_character_id_)) phase_?.RequestPhase(LoadRequestCharacterPhase);
        else NotifyFailedLoadingModel("failed to get character");
    }

    void UnloadCharacterPhase()
    {
        UnloadRender();
        phase_?.RequestPhase(WaitNextPhase);
    }

    void NotifyFailedLoadingModel(string reason)
    {
        kx.Log.Error(dna.LogChannel.kCOM, reason);
        state_ = States.Failed;
        phase_?.RequestPhase(WaitNextPhase);
    }

    /// <summary>Drops the model. Sequences and material copies stay.</summary>
    void UnloadRender()
    {
        // The model is disposed before AllDelete gives up the assets it was built from.
        DisposeModel();
        resource_.model = null;
        resource_.motion = null;
        resource_.set?.AllDelete();
    }
}
