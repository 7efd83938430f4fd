/*
 * Collects the ability ids that a play needs, from the targets' list and from each ball's
 * character, and requests their pictures through the base class.
 */
using Zarvo.Engine;
using static dna.Thumbnail;
using RendererFlags = rna.tessarunvald.GameplayParameter.Renderer;

namespace com.tessarunvald.renderer.thumbnail;

/// <summary>The thumbnails of the abilities of the course's targets and of the balls' characters.</summary>
public sealed class Ability() : PlayThumbnails<uint, ability.ThumbnailRender>(kWidthForAbility, kHeightForAbility)
{
    protected override IEnumerable<uint>? CollectIds()
    {
        // RequestFullLoading makes the course count as known at once; otherwise its preview must
        // have been created. Until the course, targets and balls are available, null keeps the
        // base's request phase uncompleted.
        var is_course_known = gameplay_parameter.renderer.HasFlag(RendererFlags.RequestFullLoading)
            || coms.TryGet<tessarunvald.level.Preview>(COMs.LevelPreview, out var preview) && preview is { created: true };
        if (!is_course_known || !coms.TryGet<simulation.Target>(COMs.SimulationTarget, out var targets) || !targets.GetUseAbilityIds(out var used) ||
            !coms.TryGet<simulation.Ball>(COMs.SimulationBall, out var balls) || !balls.GetBallCount(out var count)) return null;

        List<uint> ids = [.. used!];
        for (var index = 0; index < count; index++)
            if (balls.GetCharacterAbilityId(index, out var id)) ids.Add(id);
        // Repeats may remain, since the base class requests distinct ids.
        return ids.Where(id => id != rna.UniqueObject.kInvalidID);
    }

    protected override bool Request(ability.ThumbnailRender renderer, uint id, Action<bool, Texture?> finished) =>
        renderer.RequestCreatingThumbnail(id, finished);
}
