using Zarvo.Engine;
using Zarvo.Tests.journeys;
using IDs = scene.IDs;

namespace Zarvo.Tests.tutorial;

/// <summary>A player who clicks texts away without reading them, and otherwise only touches what a finger points at.</summary>
sealed class Pupil(Journey player)
{
    /// <summary>The hand that shows the pull at the ball.</summary>
    public const string PullingHand = "way/finger/hand";

    static readonly Vec2 anywhere = new(320, 500);

    public static cinematic.Tessarunvald? Game => (kernel.Global.scenemanager?.active_scene as scene.HostScene)?.game.root;

    /// <summary>What the player has done so far, such as "read" or "pull".</summary>
    public List<string> Deeds { get; } = [];

    public static bool HasSeen(int lesson) => kernel.SceneManager.GetTutorialProgress(false, out var bits) && (bits & 1 << lesson - 1) != 0;
    public static bool IsInLesson => kernel.SceneManager.GetTutorialActivePlayer(out var script) && script != null;

    /// <summary>Acts until the condition holds, but only this many times. Returns whether the condition holds.</summary>
    public bool Follows(Func<bool> isDone, int most, Action? beforeEach = null)
    {
        for (var i = 0; i < most; i++)
        {
            player.Until(() => isDone() || Next() != null, "something to do");
            if (isDone()) break;
            beforeEach?.Invoke();
            if (Next() is not var (name, act)) continue;
            player.Photograph(name);
            Deeds.Add(name);
            act();
            player.Step(4);
        }
        return isDone();
    }

    /// <summary>Acts until the condition holds, and fails when that takes more actions than any lesson needs.</summary>
    public void GoesOnUntil(Func<bool> isDone, Action? beforeEach = null) =>
        Assert.True(Follows(isDone, 30, beforeEach), $"Not done after: {string.Join(", ", Deeds)}.\n{player.Describe()}");

    (string Name, Action Act)? Next()
    {
        if (kernel.Global.scenemanager is not { IsIdle: true } scenes || kernel.Global.fademanager!.current_fade != null) return null;
        if (player.IsShown("comment/frame/click") || player.IsShown("comment/frame/next")) return ("read", () => player.Tap(anywhere));
        if (Canvas.Find("balloon(Clone)")?.Node.Find("filter")!.Get<Image>().IsRunning == true) return null;
        if (IsUsable("cutin(Clone)", "btn")) return ("ok", () => player.Tap("pic_position/btn"));
        if (IsUsable("cutin(Clone)", "arrow_R")) return ("page", () => player.Tap("arrow_R"));
        if (IsUsable("telop(Clone)", "filter")) return ("caption", () => player.Tap(anywhere));
        if (player.IsShown("NameRoot")) return ("name", Register);
        if (player.IsShown("Pick up where you left off?")) return ("no", () => player.Tap("NegativeButton"));
        if (player.IsShown(PullingHand)) return ("pull", () => player.Pull(0, 1));
        if (player.IsShown("finger_icon/hand"))
        {
            var finger = Canvas.Find("finger(Clone)")!.Node;
            var state = finger.Get<Animator>().State();
            var point = finger.Find("finger_position")!.WorldPosition.Xy;
            if (state.Is(com.Finger.TapInMotion)) return ("tap", () => player.Tap(point));
        }
        if (player.IsShown("induction(Clone)/pull/finger") && Canvas.Find("induction(Clone)") is { } pointer) return ("hold", () => Hold(pointer));
        var isFree = scenes.active_scene_id == IDs.kTessarunvald && kernel.Global.statesystem!.ingame_gameplay.IsTutorialFreePlay()
            && Game?.Find<com.tessarunvald.ui.game.hud00.Pause>(com.tessarunvald.COMs.UIGameHUD00Pause)?.IsLock() == false;
        return isFree && player.IsShown("pull/circle") && !player.IsShown("balloon_root") ? ("shoot", Shoot) : null;
    }

    static bool IsUsable(string canvas, string button) =>
        Canvas.Find(canvas) is { TakesTouches: true } found && found.Node.FindAny<Button>(button).IsRunning;

    void Register()
    {
        player.Tap("name");
        player.Type("Pupil");
        player.Tap("PopupCommonBtn");
        player.SeesNo("NameRoot");
        player.Tap("CancelButton");
    }

    void Hold(Canvas pointer)
    {
        var point = pointer.Viewer!.WorldToScreen(pointer.Node.Find("pull")!.WorldPosition).Xy;
        player.Drag(point, point, steps: 0, restingSteps: Time.Rate);
        player.Tap("close_btn");
    }

    /// <summary>Shoots so that a ring is taken. The rings of the practice green stand in a row, and a full roll goes 7.3 tiles far.</summary>
    void Shoot()
    {
        player.Pull(0, 1);
        player.SeesNo("pull/circle");
    }
}
