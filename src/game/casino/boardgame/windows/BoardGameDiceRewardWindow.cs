using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using DrawnDice = Orb.Game.Kit.Recipes.Dice;

namespace Orb.Bingo.BoardGame;

public class BoardGameDiceRewardWindowModel : WindowModel;

/// <summary>Tells after a round that its cards have brought a throw.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class
    BoardGameDiceRewardWindowController : WindowController<BoardGameDiceRewardWindowView,
    BoardGameDiceRewardWindowModel>
{
    [Inject] readonly IBoardGameManager _boardGameManager = null!;

    protected override void OnApplyView(BoardGameDiceRewardWindowView view)
        => view.OpenBoardGameButtonClick += OpenBoardGame;

    void OpenBoardGame()
    {
        Close();
        _boardGameManager.OpenBoardGame(force: true);
    }
}

public class BoardGameDiceRewardWindowView : WindowView<BoardGameDiceRewardWindowModel>
{
    public event Action? OpenBoardGameButtonClick;

    [ViewTemplate("DiceReward")]
    static Node Build()
    {
        var view = Build<BoardGameDiceRewardWindowView>("", 460, 440, close: false);
        var body = view.Look.Content;
        Line("LB_BOARDGAME_DIALOG_UNLOCKED_THROW_DESCRIPTION_UPPER", 0);
        Kit.Piece(Kit.Stage(body).At(0, 54, 412, 150), "Dice", static (c, r) =>
        {
            DrawnDice.Draw(c, r.MidX - 58, r.MidY + 4, 72, 5, 20);
            DrawnDice.Draw(c, r.MidX + 58, r.MidY - 4, 72, 6, -30);
        });
        Line("LB_BOARDGAME_DIALOG_UNLOCKED_THROW_DESCRIPTION_LOWER", 214);
        Kit.Button(body, "", ButtonHue.Green, () => view.OpenBoardGameButtonClick?.Invoke(), "dice").At(0, 272, 246, 58)
            .Caption()
            .Localize("LB_BOARDGAME_DIALOG_UNLOCKED_THROW_ACTION_BUTTON");
        view.CloseWindowButton = Kit.Button(body, "", ButtonHue.Gray).At(258, 272, 154, 58);
        view.CloseWindowButton.Caption().Localize("LB_BOARDGAME_DIALOG_UNLOCKED_THROW_CLOSE_BUTTON");
        return view.Node;

        void Line(string key, float y)
        {
            var line = Kit.Paragraph(body, "", Fonts.Strong, Hue.Ink, Align.Center).At(0, y, 412, 48);
            line.Upright = Upright.Middle;
            line.Localize(key);
        }
    }

    protected override void OnApplyModel(BoardGameDiceRewardWindowModel model)
        => Look.Title = Text("LB_BOARDGAME_DIALOG_UNLOCKED_THROW_TITLE");

    [ViewSample("DiceReward")]
    static void Sample(Node node) => Show(node);
}
