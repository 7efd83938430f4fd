/*
 * Checks how a list of rows gives out ids and how an obstacle falls back to its default motif.
 */
using rna;
using rna.ingame.database.gimmick;

namespace Zarvo.Tests.data;

public class RowListTests
{
    [Fact]
    public void New_rows_get_ids_after_the_highest_that_was_read()
    {
        var list = new UniqueObjectList<Target>();
        Assert.ThrowsAny<Exception>(() => list.CreateObject(out _));
        list.Init();
        Assert.ThrowsAny<Exception>(() => list.Init());
        foreach (var number in new uint[] { 3, 7, 5 })
            list.AddObject(new Target { id = ID.ScrambleID(number) });
        Assert.ThrowsAny<Exception>(() => list.AddObject(new Target { id = ID.ScrambleID(5) }));
        // The highest number is found among the unscrambled ids: after 3, 7 and 5 comes 8.
        // ScrambleID undoes itself, so it converts both ways.
        Assert.True(list.CreateObject(out var target));
        Assert.Equal(8u, ID.ScrambleID(target.id));
        Assert.Equal([3, 7, 5, 8], list.table!.Keys.Select(ID.ScrambleID));

        Assert.True(list.RemoveObject(target.id));
        Assert.False(list.DeleteObject(target.id));
        list.Term();
        list.Init();
        // The counter outlives both the removed row and Term, so 9 follows instead of 8.
        Assert.True(list.CreateObject(out target));
        Assert.Equal(9u, ID.ScrambleID(target.id));
    }

    [Fact]
    public void Obstacles_look_like_the_default_motif_where_they_know_no_other()
    {
        // Motif 4 is in slot 0 and gives model 40. Motif 9 is in no slot, so slot 1, which has
        // motif 1, gives model 10.
        var obstacle = new Obstacle { model_for_motif_id = [4, 1, 0, 0], model_for_motif = [40, 10, 0, 0], effects = [2, 1, 0, 0] };
        Assert.True(obstacle.SafeGetModelId(4, out var own) && obstacle.SafeGetModelId(9, out var other) && (own, other) == (40u, 10u));
        Assert.True(obstacle.GetEffect(9, out var effect) && effect == ObstacleEffects.Rotate);
    }
}
