using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.BoardGame;

/// <summary>A window after which the celebration of a board goes on.</summary>
[WindowLayer(WindowLayer.PopUp)]
public abstract class BoardGameNewsController<TView, TModel> : WindowController<TView, TModel>,
    IBoardGameWindowController
    where TView : class, IWindowView where TModel : class, IWindowModel, new()
{
    public event Action<IBoardGameWindowController>? WindowClosed;

    protected override void OnCloseView(TView view) => WindowClosed?.Invoke(this);
}

public abstract class BoardGameNewsView<TModel> : WindowView<TModel> where TModel : class, IWindowModel, new()
{
    protected BoardNews News { get; private set; } = null!;

    protected static Node Build<TView>(string buttonKey, string art = "") where TView : BoardGameNewsView<TModel>, new()
    {
        var view = Build<TView>("", 420, 440, close: false, good: true);
        view.News = BoardNews.Build(view.Look.Content, 372, 352, buttonKey, art);
        view.CloseWindowButton = view.News.Button;
        return view.Node;
    }
}

// ---- the prize

public class BoardGameCelebrationWindowParameters : IWindowParameters
{
    public Sprite? RewardSprite { get; set; }
    public string RewardLabel { get; set; } = "";
}

public class BoardGameCelebrationWindowModel : ParameterizedWindowModel<BoardGameCelebrationWindowParameters>;

public class BoardGameCelebrationWindowController
    : BoardGameNewsController<BoardGameCelebrationWindowView, BoardGameCelebrationWindowModel>;

public class BoardGameCelebrationWindowView : BoardGameNewsView<BoardGameCelebrationWindowModel>
{
    Particles confetti = null!;

    [ViewTemplate("BoardGameCelebrationWindow")]
    static Node Build()
    {
        var node = Build<BoardGameCelebrationWindowView>("LB_CONTINUE");
        var view = node.Get<BoardGameCelebrationWindowView>()!;
        view.confetti = Kit.Confetti(view.Look.Content);
        return node;
    }

    protected override void OnApplyModel(BoardGameCelebrationWindowModel model)
    {
        var (sprite, reward) = (model.Parameters.RewardSprite, model.Parameters.RewardLabel);
        Look.Title = Text("LB_BOARDGAME_FINISH_CELEBRATION_TITLE");
        News.Show(sprite, reward,
            Text("LB_BOARDGAME_FINISH_CELEBRATION_DESCRIPTION", new KeyValuePair("reward", reward)));
    }

    protected override void OnShowBeginEvent()
    {
        Cue.Give("ui/win_medium");
        confetti.Celebrate();
    }

    [ViewSample("BoardGameCelebrationWindow")]
    static void Sample(Node node) => Show(node,
        new BoardGameCelebrationWindowParameters
        { RewardSprite = Pictures.Get("icons/chest"), RewardLabel = "25K " + Text("LB_INGAME_COINS") });
}

// ---- the next board

public class BoardGameKeepGoingWindowParameters : IWindowParameters
{
    public Sprite? RewardSprite { get; set; }
}

public class BoardGameKeepGoingWindowModel : ParameterizedWindowModel<BoardGameKeepGoingWindowParameters>;

public class
    BoardGameKeepGoingWindowController : BoardGameNewsController<BoardGameKeepGoingWindowView,
    BoardGameKeepGoingWindowModel>;

public class BoardGameKeepGoingWindowView : BoardGameNewsView<BoardGameKeepGoingWindowModel>
{
    [ViewTemplate("BoardGameKeepGoingWindow")]
    static Node Build() => Build<BoardGameKeepGoingWindowView>("LB_CONTINUE");

    protected override void OnApplyModel(BoardGameKeepGoingWindowModel model)
    {
        Look.Title = Text("LB_BOARDGAME_FINISH_KEEP_GOING_TITLE");
        News.Show(model.Parameters.RewardSprite, text: Text("LB_BOARDGAME_FINISH_KEEP_GOING_DESCRIPTION"));
    }

    [ViewSample("BoardGameKeepGoingWindow")]
    static void Sample(Node node) => Show(node,
        new BoardGameKeepGoingWindowParameters { RewardSprite = Pictures.Get("icons/ticket") });
}

// ---- the end

public class BoardGameEndWindowModel : WindowModel;

public class BoardGameEndWindowController : BoardGameNewsController<BoardGameEndWindowView, BoardGameEndWindowModel>;

public class BoardGameEndWindowView : BoardGameNewsView<BoardGameEndWindowModel>
{
    [ViewTemplate("BoardGameEndWindow")]
    static Node Build() => Build<BoardGameEndWindowView>("LB_BOARDGAME_FINISH_SCREEN_CLOSE_BUTTON", "puffin-cheer");

    protected override void OnApplyModel(BoardGameEndWindowModel model)
    {
        Look.Title = Text("LB_BOARDGAME_FINISH_SCREEN_TITLE");
        News.Show(null, text: Text("LB_BOARDGAME_FINISH_SCREEN_DESCRIPTION"));
    }

    [ViewSample("BoardGameEndWindow")]
    static void Sample(Node node) => Show(node);
}
