using Zarvo.Engine;

namespace com.hud.popup;

/// <summary>Owns and updates pieces of popups under keys that count up from 0.</summary>
public abstract class PieceSet<TPiece> : Component where TPiece : TemplatePiece
{
    private protected readonly kx.gameplay.com.Set<uint> _comSet = new();

    uint _nextId;

    private protected PieceSet() => _comSet.Init(0);

    private protected T Add<T>(bool process, Node? shelf = null) where T : TPiece, new()
    {
        var piece = _comSet.Add<T>(_nextId, process)!;
        piece.Id = _nextId++;
        piece.Shelf = shelf;
        return piece;
    }

    protected override void Term() => _comSet.Term();
}
