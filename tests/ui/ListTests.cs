/*
 * Checks the lists that show long data with few cells: the table, the text table, the recycling
 * scroll list and the factory that loads cells. xUnit makes a new instance for each case, so each
 * has its own App, which Dispose ends. A test builds a list on the screen, moves its content node,
 * steps the App so that the list can rearrange its cells, and then reads which rows are shown and
 * where. The small classes at the end record the row or item a cell was last given.
 */
using com.table;
using com.table.legacy;
using Zarvo.Content;
using Zarvo.Engine;
using static Zarvo.Tests.engine.Ui;
using ScrollList = kx.frontend.gui.scroll.Base;

namespace Zarvo.Tests.ui;

public sealed class ListTests : IDisposable
{
    readonly App app = App.WithoutWindow();

    public void Dispose() => app.Dispose();

    [Theory, InlineData(10_000, 100, 100), InlineData(300, 40, 420)]
    public void A_table_covers_its_window_with_the_right_rows_to_the_end_and_back(int rows, float usual, float everySeventh)
    {
        var table = Screenful(Kit.TableList<Table>("table", 500, 600, Kit.Area("cell").With(new Row()), gap: 4)).All<Table>()[0];
        // Rows 6, 13, 20 and so on get the other height, so a place can't be found by multiplying
        // one row height.
        float[] heights = [.. Enumerable.Range(0, rows).Select(row => row % 7 == 6 ? everySeventh : usual)];
        table.Show(heights);
        app.Step(2);
        var content = table.CachedScrollRect.Content!;
        // The content can travel by its height less the window's 600. The 101 places run from top
        // to end, and the loop then takes them in reverse to cover scrolling back.
        var places = Enumerable.Range(0, 101).Select(step => (content.Size.Y - 600) * step / 100).ToArray();
        foreach (var y in places.Concat(places.Reverse()))
        {
            content.Anchored = new(0, y);
            app.Step();
            var shown = content.All<Row>(activeOnly: true).OrderBy(row => row.DataIndex).ToArray();
            // Y grows upwards, so places down the list are negated. The slack of 5 allows for the
            // gap of 4 that may lie at an edge of the window.
            Assert.True(-shown[0].Top.Y <= y + 5 && -shown[^1].Bottom.Y >= y + 595, $"There is a gap at {y}.");
            // A row begins after the heights and gaps before it. With heights 40 and 420, row 7
            // begins at 6 * 40 + 420 + 7 * 4 = 688.
            Assert.All(shown,
                row => Assert.Equal((heights[row.DataIndex], heights[..row.DataIndex].Sum() + 4 * row.DataIndex), (row.Item, -row.Top.Y)));
            // The upper bound proves that cells are reused: with rows of 100 at most 8 may be
            // active, however many rows there are.
            Assert.InRange(shown.Length, 1, 600 / usual + 2);
        }
    }

    [Fact]
    public void A_table_that_shrinks_while_scrolled_far_keeps_its_rows_in_place()
    {
        var table = Screenful(Kit.TableList<Table>("table", 500, 600, Kit.Area("cell").With(new Row()), gap: 4)).All<Table>()[0];
        var content = table.CachedScrollRect.Content!;
        table.Show([.. Enumerable.Repeat(100f, 100)]);
        app.Step(2);
        // Near 9000 the rows shown have indexes of about 86, far beyond the three rows that the
        // next Show leaves.
        content.Anchored = new(0, 9000);
        app.Step();
        table.Show([50, 50, 50], reset: false);
        content.Anchored = new(0, 0);
        app.Step();
        Assert.Equal([0, 54, 108], content.All<Row>(activeOnly: true).OrderBy(row => row.DataIndex).Select(row => -row.Top.Y));
    }

    /// <summary>
    /// The last block takes the rest: 51 lines make one block of 50 and one of 1.
    /// </summary>
    [Theory, InlineData(50, new[] { 50 }), InlineData(51, new[] { 50, 1 })]
    public void A_long_text_is_cut_into_blocks_of_fifty_lines(int lines, int[] blocks)
    {
        var window = Kit.TextTable("terms", 500, 600);
        Assert.True(Screenful(window).All<TextTableViewController>()[0].InitializeTextDirect(string.Join('\n', Enumerable.Range(0, lines))));
        Assert.Equal(blocks, window.All<Text>(activeOnly: true).Select(text => text.Content.Split('\n').Length));
    }

