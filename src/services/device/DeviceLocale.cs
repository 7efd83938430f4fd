namespace com.device;

/// <summary>Tells whether the device is set to Japan. Each object asks the system once.</summary>
public sealed class DeviceLocale : Component
{
    CountryCode countryCode_;

    /// <summary>None means not asked yet; Unknown is any other country.</summary>
    public enum CountryCode { None, JP, Unknown }

    public string GetISOCountryCode() => NativeLocale.GetISOCountryCode();

    public CountryCode GetCountryCode()
    {
        if (countryCode_ == CountryCode.None) countryCode_ = GetISOCountryCode() == nameof(CountryCode.JP) ? CountryCode.JP : CountryCode.Unknown;
        return countryCode_;
    }
}
