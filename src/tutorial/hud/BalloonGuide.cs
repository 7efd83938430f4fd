/*
 * Connects the talk events of a script player to one balloon. Register hands over the callbacks,
 * each of which goes through Play to translate the place and show the texts. After the last tap
 * OnCompleted lowers the filter of a locked talk and resumes the player.
 */
using static kx.gameplay.language.MessageDefine;
using Locales = com.Balloon.Locales;
using Options = com.Balloon.Options;

namespace com.tutorial.hud;

/// <summary>Shows the talks of a script, and the texts of a cut-in's pages.</summary>
public class Balloon : Guide
{
    com.Balloon? balloon_;
    /// <summary>The talk has raised the player's filter.</summary>
    bool locked_;

    /// <summary>
    /// A null player is refused too, as null does not equal false.
    /// </summary>
    public bool InitializeBalloon(Player? player) => player?.IsSettingTalkCallback() == false && Bind(player);
    public bool GetBalloon([NotNullWhen(true)] out com.Balloon? balloon) => (balloon = balloon_) != null;

    protected override int GetCapacityChild() => 1;
    protected override bool AddChildPhase() => (balloon_ = AddWidget<com.Balloon>(0, Orders.Balloon)) != null;
    protected override void Finish() => balloon_ = null;

    protected override void Register(Player player)
    {
        player.SetTalkCallback((types, ids, locale) => Play(types, ids, locale, Options.Default));
        // The filter is raised only after the balloon has accepted the talk, so a refused talk
        // does not leave the screen locked.
        player.SetLockTalkCallback((types, ids, locale) => locked_ = Play(types, ids, locale, Options.Default) && player.FilteringScreen());
        player.SetCloseTalkCallback(Close);
        // Without AutoComplete the last tap does not reach OnCompleted, so reading this text does
        // not resume the player.
        player.RequestPlayTalkCallback = (type, id, locale) => Play([type], [id], locale, Options.ForceMessage);
    }

    static bool PlayerLocaleToBalloonLocal(Player.TalkLocales from, out Locales to)
    {
        // The last arm serves Bottom and undefined values alike; Enum.IsDefined then tells them
        // apart.
        to = from switch { Player.TalkLocales.Top => Locales.Top, Player.TalkLocales.Center => Locales.Center, _ => Locales.Bottom };
        return Enum.IsDefined(from) || TutorialLog.Fail("not support");
    }

    bool Play(TypeDefine[] text_types, int[] text_ids, Player.TalkLocales locale, Options option)
    {
        if (balloon_ == null || !PlayerLocaleToBalloonLocal(locale, out var place)) return false;
        balloon_.CompletedCallback = OnCompleted;
        return balloon_.Play(text_types, text_ids, place, option);
    }

    /// <summary>A talk that is closed never resumes the player.</summary>
    void Close()
    {
        balloon_?.CompletedCallback = null;
        balloon_?.Close();
    }

    void OnCompleted()
    {
        // The callback and locked_ are cleared before Resume, so a talk that starts during Resume
        // keeps the values it sets.
        balloon_!.CompletedCallback = null;
        if (locked_) tutorial_player_.DetachFilter();
        locked_ = false;
        tutorial_player_.Resume();
    }
}
