namespace com.ingame;

/// <summary>Fills the arrays of the debug score board, which exist only while it is shown and hold only two teams.</summary>
static class ScoreBoard
{
    public static void Write<T>(T[]? column, int index, T value)
    {
        if (index < column?.Length) column[index] = value;
    }
}