    /// <summary>
    /// Cells are 101 high in a window of 500, so five fill it and two more are in hand. Half a cell
    /// past row 10 the first cell still holds row 10.
    /// </summary>
    [Fact]
    public void The_scroll_list_recycles_seven_cells_and_comes_back_to_a_backup()
    {
        var list = StartList();
        ScrollList.Backup? backup = null;
        Assert.Equal([0, 1, 2, 3, 4, 5, 6], RowsOf(list));
        ScrollTo(list, 10.5f);
        Assert.True(list.GetBackup(ref backup));
        ScrollTo(list, 2.5f);
        Assert.Equal([2, 3, 4, 5, 6, 7, 8], RowsOf(list));
        list.Restore(backup);
        // No step comes between Restore and this check, so the cells must be refilled within the
        // call.
        Assert.Equal([10, 11, 12, 13, 14, 15, 16], RowsOf(list));
    }

    /// <summary>
    /// Let go at 0.6 cells, or 60.6, the content settles at 101; at 0.4 it returns to 0.
    /// </summary>
    [Theory, InlineData(0.6f, 1), InlineData(0.4f, 0), InlineData(3.6f, 4), InlineData(3.4f, 3)]
    public void The_scroll_list_snaps_to_the_nearest_cell_after_a_drag(float from, int to)
    {
        var list = StartList();
        ScrollTo(list, from);
        list.Node.Parent!.Get<CustomScrollRect>().OnDragEnd(default);
        app.Step(5);
        Assert.Equal(to * 101, ((RectNode)list.Node).Anchored.Y, 0.01);
    }

    [Theory, InlineData("ui/cell", true), InlineData("../nowhere", false)]
    public void The_cell_factory_reports_once_when_its_cells_have_loaded_or_failed(string path, bool exists)
    {
        using var log = new LogLines();
        using var loading = Loading.Start();
        Assets.Add("ui/cell", () => new Template(new RectNode().With(new CellInfoBase())));
        var factory = new CellFactory<CellInfoBase>();
        var reports = 0;
        factory.Initialize(path, 2);
        factory.LoadCell(5, () => reports++);
        for (var step = 0; step < 5; step++, app.Step()) factory.UpdateCOM();
        // A failed load still counts as finished: it reports once and GetCell still returns a
        // cell, but one whose cellInfo is null.
        Assert.Equal((1, false, exists), (reports, factory.IsLoading, factory.GetCell(4)!.cellInfo != null));
        // Asking for fewer cells reports at once, without an update, and index 3 then lies outside
        // the three cells.
        factory.LoadCell(3, () => reports++);
        Assert.Equal((2, null), (reports, factory.GetCell(3)));
    }

    /// <summary>
    /// The list sits on the content node, its parent holds the scroll rect, and the only child is
    /// the cell to be repeated. The step lets the list set itself up before a test reads it.
    /// </summary>
    ScrollList StartList()
    {
        var list = new ScrollList { direction = ScrollList.Direction.Vertical, mask_range = 500, cell_num = 50, scroll_span = true };
        Screenful(new RectNode("window", 300, 500).With(new CustomScrollRect())
            .WithChildren(new RectNode("content").With(list).WithChildren(new RectNode("cell", 300, 101).With(new NumberedCell()))));
        app.Step();
        return list;
    }

    void ScrollTo(ScrollList list, float cells)
    {
        ((RectNode)list.Node).Anchored = new(0, cells * 101);
        app.Step();
    }

    /// <summary>
    /// Keeps the order of cell_list, so the tests also fix that the cells are sorted by row.
    /// </summary>
    static IEnumerable<int> RowsOf(ScrollList list) => list.cell_list.Select(cell => cell.Get<NumberedCell>().Row);

    sealed class NumberedCell : kx.frontend.gui.scroll.CellBase
    {
        public int Row;

        public override void UpdateCell(int count) => Row = count;
    }

    sealed class Row : TableViewCell<float, object>
    {
        public float Item;

        public override void UpdateContent(float itemData) => Item = itemData;
    }

    sealed class Table : TableViewController<float, object>
    {
        public void Show(float[] heights, bool reset = true)
        {
            // The data must be in place before UpdateContents, since CellSizeAtIndex reads the
            // heights from it.
            tableData = [.. heights];
            UpdateContents(reset);
        }

        protected override float CellSizeAtIndex(int index) => tableData[index];
    }
}
