using System.Runtime.CompilerServices;

namespace kx.engineextensions;

/// <summary>Converts between numbers and enumerations with 32-bit values, and checks that the value is defined.</summary>
public static class EnumExtensions
{
    /// <summary>A number that the enumeration doesn't define gives false, and −1 as the value.</summary>
    public static bool TryIntToEnum<T>(int intValue, out T enumValue) where T : unmanaged, Enum
    {
        var isDefined = Values<T>.All.Contains(intValue);
        var value = isDefined ? intValue : -1;
        enumValue = Unsafe.As<int, T>(ref value);
        return isDefined;
    }

    /// <summary>The number of an enumeration's value. An undefined one is logged and gives the number of the first value.</summary>
    public static int SafeEnumToInt<T>(this T enumValue) where T : unmanaged, Enum
    {
        var value = Unsafe.As<T, int>(ref enumValue);
        if (Values<T>.All.Contains(value)) return value;
        Log.Error($"Enumのキャストに失敗しました。: {enumValue}");
        return Values<T>.First;
    }

    // Every text that is looked up passes here, so reflection runs once for each enumeration.
    static class Values<T> where T : unmanaged, Enum
    {
        public static readonly int First = Unsafe.BitCast<T, int>(Enum.GetValues<T>()[0]);
        public static readonly HashSet<int> All = [.. Enum.GetValues<T>().Select(value => Unsafe.BitCast<T, int>(value))];
    }
}
