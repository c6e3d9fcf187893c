using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using SkiaSharp;
using DrawnDice = Orb.Game.Kit.Recipes.Dice;

namespace Orb.Bingo.BoardGame;

public class BoardGameHelpWindowModel : WindowModel;

[WindowLayer(WindowLayer.PopUp)]
public class BoardGameHelpWindowController : WindowController<BoardGameHelpWindowView, BoardGameHelpWindowModel>;

/// <summary>The game in three steps, which come one after the other; a press shows all of them.</summary>
public class BoardGameHelpWindowView : WindowView<BoardGameHelpWindowModel>
{
    const double Each = .5;

    Animator _animator = null!;

    [ViewTemplate("BoardGameHelp")]
    static Node Build()
    {
        var view = Build<BoardGameHelpWindowView>("", 800, 440);
        var body = view.Look.Content;
        var steps = new[]
        {
            Step(0, "LB_BOARDGAME_HELP_1", static (c, r) =>
            {
                c.Icon("card", r.MidX - 46, r.MidY, 84, shadow: true);
                c.Icon("bolt", r.MidX + 46, r.MidY, 74, shadow: true);
            }),
            Step(1, "LB_BOARDGAME_HELP_2", static (c, r) =>
            {
                DrawnDice.Draw(c, r.MidX - 42, r.MidY + 4, 54, 5, 20);
                DrawnDice.Draw(c, r.MidX + 42, r.MidY - 4, 54, 6, -30);
            }),
            Step(2, "LB_BOARDGAME_HELP_3", static (c, r) => c.Icon("chest", r.MidX, r.MidY, 108, shadow: true)),
        };
        Kit.Button(body, "", clicked: view.InitiateWindowClosing, size: 22).At(246, 286, 260, 58).Caption().Localize("LB_CONTINUE");
        view.Animate(steps);
        var skip = Kit.Group(body, "Skip").At(0, 0, 752, 270).Add<Button>();
        skip.Node.Add<HitArea>();
        skip.Clicked += () => view._animator.Trigger("Skip");
        return view.Node;

        Node Step(int number, string key, Recipe picture)
        {
            var step = new Node("Step", body).Place(number * 256, 0, 240, 270);
            Kit.Piece(Kit.Stage(step).At(0, 0, 240, 150), "Picture", picture);
            Kit.Piece(step, "Number", (c, r) => Badge(c, r, number + 1), 4).At(6, 6, 34, 34);
            var text = Kit.Paragraph(step, "", Fonts.Strong, Hue.Ink, Align.Center).At(0, 160, 240, 110);
            text.Localize(key);
            return step;
        }
    }

    static void Badge(SKCanvas c, SKRect r, int number)
    {
        c.Disc(r.MidX, r.MidY, r.Width / 2, Hue.Sea900);
        c.Disc(r.MidX, r.MidY, r.Width / 2 - 2.5f, Hue.SunLight, Hue.Sun);
        c.Label(number.ToString(), r, Fonts.Strong, Hue.Ink);
    }

    void Animate(Node[] steps)
    {
        _animator = new Node("Steps", Node).Add<Animator>();
        _animator.RealTime = true;
        var show = _animator.State("Steps", Each * (steps.Length + 1));
        var skip = _animator.State("Skip", .15);
        for (var i = 0; i < steps.Length; i++)
        {
            var begin = Each * (i + .4);
            show.Fade(steps[i], Ease.OutQuad, (0, 0), (begin, 0), (begin + .3, 1));
            skip.Fade(steps[i], 1);
        }
        _animator.Intro("Steps").When("Skip", "Skip");
    }

    protected override void OnApplyModel(BoardGameHelpWindowModel model)
        => Look.Title = Text("LB_BOARDGAME_HELP_TITLE");

    [ViewSample("BoardGameHelp")]
    static void Sample(Node node) => Show(node);
}
