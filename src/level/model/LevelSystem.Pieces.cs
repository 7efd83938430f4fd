namespace com.tessarunvald.level;

// What lands, obstacles and targets have in common. Changes of several pieces are no transactions: what was taken out before a
// failure stays out. Ask the Check operations first.
public sealed partial class System
{
    delegate bool Find<T>(TilePoint point, out T piece);

    static TilePoint[]? PointsOf<T>(T[]? pieces) where T : struct, IPiece => pieces?.Select(piece => piece.point).ToArray();

    /// <summary>Removes the given pieces, or none when one of them is not there.</summary>
    static bool RemoveAll<T>(T[]? pieces, Find<T> find, Func<T, bool> take_out) where T : struct, IPiece =>
        pieces != null && pieces.All(piece => find(piece.point, out _)) && pieces.All(piece => find(piece.point, out var found) && take_out(found));

    static bool BackupAndRemove<T>(TilePoint[]? points, Find<T> find, Func<T, bool> take_out, out int count, out T[]? backup)
    {
        count = points?.Length ?? 0;
        backup = count > 0 ? new T[count] : null;
        for (var i = 0; i < count; i++)
            if (!find(points![i], out backup![i]) || !take_out(backup[i]))
                return false;
        return backup != null;
    }

    /// <summary>Removes all pieces and hands them over. When there are none, the list is null, but the result true.</summary>
    static bool BackupAndRemoveAll<T>(Pieces<T>? pieces, Func<T, bool> take_out, out int count, out T[]? backup) where T : struct, IPiece
    {
        count = pieces?.used.Count ?? 0;
        backup = count > 0 ? pieces!.Copy() : null;
        return pieces != null && (backup ?? []).All(take_out);
    }

    static bool Move<T>(TilePoint[]? points, TilePoint translation, Find<T> find, Func<T, bool> take_out, Func<T, bool> add) where T : struct, IPiece
    {
        if (!BackupAndRemove(points, find, take_out, out _, out var pieces))
            return false;
        return points!.Zip(pieces!).All(moved =>
        {
            moved.Second.point = moved.First + translation;
            return add(moved.Second);
        });
    }

    static bool MoveAll<T>(Pieces<T>? pieces, TilePoint translation, Find<T> find, Func<T, bool> take_out, Func<T, bool> add)
        where T : struct, IPiece =>
        pieces != null && (pieces.used.Count == 0 || Move(PointsOf(pieces.Copy()), translation, find, take_out, add));

    /// <summary>Turns the height of a saved point into one above the ground of its column.</summary>
    bool TryToLocalHeight(ref TilePoint point, int least)
    {
        if (!GetTopTileIndex(point, out var top))
            return false;
        if (TileIndexToTilePoint(top, out var ground))
            point.y = Math.Max(point.y - ground.y, least);
        return true;
    }

    bool Exist<T>(Pieces<T>? pieces, int index, out bool exist) where T : struct, IPiece
    {
        exist = pieces?.Exist(index) ?? false;
        return pieces?.IsSlot(index) ?? false;
    }

    bool Exist<T>(Pieces<T>? pieces, TilePoint point, out bool exist) where T : struct, IPiece
    {
        exist = false;
        return TilePointToTileIndex(point, out var index) && Exist(pieces, index, out exist);
    }

    bool TryExist<T>(Pieces<T>? pieces, TilePoint[]? points, out bool exist) where T : struct, IPiece
    {
        exist = false;
        foreach (var point in points ?? [])
        {
            if (!Exist(pieces, point, out var taken))
                return false;
            exist |= taken;
        }
        return points != null;
    }

    /// <summary>Hands out a list with its length. False when it is null.</summary>
    static bool Give<T>(T[]? found, out int count, out T[]? pieces)
    {
        pieces = found;
        count = found?.Length ?? 0;
        return found != null;
    }

    /// <summary>Hands out what stands now in the places of the given pieces, or null for nothing. False when none was given.</summary>
    static bool GiveCurrent<T>(T[]? given, Func<T, T?> find, out int count, out T[]? pieces) where T : struct
    {
        pieces = given?.Select(find).OfType<T>().ToArray();
        count = pieces?.Length ?? 0;
        if (count == 0)
            pieces = null;
        return given is { Length: > 0 };
    }

    static bool AreLong(int count, params ReadOnlySpan<Array?> columns)
    {
        foreach (var column in columns)
            if (column?.Length != count)
                return false;
        return true;
    }
}
