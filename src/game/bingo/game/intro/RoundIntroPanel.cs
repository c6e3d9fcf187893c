using Orb.Bingo.Prizes;
using Orb.Bingo.Winners;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.Game.RoundIntro;

/// <summary>A golden banner in the place of the prizes.</summary>
public class RoundIntroPanel : Component
{
    Label roundGoalTitle = null!, roundGoalName = null!;
    Picture roundGoalIcon = null!;

    [ViewTemplate("IntroScreen/Turbo/0")]
    static Node Turbo() => Build("bolt");

    [ViewTemplate("IntroScreen/SinglePrize/0")]
    static Node SinglePrize() => Build("trophy");

    [ViewTemplate("IntroScreen/Millionaire/0")]
    static Node Millionaire() => Build("crown");

    [ViewTemplate("IntroScreen/Party/0")]
    static Node Party() => Build("team");

    [ViewTemplate("IntroScreen/NinetyBall/0")]
    static Node NinetyBall() => Build("ball");

    static Node Build(string modeLogo)
    {
        var node = new Node("RoundIntro").Stretch();
        var panel = node.Add<RoundIntroPanel>();
        var stage = Kit.Stage(node, radius: 16);
        var row = Kit.Group(stage, "Row").Add<RowLayout>();
        row.Spacing = 14;
        row.ChildAlignment = Alignment.Center;
        row.ControlWidth = true;
        row.ControlHeight = true;
        Kit.Icon(row.Node, modeLogo, shadow: true, name: "ModeLogo").Node.Add<LayoutItem>().Fix(44, 44);
        panel.roundGoalTitle = Kit.Text(row.Node, "", Fonts.Heading, new Ink(Hue.Cream, Edge: Hue.Sea950, EdgeWidth: 2.5f), name: "Title");
        panel.roundGoalTitle.Localize("LB_ROUND_INTRO_ROUND_GOAL_TITLE");
        panel.roundGoalIcon = new Node("Icon", row.Node).Add<Picture>();
        panel.roundGoalIcon.KeepAspect = true;
        panel.roundGoalIcon.Node.Add<LayoutItem>().Fix(48, 48);
        panel.roundGoalName = Kit.Text(row.Node, "", Fonts.Title, new Ink(Hue.SunLight, Edge: Hue.Sea950, EdgeWidth: 4), name: "Goal");
        var motion = node.Add<Animator>().Intro("Shown");
        motion.State("Shown", .5).Scale(node, Ease.OutBack, (0, .6f), (.35, 1)).Fade(node, 1, time: .15);
        return node;
    }

    public void Init(string prizeName, Sprite? prizeIcon)
    {
        roundGoalName.Text = prizeName;
        roundGoalIcon.Sprite = prizeIcon ?? Pictures.Get("icons/prize-bingo");
    }

    [ViewSample("IntroScreen/SinglePrize/0"), ViewSample("IntroScreen/Turbo/0")]
    static void Sample(Node view) => Sample(view, BingoPrizeType.DiagonalX);

    [ViewSample("IntroScreen/Millionaire/0"), ViewSample("IntroScreen/Party/0")]
    static void Bingo(Node view) => Sample(view, BingoPrizeType.Bingo);

    [ViewSample("IntroScreen/NinetyBall/0")]
    static void Lines(Node view) => Sample(view, BingoPrizeType.NinetyBall3Line);

    static void Sample(Node view, BingoPrizeType prize)
    {
        view.Place(12, 76, 940, 66);
        view.Get<RoundIntroPanel>()!.Init(
            new PrizesLocalizationManager(LocalizationManager.Instance).GetNonClassicBingoPrizeName(prize, false),
            Pictures.Get("icons/" + PrizeIcons.Of(prize)));
    }
}
