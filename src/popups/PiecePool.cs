using Zarvo.Engine;

namespace com.hud.popup;

/// <summary>Frames or headers that are made once and lent to popups. Those not lent lie below an inactive node and cost nothing.</summary>
public abstract class PiecePool<TPiece> : PieceSet<TPiece> where TPiece : TemplatePiece
{
    /// <summary>How many pieces of one type are made before those of the next type.</summary>
    public const int Stride = 3;

    readonly List<TPiece> _pieces = [];
    readonly HashSet<TPiece> _isBorrowing = [];
    Node? _shelf;

    /// <summary>Makes <paramref name="count"/> pieces of each type.</summary>
    public void Initialize(int count, Node parent)
    {
        _shelf = new(GetType().Name) { Active = false };
        parent.WithChildren(_shelf);
        for (var remaining = count; remaining > 0; remaining -= Stride) AddOfEachType(Math.Min(remaining, Stride));
    }

    private protected abstract void AddOfEachType(int count);

    private protected void AddPieces<T>(int count) where T : TPiece, new()
    {
        for (var i = 0; i < count; i++) _pieces.Add(Add<T>(process: false, _shelf));
    }

    private protected TPiece? Borrow(Predicate<TPiece> fits) => _pieces.Find(piece => piece.IsReady && fits(piece) && _isBorrowing.Add(piece));

    private protected bool Return([NotNullWhen(true)] TPiece? piece) => piece != null && _isBorrowing.Remove(piece);

    protected override bool WaitLoading()
    {
        _comSet.Process();
        return _pieces.TrueForAll(piece => piece.condition == Conditions.Process || piece.IsFailed());
    }
}
