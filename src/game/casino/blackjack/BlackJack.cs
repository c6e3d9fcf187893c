using System.Collections;
using Orb.Bingo.Coins;
using Orb.Common.Client;

namespace Orb.Bingo.Casino.BlackJack;

public enum BlackJackGameState { LOADING, ANIMATING, BETTING, DEALING, NEXTHAND, HIT, SPLIT, DOUBLE, GAME_STARTED, GAME_FINISHED }

/// <summary>
/// One player against the bank. The server's answers are played one after the other: each waits until the cards of the last one lie.
/// </summary>
public class BlackJack(CasinoServices services, BlackJackConfig config) : CasinoGame(services, 5)
{
    const int BLACKJACK_MAXVALUE = 21, LEFT = 0, RIGHT = 1;

    readonly List<Routine> _runningRoutines = [];
    readonly Queue<Msg> _messages = [];
    BlackJackGameState blackJackGameState;
    BlackJackCardsManager _activeHand = null!;

    /// <summary>What the server offers.</summary>
    bool _doublingDown, _splitting, _insurance;

    /// <summary>After a split: the right hand is still to be played.</summary>
    bool _nextHandAvailable;

    BlackJackView Look => GetView<BlackJackView>()!;
    BlackJackCardsManager[] PlayerHands => Look.PlayerHands;
    BlackJackBankCardsManager Bank => Look.Bank;
    public override CasinoGameConfig CasinoGameConfig => config;

    /// <summary>Two cards lie before the player, and it is his turn.</summary>
    public bool CanPressButton
        => blackJackGameState is BlackJackGameState.NEXTHAND or BlackJackGameState.GAME_STARTED && !Look.AsksForInsurance;

    protected override CasinoGameView CreateView()
    {
        var made = Make<BlackJackView>("Blackjack/Blackjack");
        _activeHand = made.PlayerHands[LEFT];
        return made;
    }

    public override void Show()
    {
        base.Show();
        SetState(BlackJackGameState.LOADING);
        _messages.Clear();
    }

    protected override void LeaveImpl()
    {
        foreach (var routine in _runningRoutines) routine.Stop();
        _runningRoutines.Clear();
        _messages.Clear();
        blackJackGameState = BlackJackGameState.LOADING;
    }

    public override bool IsBusy => blackJackGameState is not (BlackJackGameState.LOADING or BlackJackGameState.BETTING);

    public override void Reset()
    {
        base.Reset();
        Look.ResetHands();
    }

    // ---- the server's answers, in their order

    public override void processMessage(Msg msg)
    {
        base.processMessage(msg);
        if (_messages.Count == 0 && blackJackGameState != BlackJackGameState.ANIMATING) Play(msg);
        else _messages.Enqueue(msg);
    }

    void ProcessNextMessage()
    {
        if (_messages.TryDequeue(out var next)) Play(next);
        else if (blackJackGameState != BlackJackGameState.GAME_FINISHED) SetState(BlackJackGameState.GAME_STARTED);
    }

    void Play(Msg msg)
    {
        switch (msg)
        {
            case SBlackjackMiniConfig settings: SetConfig(settings); break;
            case SBlackjackMiniDeal deal:
                (_doublingDown, _splitting, _insurance) = (deal.doublingDown, deal.splitting, deal.insurance);
                Run(DealCards(deal));
                break;
            case SBlackjackMiniSplit split:
                _nextHandAvailable = true;
                Run(SplitCards(split));
                break;
            case SBlackjackMiniHit hit: Run(HitCard(hit)); break;
            case { MessageId: CasinoProtocol.S_BLACKJACK_INSURED }:
                SetState(BlackJackGameState.ANIMATING);
                Look.ShowInsurance(false, ProcessNextMessage);
                break;
            case SBlackjackMiniResult result: Run(ShowResult(result)); break;
            case SBlackjackMiniRestore restore:
                (_doublingDown, _splitting, _insurance) = (restore.doublingDown, restore.splitting, restore.insurance);
                Run(Restore(restore));
                break;
        }
    }

    void Run(IEnumerator steps)
    {
        SetState(BlackJackGameState.ANIMATING);
        _runningRoutines.RemoveAll(r => !r.Running);
        _runningRoutines.Add(Env.StartCoroutine(steps));
    }

