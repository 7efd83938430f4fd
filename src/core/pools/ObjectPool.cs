/*
 * Reuses released objects from a stack and creates one, raising countAll, only when the stack is
 * empty, so countActive gives those handed out and not yet returned.
 */
namespace kx.core;

/// <summary>Hands released objects out again, the latest first.</summary>
public sealed class ObjectPool<T>(Action<T>? actionOnGet, Action<T>? actionOnRelease) where T : class, new()
{
    readonly Stack<T> m_Stack = new();

    public int countAll { get; private set; }
    public int countInactive => m_Stack.Count;
    public int countActive => countAll - countInactive;

    public T Get()
    {
        if (!m_Stack.TryPop(out var element))
        {
            element = new();
            countAll++;
        }
        actionOnGet?.Invoke(element);
        return element;
    }

    public void Release(T element)
    {
        if (m_Stack.TryPeek(out var top) && ReferenceEquals(top, element))
        {
            Zarvo.Engine.Log.Error("Internal error. Trying to destroy object that is already released to pool.");
            return;
        }
        // Runs before the push, so an object is already reset while it waits on the stack.
        actionOnRelease?.Invoke(element);
        m_Stack.Push(element);
    }
}
