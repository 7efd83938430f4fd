using static scene.IDs;

namespace com.outgame.basic;

/// <summary>For screens that use the footer without a <see cref="FooterController"/>.</summary>
public static class FooterUtility
{
    /// <summary>The footer with its default actions; it is created when there is none.</summary>
    public static Footer? GetAndInitFooter()
    {
        var footer = Utility.GetComponent<Footer>(rna.GlobalCOM.Type.OutGameFooter);
        SetDefaultButtonAction(footer);
        return footer;
    }

    public static void SetDefaultButtonAction(Footer? footer)
    {
        footer?.OnPressedButtonBack = () => kernel.SceneManager.RequestRewindScene();
        footer?.OnPressedButtonCharacter = () => kernel.SceneManager.RequestReplaceScene(kCharaSelect);
    }

    /// <summary>Plays the centre button out, and the other two unless they stay on this scene.</summary>
    public static void PlayOutAnimation(Footer? footer, scene.IDs scene_id)
    {
        var sides = scene_id is not (kSingleAreaSelect or kSingleCourseSelect or kSingleStageSelect or kTourTop or kTourList or kTourRanking);
        if (footer == null) com.gui.UiLog.Error("footer is null");
        else footer.PlayOutAnimation(sides, true, sides, false);
    }
}
