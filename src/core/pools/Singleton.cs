/// <summary>One instance of a class, made when it is first asked for.</summary>
public static class Singleton<T> where T : new()
{
    public static readonly T instance = new();
}
