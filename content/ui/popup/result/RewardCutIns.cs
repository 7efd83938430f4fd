/*
 * Builds two cut-ins for rewards and the stamp that marks a reward in the first of them. OfArea
 * makes one row for each possible reward and adds timed events to the entrance clip, one for each
 * row. Stamp is a template with its own sequence: invisible at rest, it strikes when its play
 * state starts. OfModel stands alone and shows one reward above an island.
 */
using com.outgame.single.stageselect.cutin;
using kx.frontend.asm;
using view;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;
using static Zarvo.Engine.Animated;

namespace Zarvo.Content;

/// <summary>The cut-ins that show rewards: those of an area and its courses, and a single reward as a model.</summary>
static class RewardCutIns
{
    /// <summary>
    /// In seconds from the start of "ui_in": the events come at 0.8, 1.05, 1.3 and so on. A stamp
    /// takes 0.4 s, longer than the 0.25 s between two events.
    /// </summary>
    const float FirstStamp = 0.8f, BetweenStamps = 0.25f;

    [Template(AreaReward.PrefabName)]
    public static Node OfArea()
    {
        var numbers = Enumerable.Range(1, AreaReward.MaxRewardCount).ToArray();
        var root = CutInRoot(
            Spotlight(200), Confetti(), Lasts(3.4f),
            Stack("", 592, 14,
            [
                Ribbon("", TypeSingle.e_ResultReward, 480, Tone.Gold, 96, 52).Enters(Entrance.Unroll, 0),
                .. numbers.Select(number => AreaRewards.RewardRow(AreaReward.CellName(number))),
            ]).Enters(Entrance.Grow, 0));
        // CutInRoot has already made this clip, and AddEvent changes it in place, so nothing has
        // to be assigned back. Numbers start at 1, hence the subtraction that puts the first event
        // at FirstStamp.
        var comes = root.Get<Animator>().Controller!.Clips["ui_in"];
        foreach (var number in numbers)
            comes.AddEvent(FirstStamp + (number - 1) * BetweenStamps, nameof(ASM.PlayEvent), AreaReward.PlayEventName(number));
        return root;
    }

    /// <summary>
    /// The seal falls from 2.6 times its size, is pressed to 0.86 at 0.15 s and springs back to 1.
    /// The sequence ends with the clip, at 0.4 s.
    /// </summary>
    [Template(AreaRewardStamp.Path)]
    public static Node Stamp() => Area("", 72, 72).AtBottomRight(14, 10).Floating()
        .WithChildren(Sticker("seal", "seal-check", Palette.Go, 72).Tilted(10))
        .WithStates(
            new(ASM.kRestStateName, new Clip(Time.Step).Hold("seal", Alpha, 0)),
            new(ASM.kPlayStateName, new Clip(0.4f).AddEvent(0.4f, nameof(ASM.EndASM)).Move("seal", Alpha, (0, 0), (0.08f, 1))
                .Move("seal", Scale, (0, 2.6f), (0.15f, 0.86f, Ease.In), (0.4f, 1, Ease.Back))))
        .With(new ASM());

    /// <summary>
    /// The area around "ParentTF" has the entrance, so that node keeps its own scale of 1.6 and its
    /// offset for the model.
    /// </summary>
    [Template(com.outgame.reward.cutin.Result.PrefabName)]
    public static Node OfModel() => CutInRoot(
        Spotlight(90),
        Stretch("").WithChildren(Confetti("LineGoldParticleObj")),
        Area("", 640, 1136).Enters(Entrance.None).WithChildren(
            Ribbon("", "", 480, Tone.Gold, 96, 52).TextNamed("TitleTxt").AtTop(48).Enters(Entrance.Unroll, 0.1f),
            Island("", 460).AtTop(560).Enters(Entrance.Rise, 0),
            Sparkle(-210, 220, 52, 0.3f), Sparkle(220, 150, 38, 0.4f),
            Area("").Enters(Entrance.Pop, 0.15f).WithChildren(new Node("ParentTF") { Scale = new(1.6f, 1.6f, 1.6f), Position = new(0, -20, 0) }),
            Area("", 400, 100).AtTop(800).Enters(Entrance.Drop, 0.4f).WithChildren(Label("Count", "", Heavy(76).Shining, 400)),
            Pill("GiftBoxNotice", 440, 48, Palette.Ink).AtTop(892).Enters(Entrance.Rise, 0.4f).WithChildren(
                Treasure("", "gift", 40).AtLeft(14), Label("", TypeRoulette.e_PrizeInGiftBox, Heavy(24).White, 364).AtRight(14)),
            PushButton("ShareBtn", "", Tone.Blue, 368, 88, 28, "share-network").TextNamed("ShareTxt").AtTop(836).Enters(Entrance.Rise, 0.4f),
            PushButton("OKBtn", TypeCommon.e_Common_Screen_Ok, Tone.Green, 320, 112, 48).WithoutLock().AtTop(952).Enters(Entrance.Last, 0.5f)))
        .WithView<OutGameRewardCutInResultView>();
}
