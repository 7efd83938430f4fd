/*
 * Throws for bad arguments and wrong call order; neither method returns, so callers' null checks
 * hold afterwards.
 */
namespace gif;

public static class Log
{
    [DoesNotReturn] public static void InvalidVariable(string message) => throw new ArgumentException(message);
    [DoesNotReturn] public static void InvalidOperation(string message) => throw new InvalidOperationException(message);
}
