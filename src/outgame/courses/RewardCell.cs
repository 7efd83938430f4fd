/*
 * Writes one reward into a row of widgets that PopupReward has copied for it. SetCellData can be
 * called again with another reward, as it sets or hides every item slot anew, and the icons arrive
 * through callbacks of the shared GiftThumbnailStore.
 */
using com.gui;
using com.outgame.popup.mission;
using dna.database;
using view;
using Zarvo.Engine;
using static state.Single;

namespace com.outgame.single;

/// <summary>One row of <see cref="PopupReward"/>: the goal, the progress, the items, and a stamp when the goal is reached.</summary>
public class RewardCell(OutGameSingleCoursePopupRewardCellView contents, GiftThumbnailStore giftThumbnailStore) : Component
{
    public const int MaxRewardCount = 5;

    public void SetActive(bool active) => contents.Node.Active = active;

    public void SetCellData(SoloRewardInfo soloReward)
    {
        var items = data.Reward.GetRewards(soloReward.commonRewardId);
        // Runs over the slots, not the items, so that unused slots are switched off. With 5 slots
        // and 3 items, slots 0 to 2 are filled and 3 and 4 hidden; of 7 items only the first 5
        // appear.
        for (var i = 0; i < contents.TransformCellRoot.Length; i++)
        {
            var isUsed = contents.TransformCellRoot[i].Active = i < Math.Min(items.Count, MaxRewardCount);
            if (!isUsed) continue;
            contents.TextRewardCount[i].Content = $"{items[i].count}";
            CreateOrGetTexture(items[i], i);
        }
        basic.Utility.SetSoloRewardTypeText(contents.TextRewardType, soloReward.soloRewardType, soloReward.courseName);

        var progress = soloReward.progress;
        var goal = soloReward.maxProgress;
        contents.RectTransformProgressBar.Active = true;
        contents.RectTransformAchievementCount.Active = false;
        // Only the text is capped: a progress of 12 towards 10 reads 10, while the stamp compares
        // the full value.
        contents.TextProgress.Content = $"{Math.Min(progress, goal)}";
        contents.TextProgressMax.Content = $"{goal}";
        contents.RectTransformStamp.Active = progress >= goal;
        if (goal > 0) contents.SliderProgressBar.Value = progress / (float)goal;
    }

    /// <summary>
    /// The row is a copy made for this cell, so it goes when the cell ends.
    /// </summary>
    protected override void Term() => contents.Node.Destroy();

    void CreateOrGetTexture(MCommonRewardDetail item, int iconIndex)
    {
        var icon = contents.RawImageRewardIcon[iconIndex];
        // The image is looked up before the request, so the texture lands in the slot it was
        // requested for. On failure the icon stays as it was.
        giftThumbnailStore.CreateOrGetTexture(
            item.giftType, item.giftId, texture =>
            {
                icon.Texture = texture;
                icon.Colour = Colour.White;
            }, () => UiLog.Error("failed!!!"));
    }
}
