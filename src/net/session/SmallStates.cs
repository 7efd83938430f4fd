using apinetwork.enums;

namespace state;

/// <summary>A downloaded replay on its way from a list to the replay scene.</summary>
public class Replay
{
    public byte[]? binary { get; private set; }

    /// <summary>False for null, which changes nothing.</summary>
    public bool Set(byte[]? binary)
    {
        this.binary = binary ?? this.binary;
        return binary != null;
    }

    public bool IsValid() => binary != null;
    public void Clear() => binary = null;
}

/// <summary>The addresses of the server's storage; null while they are not known.</summary>
public class BaseUrl
{
    /// <summary>Where replays and other things of players are read.</summary>
    public string? GetUserBaseUrl() => Get(BaseUrlType.eGcsUser);
    public string? GetResourceBaseUrl() => Get(BaseUrlType.eGcsResource);

    /// <summary>The address of another player's file; null for a path that could lead out of the storage.</summary>
    public string? GetUserFileUrl(string path) =>
        GetUserBaseUrl() is { } root && path is not ("" or ['/', ..]) && !path.Contains("..")
        && path.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '/' or '_' or '-' or '.') ? $"{root.TrimEnd('/')}/{path}" : null;

    public bool TryGetBaseUrlManager([NotNullWhen(true)] out com.baseurl.Manager? manager) =>
        kernel.COM.TryGetCOM(rna.GlobalCOM.Type.BaseUrl, out manager);

    string? Get(BaseUrlType type) => TryGetBaseUrlManager(out var manager) && manager.TryGetBaseUrl(type, out var url) ? url : null;
}

/// <summary>What the home screen must know before it loads.</summary>
public class Home
{
    com.data.HomeStore? early;

    public bool HasTutorialPlay { get; private set; }

    /// <summary>Begins the log-in that home needs while the title is still leaving, so that the player waits less.</summary>
    public void LogInEarly()
    {
        early = new();
        early.RequestHomeData(skipGameStart: false, null);
    }

    /// <summary>Hands over the log-in that has begun, once; null when there is none.</summary>
    public com.data.HomeStore? TakeEarlyLogIn()
    {
        var taken = early;
        early = null;
        return taken;
    }

    public bool SetHasTutorialPlay(bool tutorialPlay)
    {
        HasTutorialPlay = tutorialPlay;
        return true;
    }

    public void Term()
    {
        HasTutorialPlay = false;
        early = null;
    }
}

/// <summary>The scores of the last battle.</summary>
public class BattleResult
{
    public enum ResultType { Win, Lose, Draw }

    public int own_score { get; private set; }
    public int enemy_score { get; private set; }

    public void SetScore(int own_score, int enemy_score)
    {
        this.own_score = own_score;
        this.enemy_score = enemy_score;
    }

    public ResultType GetResultType() => own_score > enemy_score ? ResultType.Win : own_score < enemy_score ? ResultType.Lose : ResultType.Draw;
}

/// <summary>A row of placeholder blocks for the developers' block map: a flat one, then slopes.</summary>
public class StageBlocks
{
    public int block_count { get; set; }
    public dna.stage.Block[]? blocks { get; private set; }

    public void Init()
    {
        block_count = 8;
        CreateDummyStageBlocks();
    }

    public void CreateDummyStageBlocks()
    {
        Morsk.Assert(block_count >= 1, "Invalid block count");
        blocks = [.. Enumerable.Range(0, block_count).Select(index => new dna.stage.Block { slope = index > 0 })];
    }

    public void Term() => blocks = null;
}
