/*
 * Overlays two crowd models on the stands that AudienceSeat offers and shows one of the two at a
 * time. CreateAudiencePhase waits for the seats and the shared materials, then has AddPose append
 * both poses of a stand to one list, so even entries hold pose 0 and odd entries pose 1.
 * ProcessAudiencePhase adds up time and flips the pose index, and ShowPose applies that index by
 * parity.
 */
using Zarvo.Engine;
using Model = kx.lowlevelrender.Model;

namespace com.tessarunvald.renderer.game;

using EngineMaterial = Zarvo.Engine.Material;

/// <summary>The spectators on the stands: two poses of each crowd, which take turns once a second.</summary>
public sealed class Audience : AssetRender<Audience.Resources>
{
    const double kAnimationInterval = 1;

    public enum Resources { Straight00, Straight01, Corner00, Corner01, Max }

    /// <summary>Pose 0 and pose 1 of each stand, one after the other.</summary>
    readonly List<Model> _audiences = [];
    double _animationInterval;
    int _animationIndex;

    protected override bool IsDecoration() => true;

    protected override bool SetupPhase() =>
        AddLoadPhases() && AddInitializePhases(CreateAudiencePhase) && AddPhase(PhaseCategories.TurnbaseIndependentUpdate, ProcessAudiencePhase);

    protected override bool RequestResources() =>
        Load<Node>(Resources.Straight00, "model/audience/straight00") && Load<Node>(Resources.Straight01, "model/audience/straight01")
        && Load<Node>(Resources.Corner00, "model/audience/corner00") && Load<Node>(Resources.Corner01, "model/audience/corner01");

    protected override void Shutdown()
    {
        foreach (var crowd in _audiences) crowd.DisposeModel();
        _audiences.Clear();
        base.Shutdown();
    }

    bool CreateAudiencePhase(double time_step, out bool completed)
    {
        completed = false;
        // A missing component fails the phase. One that exists but is not ready returns true with
        // completed still false, which leaves the phase open.
        if (!coms.TryGet<AudienceSeat>(COMs.RenderAudienceSeat, out var seats) || !coms.TryGet<Material>(COMs.RenderMaterial, out var materials))
            return false;
        if (!seats.GetSeatCount(out var count) || !materials.IsInitialized()) return true;
        if (!materials.GetMaterial(Materials.Audience, out var material)) return false;
        // The crowd stands in the light of the motif.
        if (coms.TryGet<tessarunvald.level.Preview>(COMs.LevelPreview, out var preview) && preview.ground_material is { } ground)
            material.SetValuesOf(ground);
        for (var index = 0; index < count; index++)
        {
            // Tiles without a stand add nothing, so the pairs in the list stay aligned.
            if (!seats.GetSeatModel(index, out var stand) || stand == null || !seats.GetSeatType(index, out var type)) continue;
            var first = type == BackgroundLocator.TileTypes.Corner ? Resources.Corner00 : Resources.Straight00;
            // Relies on the order of Resources: Corner00 + 1 is Corner01, Straight00 + 1 is
            // Straight01.
            if (!AddPose(first, stand, material) || !AddPose(first + 1, stand, material)) return false;
        }
        ShowPose();
        return completed = true;
    }

    bool AddPose(Resources key, Model stand, EngineMaterial material)
    {
        if (CreateModel(key, stand.model) is not { } crowd) return false;
        _audiences.Add(crowd);
        crowd.SetMaterial(material);
        crowd.model!.Position = new(0, 0.2f, 0);
        crowd.model.Scale = Vec3.One;
        return true;
    }

    bool ProcessAudiencePhase(double time_step, out bool completed)
    {
        completed = true;
        _animationInterval += time_step;
        if (_animationInterval < kAnimationInterval) return true;
        // Drops the excess, so a long step still flips just once: 0.99 plus 0.03 gives 1.02, one
        // flip, then 0.
        _animationInterval = 0;
        _animationIndex = 1 - _animationIndex;
        ShowPose();
        return true;
    }

    void ShowPose()
    {
        for (var i = 0; i < _audiences.Count; i++) _audiences[i].SetVisible(i % 2 == _animationIndex);
    }
}
