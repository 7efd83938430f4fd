/*
 * Passes on the country that the engine's Platform reports, unchanged.
 */
using Zarvo.Engine;

public static class NativeLocale
{
    public static string GetISOCountryCode() => Platform.Country;
}