    /// <summary>Also after a refusal: the table is open for a new bet, unless a hand comes back.</summary>
    void SetConfig(SBlackjackMiniConfig m)
    {
        UnlockBalance(true);
        Reset();
        BetTable = m.bets ?? [];
        SetState(BlackJackGameState.BETTING);
        if (_messages.TryDequeue(out var next)) Play(next);
    }

    IEnumerator DealCards(SBlackjackMiniDeal m)
    {
        Look.ResetHands();
        _activeHand = PlayerHands[LEFT];
        yield return Bank.Draw(m.dealer!, true);
        yield return Bank.DrawClosed(true);
        foreach (var card in m.hand!) yield return _activeHand.Draw(card!, true);
        Look.Point(LEFT);
        _activeHand.SetStackValue(m.handValue);
        OfferInsurance();
        ProcessNextMessage();
    }

    void OfferInsurance()
    {
        if (_insurance)
            Look.InsuranceOverlaySetActive(true, CoinsExtensions.AddCurrencySprite(CoinsExtensions.MoneyToString(Bet / 2, 1, true)));
    }

    /// <summary>The two cards part, and each gets another one.</summary>
    IEnumerator SplitCards(SBlackjackMiniSplit m)
    {
        Look.Split(true);
        PlayerHands[LEFT].Reset();
        for (var i = 0; i < m.leftHand!.Count; i++)
        {
            yield return PlayerHands[LEFT].Draw(m.leftHand[i]!, i > 0);
            yield return PlayerHands[RIGHT].Draw(m.rightHand![i]!, i > 0);
        }
        Look.Point(LEFT);
        ProcessNextMessage();
    }

    IEnumerator HitCard(SBlackjackMiniHit m)
    {
        yield return _activeHand.Draw(m.card!, true);
        _activeHand.SetStackValue(m.handValue);
        Look.Point(_activeHand);
        if (m.nextHand)
        {
            _activeHand.SetBustText(_activeHand.StackValue > BLACKJACK_MAXVALUE);
            SwitchActiveStack();
        }
        ProcessNextMessage();
    }

    void SwitchActiveStack()
    {
        _activeHand = PlayerHands[RIGHT];
        _nextHandAvailable = false;
        SetState(BlackJackGameState.NEXTHAND);
    }

    /// <summary>A hand that the player left lies as it lay.</summary>
    IEnumerator Restore(SBlackjackMiniRestore m)
    {
        Look.ResetHands();
        Look.BeginHand();
        Look.HideScorePanel();
        ShowBet(Services.UserConfig.BlackJackBet.Value * Protocol.COIN);
        yield return Bank.Draw(m.dealer!, false);
        yield return Bank.DrawClosed(false);
        Look.Split(m.rightHand is { Count: > 0 });
        foreach (var card in m.leftHand!) yield return PlayerHands[LEFT].Draw(card!, false);
        foreach (var card in m.rightHand ?? []) yield return PlayerHands[RIGHT].Draw(card!, false);
        _activeHand = PlayerHands[m.isLeftHandActive ? LEFT : RIGHT];
        _nextHandAvailable = m.isLeftHandActive && m.rightHand is { Count: > 0 };
        Look.Point(_activeHand);
        OfferInsurance();
        ProcessNextMessage();
    }

    IEnumerator ShowResult(SBlackjackMiniResult m)
    {
        SetState(BlackJackGameState.GAME_FINISHED);
        Winnings = m.leftHand!.winnings + m.rightHand!.winnings;
        yield return Bank.RevealAll(m.dealer![1]!);
        foreach (var card in m.dealer.Skip(2)) yield return Bank.Draw(card!, true);
        Bank.UpdateStackValue();
        Bank.SetBustText(Bank.StackValue > BLACKJACK_MAXVALUE);
        CheckHands(m, LEFT);
    }

