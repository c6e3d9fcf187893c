using System.Globalization;
using Orb.Bingo.Coins;
using Orb.Common.Client;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Util;
using Orb.Game.Kit;

namespace Orb.Bingo.Game;

/// <summary>Tells why nobody can play just now. The countdown is in the ball tube.</summary>
public abstract class WaitingPanel : Presenter<WaitingPanelView>, IGamePanelComponent
{
    protected WaitingPanel() => view = Templates.Build("game/WaitingPanel")!.Get<WaitingPanelView>();

    public event Action? OnHide;

    public bool IsVisible => view!.Node.Active;
    public virtual void Show() => view!.Node.Active = true;

    public virtual void Hide()
    {
        view!.Node.Active = false;
        OnHide?.Invoke();
    }
}

/// <summary>Too few players are in the room.</summary>
public class WaitingForPlayersPanelMobile : WaitingPanel
{
    /// <summary>The player had cards for a round that doesn't take place.</summary>
    public bool PaidBack { get; set; }

    public static int PlayersNeeded => Env.GetInt("MINIMUM_PLAYERS_TO_START_GAME", 0);

    /// <summary>What the room waits for, and where the player's coins are.</summary>
    public static string Explain(bool paidBack)
    {
        var text = PlayersNeeded > 1
            ? Env.GetString("LB_MIN_PLAYERS_WARNING").Replace("%variable%", PlayersNeeded.ToString(CultureInfo.InvariantCulture))
            : Env.GetString("LB_WAITING_PLAYERS_DESCRIPTION").Replace('\n', ' ');
        return paidBack ? $"{text}\n\n{Env.GetString("LB_ROUND_PAID_BACK")}" : text;
    }

    public override void Show()
    {
        view!.SetTexts(Env.GetString("LB_TITLE_PLEASE_WAIT"), Explain(PaidBack));
        base.Show();
    }
}

/// <summary>A round is on its way, or has just ended.</summary>
public class WaitingForNextRoundPanelBase : WaitingPanel
{
    public override void Show()
    {
        view!.SetTexts(Env.GetString("LB_WAITING_FOR_NEXT_ROUND_TITLE"), Env.GetString("LB_WAITING_FOR_NEXT_ROUND_MESSAGE"));
        base.Show();
    }
}

/// <summary>Those who have won nothing get another chance.</summary>
public class WaitingForConsolationRoundPanelBase : WaitingPanel
{
    public void Setup(long balance)
    {
        var pot = CoinsExtensions.AddCurrencySprite(CoinsExtensions.MoneyToString(balance));
        view!.SetTexts(Env.GetString("LB_TITLE_PLEASE_WAIT"), Env.GetString("LB_TIME_FOR_EXTRA_BINGO").Replace("<gamepot>", pot));
    }
}

public class WaitingPanelView : RectTransformPanel
{
    Label title = null!, text = null!;

    /// <summary>On which its words stand.</summary>
    protected Node Board { get; private set; } = null!;

    public void SetTexts(string title, string text)
    {
        this.title.Retitle(title, 520, 300);
        this.text.Text = text;
    }

    [ViewTemplate("game/WaitingPanel")]
    static Node Build() => Build<WaitingPanelView>();

    /// <param name="host">Not where he stands beside the cards anyway.</param>
    protected static Node Build<T>(bool host = true) where T : WaitingPanelView, new()
    {
        var node = new Node("WaitingPanel").Stretch();
        var view = node.Add<T>();
        var board = view.Board = Kit.Stall(node);
        board.Dock(.5f, .5f, 0, 0, 620, 348);
        view.title = Kit.Title(board, "", 520, 300);
        view.title.Node.Parent!.AnchoredPosition = new(0, 16);
        if (host) Kit.Art(board, "puffin", shadow: true).At(38, 68, 190, 254);
        view.text = Kit.Paragraph(board, "", Fonts.Heading, Hue.Ink).At(252, 68, 330, 250);
        (view.text.Upright, view.text.Rich) = (Upright.Middle, true);
        return node;
    }

    [ViewSample("game/WaitingPanel")]
    static void Sample(Node view)
        => view.Get<WaitingPanelView>()!.SetTexts(Text("LB_WAITING_FOR_NEXT_ROUND_TITLE"), Text("LB_WAITING_FOR_NEXT_ROUND_MESSAGE"));
}
