using System.Collections;
using System.Numerics;
using Orb.Bingo.Game.Balls.Tube;
using Orb.Bingo.Coins;
using Orb.Bingo.PlayerList;
using Orb.Bingo.Prizes;
using Orb.Common.Client;
using Orb.Common.Client.gui.ugui;
using Orb.Common.SoundEngine;
using Orb.Framework.Core.Signals;
using Orb.Game.Kit;

namespace Orb.Bingo.Bet;

/// <summary>The ball on which the player bets: first in the window, then in the tube, and at the end with those who were right.</summary>
public class BetBall : RectTransformPanel
{
    const float FLY_COOLDOWN = 1, Popups = 70;
    const double flight = .55, scaleTime = .2, waitTimeForNextWinnerPopup = .5, waitTimeUntilHideWinnerPopup = 2.5;
    const int maxVisibleWinnerPopups = 3, AboveCards = 2900;

    readonly List<BetBallWinner> popups = [];
    BallLook ball = null!;
    Still yourBet = null!;
    Node winnersHolder = null!;
    Label moreWinnersText = null!;
    [NotCopied] Routine? shown;

    [Inject(Optional = true)] readonly IBetFactory? factory = null;
    [Inject(Optional = true)] readonly ISignalSender? signalSender = null;
    [Inject(Optional = true)] readonly IPlayerListManager? players = null;
    [Inject(Optional = true)] readonly ISoundManager? sounds = null;

    /// <summary>Who has won this round's bet.</summary>
    public SBingoBetWinnersSync? WinnersInfo { get; set; }

    [ViewTemplate(BetFactory.Folder + "BetBall")]
    static Node Build()
    {
        var view = new Node("BetBall").Stretch().Add<BetBall>();
        view.ball = Kit.Ball(view.Node, 1);
        view.yourBet = Kit.Tag(view.Node, Text("LB_YOUR_BET"), "YourBet", sunny: true);
        view.winnersHolder = Kit.Group(view.Node, "Winners").At(0, Popups, 250, 60);
        // They hang over the prizes.
        view.winnersHolder.Add<Canvas>().OverrideSorting = true;
        view.winnersHolder.Get<Canvas>()!.Order = 1;
        view.moreWinnersText = Kit.Text(view.winnersHolder, "", Fonts.Strong, new Ink(Hue.SunLight, Edge: Hue.Sea950, EdgeWidth: 3),
            Align.Left, "More");
        view.moreWinnersText.Node.Active = false;
        view.Arrange();
        return view.Node;
    }

    protected override void OnEnable() => Arrange();
    protected override void OnRectChanged() => Arrange();

    /// <summary>In the narrow tube the words stand beside the ball, elsewhere on it.</summary>
    void Arrange()
    {
        var (width, height) = (Node.Width, Node.Height);
        var side = MathF.Min(width, height);
        if (side <= 0) return;
        var tag = Fonts.Small.Measure(Text("LB_YOUR_BET")) + 18;
        var beside = width > height * 1.4f;
        ball.At(beside ? 0 : (width - side) / 2, (height - side) / 2, side, side);
        if (beside) yourBet.At(side - 12, height - 20, MathF.Min(tag, width - side + 14), 20);
        else yourBet.At((width - tag) / 2, height - 10, tag, 21);
    }

    // ---- the choice

    public void SelectBet(int id, bool plain)
    {
        Show(id, plain);
        SetParts(true);
        Node.Active = true;
        Tween.Kill(Node);
        Node.ScaleTo(1, .25).From(new Vector2(.4f)).Ease(Ease.OutBack);
    }

    public void UnselectBet()
    {
        Tween.Kill(Node);
        Node.ScaleTo(0, .15).OnComplete(() => Node.Active = false);
    }

    void Show(int id, bool plain) => (ball.Number, ball.Plain) = (id, plain);

    void SetParts(bool on) => (ball.Node.Active, yourBet.Node.Active) = (on, on);

    public void SetHidden()
    {
        Stop();
        Node.Active = false;
    }

    void Stop()
    {
        Tween.Kill(Node);
        shown?.Stop();
        Arrive();
    }

    // ---- into the tube

    /// <summary>The place in the tube, from which the ball's own parent is away while it flies.</summary>
    sealed record Place(Node Node, Vector2 Position, Vector2 Size)
    {
        public void Return() => (Node.Size, Node.AnchoredPosition) = (Size, Position);
    }

    /// <summary>Ends a flight before its time.</summary>
    public void Land()
    {
        if (home != null) Stop();
    }

    void Arrive()
    {
        home?.Return();
        home = null;
        if (Get<Canvas>() is { } canvas) canvas.OverrideSorting = false;
    }

    Place? home;

    public void StartBet(int id, bool plain, Vector2 position, Vector2 frameSize, bool isWindowOpen, bool animate)
    {
        Stop();
        Show(id, plain);
        SetParts(true);
        (Node.Active, Node.Scale, Node.GetOrAdd<CanvasGroup>().Alpha) = (true, Vector2.One, 1);
        if (animate && isWindowOpen && Node.Parent is { } holder) shown = Routines.Run(Fly(holder, position, frameSize));
    }