    /// <summary>Tells what each hand has brought, one after the other, and after a split what both have.</summary>
    void CheckHands(SBlackjackMiniResult m, int hand)
    {
        var split = m.rightHand!.winType != 0;
        if (hand > (split ? RIGHT : LEFT))
        {
            if (!split) End();
            else
            {
                foreach (var cards in PlayerHands) cards.Disable(false);
                Look.Point(null);
                Look.ShowTotalWin(Winnings, End);
            }
            return;
        }
        var result = hand == LEFT ? m.leftHand! : m.rightHand;
        if (result.winnings > 0) PlaySound(CasinoConfig.SF_COLLECT);
        if (split)
        {
            PlayerHands[1 - hand].Disable(true);
            PlayerHands[hand].Disable(false);
            Look.Point(hand);
        }
        switch (result.winType)
        {
            case 2:
                if (result.dealerWon) PlayerHands[hand].SetBustText(true);
                Score();
                break;
            case 3: Look.ShowPush(Score); break;
            case 4 when result.winnings > 0: Look.ShowBlackjack(Score); break;
            case 4 or 6: Look.ShowInsurance(true, Score); break;
            default: Score(); break;
        }

        void Score() => Look.ShowScore(result.winnings, true, true, () => CheckHands(m, hand + 1));

        void End()
        {
            UnlockBalance(true);
            SetState(BlackJackGameState.BETTING);
            if (_messages.TryDequeue(out var next)) Play(next);
        }
    }

    // ---- the player

    protected override void DealImpl()
    {
        if (blackJackGameState != BlackJackGameState.BETTING || !HasEnoughMoney(Bet)) return;
        Winnings = 0;
        UnlockBalance(true);
        _activeHand = PlayerHands[LEFT];
        _nextHandAvailable = false;
        SetState(BlackJackGameState.DEALING);
        Services.UserConfig.BlackJackBet.Value = (int)(Bet / Protocol.COIN);
        addMsg(new Msg.LongM(CasinoProtocol.C_BLACKJACK_DEAL, Bet), true);
        TellSpent(Bet);
        Look.HideScorePanel();
    }

    public void Hit()
    {
        if (!CanPressButton) return;
        SetState(BlackJackGameState.HIT);
        addMsg(new Msg(CasinoProtocol.C_BLACKJACK_HIT), true);
        _doublingDown = _splitting = false;
    }

    public void Stand()
    {
        if (!CanPressButton) return;
        Look.GameButtonsSetInteractable(false);
        // On the left hand of a split the server says nothing.
        addMsg(new Msg(CasinoProtocol.C_BLACKJACK_STAND), !_nextHandAvailable);
        if (_nextHandAvailable) SwitchActiveStack();
        else SetState(BlackJackGameState.HIT);
    }

    public void Double() => Raise(CasinoProtocol.C_BLACKJACK_DOUBLE, BlackJackGameState.DOUBLE);

    public void Split()
    {
        if (!Raise(CasinoProtocol.C_BLACKJACK_SPLIT, BlackJackGameState.SPLIT)) return;
        _doublingDown = _splitting = false;
    }

    bool Raise(short request, BlackJackGameState state)
    {
        if (!CanPressButton || !HasEnoughMoney(Bet)) return false;
        SetState(state);
        TellSpent(Bet);
        addMsg(new Msg(request), true);
        return true;
    }

    public void YesInsurance()
    {
        if (HasEnoughMoney(Bet / 2)) AnswerInsurance(true);
    }

    public void NoInsurance() => AnswerInsurance(false);

    void AnswerInsurance(bool insures)
    {
        _insurance = false;
        Look.InsuranceOverlaySetActive(false);
        Look.GameButtonsSetInteractable(false);
        if (insures) TellSpent(Bet / 2);
        addMsg(new Msg.Bool(CasinoProtocol.C_BLACKJACK_INSURE, insures), true);
    }

    void SetState(BlackJackGameState state)
    {
        blackJackGameState = state;
        switch (state)
        {
            case BlackJackGameState.LOADING or BlackJackGameState.BETTING:
                Look.EndHand();
                Look.AnimateBalance(Services.Coins.GetCoins());
                if (state == BlackJackGameState.BETTING) Look.ShowMessage(CasinoGameState.MOVE);
                else Look.DealButtonSetInteractable(false);
                break;
            case BlackJackGameState.DEALING:
                Look.ResetHands();
                Look.BeginHand();
                break;
            case BlackJackGameState.NEXTHAND:
                Look.Point(RIGHT);
                Look.LetPlay(false, false);
                break;
            case BlackJackGameState.GAME_STARTED when !Look.AsksForInsurance: Look.LetPlay(_doublingDown, _splitting); break;
            default: Look.GameButtonsSetInteractable(false); break;
        }
    }
}

public class BlackJackInstaller : Installer
{
    public override void InstallBindings() => Container.BindCasinoGame<BlackJack>(5);
}
