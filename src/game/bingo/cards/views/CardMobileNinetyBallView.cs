namespace Orb.Bingo.Game.Card;

/// <summary>A card of 90 balls. It tells how many balls it needs for the next prize.</summary>
public class CardMobileNinetyBallView : CardMobileView
{
    string waitingText = "", togo = "";

    [ViewTemplate("Card/NinetyBall/0")]
    static Node Make() => Build<CardMobileNinetyBallView>("Card", 9, 3).Node;

    protected override void SetWaitingText(string text) => waitingText = text;

    public override void SetCardState(CardState state, bool playBounceAnimation)
    {
        base.SetCardState(state, playBounceAnimation);
        ShowTitle();
    }

    public override void UpdateRestLabel(int rest)
    {
        togo = BallsToGo(rest);
        ShowTitle();
    }

    void ShowTitle() => look.Note = look.State switch
    {
        Orb.Game.Kit.CardState.Play => togo,
        Orb.Game.Kit.CardState.Locked => waitingText,
        _ => "",
    };

    public override void MakeHighlight(bool[][] pattern) => almostWinOutline.Make(null);

    public override void Release()
    {
        togo = "";
        base.Release();
    }

    [ViewSample("Card/NinetyBall/0")]
    static void Sample(Node view) => Sample(view, "Card/NinetyBall/0", SampleRound.Cards(8, ninetyBall: true), 3, 408, 165);
}
