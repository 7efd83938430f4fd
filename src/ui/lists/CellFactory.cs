using com.gui;
using Zarvo.Engine;

namespace com.table.legacy;

/// <summary>The behaviour on the template of a <see cref="Cell"/>.</summary>
public class CellInfoBase : Behaviour
{
    public int indexNum, cellType;

    public virtual void Term() { }
}

/// <summary>One copy of a cell's template, with the loader that owns it.</summary>
public class Cell
{
    public PrefabLoader? prefabLoader;
    /// <summary>Null until the copy exists, and when it failed to load.</summary>
    public CellInfoBase? cellInfo;

    public T? GetComponent<T>() where T : class => cellInfo as T;

    public void Term()
    {
        cellInfo?.Term();
        prefabLoader?.Shutdown();
        prefabLoader = null;
        cellInfo = null;
    }
}

/// <summary>Keeps one cell for each item of a list; nothing is recycled.</summary>
public class CellFactory<TBase> : Component where TBase : CellInfoBase
{
    readonly List<Cell> cellList_ = [];
    string prefabName_ = "";
    int cellMax_;
    Action? onDone_;

    public bool IsLoading { get; private set; } = true;

    public void Initialize(string prefabName, int cellMax)
    {
        prefabName_ = prefabName;
        LoadCell(cellMax, null);
    }

    /// <summary>Adds or removes cells until there are this many, and calls back when all have loaded or failed. New cells are inactive.</summary>
    public void LoadCell(int cellMax, Action? onDone)
    {
        IsLoading = true;
        onDone_ += onDone;
        for (; cellMax_ < cellMax; cellMax_++) AddCell(cell => cell.prefabLoader!.instance?.Active = false, countUp: false);
        for (; cellMax_ > cellMax; cellMax_--) RemoveLastCell();
        CheckLoaded();
    }

    public Cell? GetCell(int index) => cellList_.ElementAtOrDefault(index);

    public Cell? GetCellFromSiblingIndex(int index) =>
        index < cellList_.Count ? cellList_.Find(cell => cell.prefabLoader?.instance?.Index == index) : null;

    public void AddCell(Action<Cell>? onDone, bool countUp) => AddCell<TBase>(onDone, countUp);

    public void AddCell<T>(Action<Cell>? onDone, bool countUp) where T : CellInfoBase
    {
        var cell = AddCell<T>(new PrefabLoader(), countUp);
        cell.prefabLoader!.LoadInstance(prefabName_, instance =>
        {
            cell.cellInfo = InfoOf<T>(instance);
            onDone?.Invoke(cell);
        });
    }

    /// <summary>Adds a cell whose copy exists already in the loader.</summary>
    public Cell AddCell<T>(PrefabLoader loader, bool countUp) where T : CellInfoBase
    {
        cellList_.Add(new() { prefabLoader = loader, cellInfo = InfoOf<T>(loader.instance) });
        if (countUp) cellMax_++;
        return cellList_[^1];
    }

    public void RemoveLastCell()
    {
        if (cellList_.Count == 0) return;
        cellList_[^1].Term();
        cellList_.RemoveAt(cellList_.Count - 1);
    }

    /// <summary>Lets the cells go on loading.</summary>
    public void UpdateCell()
    {
        for (var i = 0; i < cellList_.Count; i++) cellList_[i].prefabLoader?.UpdateCOM();
        if (IsLoading) CheckLoaded();
    }

    protected override bool LoadRequest()
    {
        UpdateCell();
        return AreAllLoaded;
    }

    protected override void Process() => UpdateCell();

    protected override void Term()
    {
        while (cellList_.Count > 0) RemoveLastCell();
        cellMax_ = 0;
        onDone_ = null;
    }

    bool AreAllLoaded => cellList_.TrueForAll(cell => cell.prefabLoader is not { condition: < Conditions.Process });

    void CheckLoaded()
    {
        if (!AreAllLoaded) return;
        var onDone = onDone_;
        IsLoading = false;
        onDone_ = null;
        onDone?.Invoke();
    }

    static T? InfoOf<T>(Node? instance) where T : CellInfoBase => instance != null && instance.TryGet<T>(out var info) ? info : null;
}