    IEnumerator Fly(Node holder, Vector2 position, Vector2 frameSize)
    {
        home = new(holder, holder.AnchoredPosition, holder.Size);
        Node.GetOrAdd<Canvas>().Sort("Default", AboveCards);
        var end = holder.WorldPosition;
        // The window's pixels may be of another size than the tube's.
        holder.Size = frameSize;
        holder.WorldPosition = position;
        yield return Wait.Seconds(FLY_COOLDOWN);
        var bend = new Vector2((position.X + end.X) / 2, MathF.Max(position.Y, end.Y) + 40);
        yield return Tween
            .To(() => 0f, t => holder.WorldPosition = Vector2.Lerp(Vector2.Lerp(position, bend, t), Vector2.Lerp(bend, end, t), t), 1f,
                flight).Ease(Ease.InOutQuad).On(Node).Over;
        yield return holder.SizeTo(home.Size - (holder.Size - holder.SizeDelta), scaleTime).On(Node).Over;
        Arrive();
    }

    // ---- the result

    public void PlayResultAnimation(BallView firstBall)
    {
        Stop();
        Node.Active = true;
        shown = Routines.Run(ShowResult(firstBall));
    }

    IEnumerator ShowResult(BallView firstBall)
    {
        SetParts(false);
        foreach (var winner in Winners(firstBall))
        {
            if (players?.GetByName(winner.name ?? "") == null && popups.Count > 0) continue;
            ShowWinner(winner);
            yield return Wait.Seconds(waitTimeForNextWinnerPopup);
        }
        yield return Wait.Seconds(waitTimeUntilHideWinnerPopup);
        yield return Node.FadeTo(0, .25).Over;
        Reset();
        Node.Active = false;
        signalSender?.SendEmpty<BetWinAnimationFinishedSignal>();
    }

    /// <summary>The player himself comes first.</summary>
    IEnumerable<SBingoBetWinners.Winner> Winners(BallView firstBall)
    {
        var winners = WinnersInfo?.Winners ?? [];
        if (winners.Find(w => w.name == Features.UserName.Name) is { } own)
        {
            Env.GetClient().AddMsg(new Msg(Protocol.C_REQ_BANK_BALANCE));
            firstBall.SetWinnerFrame(true);
            sounds?.PlayGroupSound(AudioGroup.SfxMain, "ui/win_medium");
            winners = [own, .. winners.Where(w => w != own)];
        }
        var present = winners.Where(w => w.name == Features.UserName.Name || players?.GetByName(w.name ?? "") != null)
            .Take(maxVisibleWinnerPopups).ToList();
        var more = winners.Count - maxVisibleWinnerPopups;
        moreWinnersText.Node.Active = more > 0;
        moreWinnersText.Text = $" + {more} {Text("LB_BET_WINNERS")}";
        moreWinnersText.At(8, present.Count * BetBallWinner.Step, 240, 26);
        return present;
    }

    void ShowWinner(SBingoBetWinners.Winner winner)
    {
        var popup = factory!.CreateBetBallWinner(winnersHolder);
        popup.At(0, popups.Count * BetBallWinner.Step, 250, BetBallWinner.Step - 6);
        popup.Show(winner.name ?? "", CoinsExtensions.MoneyToString(winner.winnings));
        popups.Add(popup);
    }

    public void Reset()
    {
        Stop();
        SetParts(true);
        foreach (var popup in popups) popup.Node.Destroy();
        popups.Clear();
        moreWinnersText.Node.Active = false;
        WinnersInfo = null;
    }

    protected override void OnDestroy() => shown?.Stop();

    /// <summary>In the tube, in the window, and with those who were right.</summary>
    [ViewSample(BetFactory.Folder + "BetBall")]
    static void Sample(Node view)
    {
        BetBall Next() => Templates.Build(BetFactory.Folder + "BetBall", view.Parent!)!.Get<BetBall>()!;
        view.At(300, 300, 100, 52).Get<BetBall>()!.SelectBet(44, plain: false);
        Next().At(500, 280, 84, 84).SelectBet(44, plain: false);
        var won = Next().At(740, 230, 100, 52);
        won.SetParts(false);
        foreach (var (name, y) in new[] { ("Marlene", 0), ("Jonas", BetBallWinner.Step) })
            Templates.Build(BetFactory.Folder + "BetBallWinner", won.winnersHolder)!.At(0, y, 250, BetBallWinner.Step - 6)
                .Get<BetBallWinner>()!.Show(name, "5,000");
        (won.moreWinnersText.Node.Active, won.moreWinnersText.Text) = (true, $" + 4 {Text("LB_BET_WINNERS")}");
        won.moreWinnersText.At(8, BetBallWinner.Step * 2, 240, 26);
    }
}

/// <summary>Somebody who has named the first ball.</summary>
public class BetBallWinner : RectTransformPanel
{
    public const float Step = 60;

    AvatarLook avatar = null!;
    Label nameText = null!;
    Caption amountText = null!;

    [ViewTemplate(BetFactory.Folder + "BetBallWinner")]
    static Node Build()
    {
        var view = new Node("BetBallWinner") { SizeDelta = new(250, Step - 6) }.Add<BetBallWinner>();
        Kit.Sign(view.Node, bolts: false);
        view.avatar = Kit.Avatar(view.Node, "", shadow: false).At(9, 8, 38, 38);
        view.nameText = Kit.Text(view.Node, "", Fonts.Small, Hue.Sea200, Align.Left, "Name").At(56, 7, 186, 18);
        view.amountText = Kit.Caption(view.Node, "coin", "", Fonts.Strong, Hue.SunLight, Align.Left, 20).At(56, 25, 186, 22);
        return view.Node;
    }

    public void Show(string player, string coins)
    {
        avatar.Show(player);
        (nameText.Text, amountText.Text) = (player, coins);
        Node.ScaleTo(1, .25).From(new Vector2(.6f)).Ease(Ease.OutBack);
    }

    [ViewSample(BetFactory.Folder + "BetBallWinner")]
    static void Sample(Node node) => node.Get<BetBallWinner>()!.Show("Anna", "5,000");
}
