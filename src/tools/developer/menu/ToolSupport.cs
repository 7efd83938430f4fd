using apinetwork.logic;
using Zarvo.Engine;

namespace sample;

/// <summary>What several developer tools need.</summary>
public static class ToolSupport
{
    /// <summary>The address of the development storage, with a slash at its end: the setting, or else the folder that the server offers.</summary>
    public static string StorageAddress => kx.core.Settings.Get("developer: storage address") is { Length: > 0 } address
        ? address.TrimEnd('/') + "/"
        : apinetwork.Define.ServerAddress + "/developer/";

    public static Camera? MainCamera => kernel.Global.scenemanager?.active_scene?.camera;

    /// <summary>Gives each operation to the button that has the operation's name.</summary>
    public static void BindButtons(this Node root, params Action[] operations)
    {
        foreach (var operation in operations) root.FindAny<Button>(operation.Method.Name).Clicked += operation;
    }

    public static void AfterLogin(Action action) => new GameStart().GameStartCheck(status =>
    {
        if (status == GameStart.GameStartStatus.eSuccess) action();
        else Log.Error($"The log-in failed: {status}");
    });

    public static void ShowBusySign()
    {
        indicator.OSIndicator.Set();
        indicator.OSIndicator.Start();
    }

    /// <summary>Letters, digits, "-", "_" and inner dots: a name that cannot lead out of its folder.</summary>
    public static bool IsPlainName(string name) =>
        name is [not '.', ..] && name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '_' or '.');
}
