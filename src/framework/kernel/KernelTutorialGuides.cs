using com;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;

namespace kernel.tutorial;

/// <summary>Lends out the balloon of the tutorial that is playing.</summary>
public static class Talk
{
    /// <param name="onCompleted">Runs when the last page has been read; at once when there is no balloon to show it.</param>
    public static bool RequestPlay(TypeDefine[]? textTypes, int[]? textIds, Balloon.Locales locales, Balloon.Options options, Action? onCompleted)
    {
        if (!HasCallback(onCompleted)) return false;
        if (SceneManager.GetActiveTutorialBalloon(out var balloon) && balloon.Play(textTypes, textIds, locales, options))
            balloon.CompletedCallback = onCompleted;
        else onCompleted();
        return true;
    }

    public static bool RequestClose()
    {
        if (!SceneManager.GetActiveTutorialBalloon(out var balloon)) return false;
        balloon.Close();
        return true;
    }

    internal static bool HasCallback([NotNullWhen(true)] Action? onCompleted)
    {
        if (onCompleted == null) kx.Log.Error(dna.LogChannel.kKernel, "Callback not set");
        return onCompleted != null;
    }
}

/// <summary>Lends out the cut-in of the tutorial that is playing.</summary>
public static class Cutin
{
    /// <param name="onCompleted">Runs when it has been closed; at once when it cannot be shown.</param>
    public static bool RequestPlay(Node[]? images, TypeDefine[]? textTypes, int[]? textIds, Action? onCompleted)
    {
        if (!Talk.HasCallback(onCompleted)) return false;
        if (!SceneManager.GetActiveTutorialCutin(out var cutin) || !cutin.RequestPlay(images, textTypes, textIds, onCompleted)) onCompleted();
        return true;
    }
}
