namespace Vyl.Logger;

public enum ExportPathType { PersistentDataPath, TemporaryCachePath, DataPath, Custom }
public enum LogWriteMode { Normal, Encrypt }
public enum TimezoneType { Japan, Local, UTC, Custom }

/// <summary>The settings of the file logger.</summary>
public sealed class LoggerConfig
{
    public ExportPathType ExportPathType;
    public string CustomExportPath = "";
    /// <summary>The stem of the files, below the root folder.</summary>
    public string LogFileName = "Logs/app_log";
    public int MaxLogFile = 10;
    public bool IsConsoleLogEnable = true;
    /// <summary>Whether lines reach the disk as soon as none is waiting.</summary>
    public bool AutoFlush = true;
    /// <summary>Seconds between periodic flushes; none when it is not above 0.</summary>
    public float FlushRate = -1;
    public LogWriteMode StartWriteMode;
    /// <summary>In the XML form of RSA keys. Without one, lines that are to be encrypted are withheld.</summary>
    public string RsaPublicKey = "";
    /// <summary>The zone of the time stamps. File names follow the device's own date.</summary>
    public TimezoneType TimezoneType;
    public int CustomTimezoneHour, CustomTimezoneMinute;
}
