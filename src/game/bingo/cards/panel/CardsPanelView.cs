using System.Collections;
using System.Numerics;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Winners;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Game.CardPanel;

/// <summary>Where the layouts put the cards.</summary>
public class CardsPanelView : RectTransformPanel
{
    ICardsPanelManager? _cardsPanelManager;

    Flight _coins = null!;

    [ViewTemplate("CardPanel")]
    static Node Build() => Build<CardsPanelView>();

    protected static Node Build<T>() where T : CardsPanelView, new()
    {
        var node = new Node("CardPanel").Stretch();
        var view = node.Add<T>();
        view._coins = Kit.Flight(node, "Coins");
        view._coins.Unclipped = true;
        (view._coins.Time, view._coins.Gap) = (.6f, .04f);
        view._coins.Node.Add<Canvas>().Sort(WindowLayer.Default, 2900);
        return node;
    }

    public bool IsVisible => Node.ActiveInTree;

    public void Init(ICardsPanelManager manager) => _cardsPanelManager = manager;
    public void Show() => Node.Active = true;
    public void Hide() => Node.Active = false;

    /// <summary>
    /// Shows a prize on all cards that have won it, each with its share; to be run as a routine. Stopped, it takes everything away.
    /// </summary>
    public virtual IEnumerator PlayWinAnimation(BingoPrizeType type, long winValue, IReadOnlyList<ICard> cards, bool isInTutorial)
    {
        var running = cards.Select(card => StartRoutine(card.PlayWinAnimation(type, winValue / cards.Count, isInTutorial))).ToArray();
        try
        {
            foreach (var routine in running) yield return routine;
        }
        finally
        {
            foreach (var routine in running) routine.Stop();
        }
    }

    /// <summary>The player's purse, on the screen.</summary>
    public Func<Vector2>? Purse { get; set; }

    /// <summary>What a card has won flies to the player's purse.</summary>
    public void SendCoins(Node from, int count)
    {
        if (Purse?.Invoke() is not { } purse || Pictures.Get("icons/coin") is not { } coin) return;
        // A window may have borrowed the cards.
        _coins.Node.Get<Canvas>()!.SortingLayer = Node.GetInParents<Canvas>()?.SortingLayer ?? WindowLayer.Default;
        _coins.Send(coin, from.WorldBounds.Center, purse, count);
    }

    protected override void OnUpdate()
    {
        if (_cardsPanelManager is not { DoChatCommandRaycast: true } || !Node.World!.Input.ButtonDown(0)) return;
        OrbLog.LogWarning(LogType.CardPanel, "Object hit with chat command raycast: {0}",
            string.Join("; ", Node.World.Renderer.Hits(Node.World.Input.Position).Select(g => g.Node.Name)));
    }

    [ViewSample("CardPanel")]
    static void Sample(Node view)
        => Templates.FillSample("Common/Classic/GridCardLayout", Templates.Build("Common/Classic/GridCardLayout", view)!);
}

public interface ICardsPanelFactory
{
    CardsPanelView GetCardPanelView();
}

public class CardsPanelFactory(Container container) : Framework.Core.Factories.Factory(container), ICardsPanelFactory
{
    public CardsPanelView GetCardPanelView() => CreateObject<CardsPanelView>("CardPanel");
}
