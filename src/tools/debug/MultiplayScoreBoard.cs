using Zarvo.Engine;

namespace debug;

/// <summary>Draws the scores of two teams and the lives of their users over the screen. The values are shared by all boards.</summary>
public sealed class MultiplayScoreBoard : Behaviour
{
    /// <summary>Whoever writes a team's values must leave out the teams beyond these.</summary>
    public const int kTeamCapacity = 2;

    // The virtual screen's own density is made for gestures; measured with that, the board would be wider than the screen.
    const float kDpi = 160;

    // The values from which the text was made.
    readonly List<(int, int, bool)> shown_teams_ = [];
    readonly List<(string?, int, int, int)> shown_users_ = [];
    string text_ = "";

    public static int[]? team_score { get; set; }
    public static int[]? team_cup_score { get; set; }
    public static bool[]? team_has_cup { get; set; }
    /// <summary>Not shown.</summary>
    public static int[]? team_territory_count { get; set; }
    public static int user_capacity { get; set; }
    public static string?[]? user_name { get; set; }
    public static int[]? user_team_id { get; set; }
    public static int[]? user_life { get; set; }
    public static int[]? user_order { get; set; }

    public static void Init(int user_count)
    {
        team_score = new int[kTeamCapacity];
        team_cup_score = new int[kTeamCapacity];
        team_territory_count = new int[kTeamCapacity];
        team_has_cup = new bool[kTeamCapacity];
        user_capacity = user_count;
        user_name = new string?[user_count];
        user_team_id = new int[user_count];
        user_life = new int[user_count];
        user_order = new int[user_count];
    }

    public static void Shutdown()
    {
        team_score = team_cup_score = team_territory_count = user_team_id = user_life = user_order = null;
        team_has_cup = null;
        user_name = null;
    }

    /// <summary>Draws nothing before <see cref="Init"/> and after <see cref="Shutdown"/>.</summary>
    public void Draw(IOverlay overlay)
    {
        if (team_score == null) return;
        if (Refresh(shown_teams_, kTeamCapacity, GetTeam) | Refresh(shown_users_, user_capacity, GetUser)) text_ = MakeText();
        float top = GetCentimetersToPixels(1), height = GetCentimetersToPixels(2);
        Rectangle area = new(GetCentimetersToPixels(0.1f), Screen.Height - top - height, GetCentimetersToPixels(5), height);
        overlay.Text(area, text_, Colour.White, (int)GetCentimetersToPixels(0.3f));
    }

    protected override void OnEnabled() => Overlay.DrawOverlay += Draw;
    protected override void OnDisabled() => Overlay.DrawOverlay -= Draw;

    static float GetCentimetersToPixels(float centimeters) => kDpi / kx.core.Display.inches * centimeters;

    static (int Score, int CupScore, bool HasCup) GetTeam(int i) => (team_score![i], team_cup_score![i], team_has_cup![i]);
    static (string? Name, int Team, int Life, int Order) GetUser(int i) => (user_name![i], user_team_id![i], user_life![i], user_order![i]);

    /// <summary>Brings a copy of the values up to date; true when it was not.</summary>
    static bool Refresh<T>(List<T> shown, int count, Func<int, T> read) where T : IEquatable<T>
    {
        var is_same = shown.Count == count;
        for (var i = 0; is_same && i < count; i++) is_same = shown[i].Equals(read(i));
        if (is_same) return false;
        shown.Clear();
        shown.AddRange(Enumerable.Range(0, count).Select(read));
        return true;
    }

    static string MakeText()
    {
        var a = GetTeam(0);
        var b = GetTeam(1);
        var users = Enumerable.Range(0, user_capacity).Select(GetUser)
            .Select(user => $"\nUSER[{user.Name}]: TEAM_ID = {user.Team} / LIFE = {user.Life} / ORDER = {user.Order}");
        return $"TEAM A: SCR={a.Score} / CUP_SCR={a.CupScore} / HAS CUP = {Mark(a.HasCup)}\n" +
            $"TEAM B: SCR = {b.Score} / CUP_SCR = {b.CupScore} / HAS CUP = {Mark(b.HasCup)}" + string.Concat(users);

        static char Mark(bool has_cup) => has_cup ? '*' : ' ';
    }
}
