using System.Collections;
using System.Numerics;
using Orb.Bingo.Client.content;
using Orb.Bingo.Coins;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.Vibration;
using Orb.Bingo.Winners;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.Game.Card;

/// <summary>
/// The mark over a card that has won. A line or a pattern is celebrated while the card is played on: its cells leap one after the other,
/// each throws a coin, and a sign tells the prize. Bingo ends the card: light runs through all of it, then the word falls on it.
/// The server decides about wins; here is only found what to light up.
/// </summary>
public class CardWin : RectTransformPanel
{
    /// <summary>Seconds between two cells; the many of a pattern leap in waves, so that all together take no longer than a line.</summary>
    const double COMBO_ANIMATION_DELAY = .06;
    const int Waves = 5;

    /// <summary>How long the sign of a line stays, and after how much of that another prize may take its place.</summary>
    const double SignLength = 1.8, Turn = .5;

    /// <summary>From the middle of the card to its edge, until the word has landed, and how long it is to be seen.</summary>
    const double Wave = .24, Fall = .2, BingoLength = 3.3, Fading = .25;

    /// <summary>The coins of a bingo run up, and rain meanwhile.</summary>
    const double Counting = 1.8;
    const int Coins = 12;

    /// <summary>Between the fireworks of a bingo.</summary>
    const double Salvo = .7;

    static CardWin? _prefab;
    static GameMode _currentGameMode;

    WinLook look = null!;
    PrizeSignLook sign = null!;
    WinAnimationSoundController sounds = null!;

    [ViewTemplate("Classic/0/CardWin")]
    static Node Make() => Build<CardWin>();

    /// <param name="overText">The head of the card has a line of text.</param>
    protected static Node Build<T>(bool overText = false) where T : CardWin, new()
    {
        var node = new Node("CardWin").Stretch();
        var win = node.Add<T>();
        win.look = Kit.Group(node, "Prize").Add<WinLook>().Build("-", "0");
        win.look.Node.Active = false;
        win.sign = Kit.Group(node, "Line").Add<PrizeSignLook>().Build();
        win.sign.HidesText = overText;
        win.sign.Node.Active = false;
        win.sounds = node.Add<WinAnimationSoundController>();
        return node;
    }

    /// <summary>Loads the mark of a room, before anybody can win in it.</summary>
    public static async Task PreparePool(ICardFactory factory, IBingoRoom room, GameMode gameMode)
    {
        if (_prefab.Exists() && gameMode == _currentGameMode) return;
        var next = await factory.LoadCardWin(room);
        _prefab?.RemoveFromPool();
        (_prefab, _currentGameMode) = (next, gameMode);
        next.CreatePool(1);
    }

    public static CardWin Create(Node parent)
    {
        _prefab ??= Templates.Build("Classic/0/CardWin")!.Get<CardWin>()!;
        _prefab.CreatePool(0);
        return _prefab.Spawn(default, parent);
    }

    /// <summary>A sign that still hangs there when the next prize may come.</summary>
    public bool Lingers => sign.ActiveAndEnabled;

    /// <summary>To be run as a routine. It ends when the next prize may come.</summary>
    public IEnumerator PlayWinAnimation(BingoPrizeType type, long winValue, IReadOnlyList<CardCell?> cells, string prize,
        IVibrationManager vibration)
    {
        if (!ActiveAndEnabled) return Enumerable.Empty<object>().GetEnumerator();
        var isBingo = IsBingo(type);
        if (HasAnimation(type))
        {
            if (isBingo) vibration.CreateOneShot();
            else vibration.CreateWaveform();
        }
        return isBingo ? ShowBingo(winValue, cells, prize) : ShowLine(type, winValue, FindWinningCells(type, cells), prize);
    }

    IEnumerator ShowLine(BingoPrizeType type, long winValue, IReadOnlyList<CardCell> winning, string prize)
    {
        for (var wave = 0; wave < Waves && winning.Count > 0; wave++)
        {
            var (from, to) = (winning.Count * wave / Waves, winning.Count * (wave + 1) / Waves);
            for (var i = from; i < to; i++) winning[i].PlayWinAnimation();
            if (from == to) continue;
            Cue.Give("ui/coin_tick", Cue.Climb(wave));
            if (winValue > 0 && winning[from].Views.Values.LastOrDefault() is { } seen) Throw(seen.Node, 1);
            yield return Wait.Seconds(COMBO_ANIMATION_DELAY);
        }
        sign.Play(Said(prize), Amount(winValue), SignLength);
        if (type == BingoPrizeType.Pattern) sounds.PlayPatternJingle();
        else sounds.PlayLineJingle();
        yield return Wait.Seconds(Turn);
    }

    IEnumerator ShowBingo(long winValue, IReadOnlyList<CardCell?> cells, string prize)
    {
        // Everybody holds his breath.
        sign.Leave();
        var (middle, far) = (new Vector2(cells.Max(c => c?.x ?? 0), cells.Max(c => c?.y ?? 0)) / 2, 0f);
        foreach (var cell in cells)
            if (cell != null)
                far = MathF.Max(far, Vector2.Distance(middle, new(cell.x, cell.y)));
        foreach (var cell in cells) cell?.Hop(Vector2.Distance(middle, new(cell.x, cell.y)) / far * Wave);
        yield return Wait.Seconds(Wave);

        ShowPrize(prize, winValue, Counting);
        yield return Wait.Seconds(Fall);
        look.Celebrate(90);
        sounds.PlayExplosionSound();
        sounds.PlayBingoJingle();
        if (winValue > 0)
        {
            Throw(look.Node, Coins);
            sounds.PlayCoinsLoop();
            Tween.Call(Counting - Fall, sounds.EndCoinsLoop).RealTime().On(look.Node);
        }
        for (var left = BingoLength - Fall - Fading; left > 0; left -= Salvo)
        {
            if (left > Salvo) sounds.PlayFireworkWhistle();
            yield return Wait.Seconds(Math.Min(left, Salvo));
            if (left <= Salvo) break;
            look.Celebrate();
            sounds.PlayFireworkExplosion();
        }
        sounds.PlaySequenceEnd();
        look.Node.FadeTo(0, Fading);
        yield return Wait.Seconds(Fading);
    }

    /// <summary>To the player's purse.</summary>
    void Throw(Node from, int coins) => Node.GetInParents<CardPanel.CardsPanelView>()?.SendCoins(from, coins);

    // The card itself shows in which direction a diagonal runs.
    static string Said(string prize)
        => prize == "" ? "" : Text("LB_CARD_HAS_WON", new KeyValuePair("prize", prize.TrimEnd(' ', '\\', '/')));
    static string Amount(long winValue) => winValue < 1 ? "" : Money(winValue);

    /// <param name="counting">Seconds in which the coins run up.</param>
    void ShowPrize(string prize, long winValue, double counting)
    {
        (look.Prize, look.Coins) = (Said(prize), Amount(winValue));
        if (winValue > 0) look.Count(part => Money(part == 1 ? winValue : (long)(winValue * part) / Protocol.COIN * Protocol.COIN), counting);
        Node.Index = int.MaxValue;
        look.Node.Active = true;
        look.Play(Fall);
    }

    static string Money(long amount) => CoinsExtensions.MoneyToString(amount, 2, optionalCents: true);

    protected virtual bool IsBingo(BingoPrizeType type) => type is BingoPrizeType.Bingo or BingoPrizeType.ExtraBingo;

    /// <summary>Other prizes have a name only.</summary>
    protected virtual bool HasAnimation(BingoPrizeType type) =>
        type is BingoPrizeType.Bingo or BingoPrizeType.ExtraBingo or BingoPrizeType.Pattern or BingoPrizeType.Vertical
            or BingoPrizeType.Horizontal or BingoPrizeType.DiagonalLR or BingoPrizeType.DiagonalRL;

    /// <summary>The cells that have decided it, in the order in which they light up.</summary>
    public virtual IReadOnlyList<CardCell> FindWinningCells(BingoPrizeType type, IReadOnlyList<CardCell?> cells) => type switch
    {
        BingoPrizeType.Pattern => [.. cells.OfType<CardCell>().Where(c => c.Pattern)],
        BingoPrizeType.Horizontal => FirstFull(row => Line(cells, row * 5, 1)),
        BingoPrizeType.Vertical => FirstFull(column => Line(cells, column, 5)),
        BingoPrizeType.DiagonalLR => [.. Line(cells, 0, 6).OfType<CardCell>()],
        BingoPrizeType.DiagonalRL => [.. Line(cells, 4, 4).OfType<CardCell>()],
        _ => [],
    };

    static CardCell?[] Line(IReadOnlyList<CardCell?> cells, int from, int step)
        => [.. Enumerable.Range(0, 5).Select(i => cells[from + i * step])];

    static IReadOnlyList<CardCell> FirstFull(Func<int, CardCell?[]> line)
    {
        for (var i = 0; i < 5; i++)
            if (line(i) is var cells && Array.TrueForAll(cells, c => c is null or { Daubed: true }))
                return [.. cells.OfType<CardCell>()];
        return [];
    }

    public void Release()
    {
        Tween.Kill(look.Node);
        look.Node.Active = false;
        sign.Stop();
        this.Recycle(changeParent: true);
    }

    [ViewSample("Classic/0/CardWin")]
    static void Sample(Node view) => Sample(view, "Classic/0/CardWin", BingoPrizeType.Horizontal, BingoPrizeType.DiagonalLR,
        BingoPrizeType.Pattern, BingoPrizeType.Bingo);

    protected static void Sample(Node view, string template, params BingoPrizeType[] types)
    {
        var (texts, canvas) = (new PrizesLocalizationManager(LocalizationManager.Instance), view.Parent!);
        var ninetyBall = types.Contains(BingoPrizeType.NinetyBall3Line);
        var (columns, width, height) = ninetyBall ? (2, 464, 188) : (4, 300, 291);
        for (var i = 0; i < types.Length; i++)
        {
            var card = SampleRound.Cards(i + 1, ninetyBall)[i].Deal();
            card.CreateView(Kit.Group(canvas, "Card").At(24 + i % columns * (width + 24), 100 + i / columns * (height + 24), width, height),
                ViewType.Regular);
            var win = i == 0 ? view : Templates.Build(template)!;
            win.SetParent(card.Views[ViewType.Regular].WinAnimationContainer);
            var (mark, prize, coins) = (win.Get<CardWin>()!, texts.GetNonClassicBingoPrizeName(types[i], false), (i + 1) * 3_100_000);
            if (mark.IsBingo(types[i])) mark.ShowPrize(prize, coins, 1);
            else mark.sign.Play(Said(prize), Amount(coins), stay: 600);
        }
    }
}

/// <summary>The same for cards of 90 balls, on which one, two or three full rows win.</summary>
public class CardWinNinetyBall : CardWin
{
    [ViewTemplate("CardWin/NinetyBall/0")]
    static Node Make() => Build<CardWinNinetyBall>(overText: true);

    protected override bool IsBingo(BingoPrizeType type) => type == BingoPrizeType.NinetyBall3Line;
    protected override bool HasAnimation(BingoPrizeType type)
        => type is BingoPrizeType.NinetyBall1Line or BingoPrizeType.NinetyBall2Line or BingoPrizeType.NinetyBall3Line;

    public override IReadOnlyList<CardCell> FindWinningCells(BingoPrizeType type, IReadOnlyList<CardCell?> cells) =>
        !HasAnimation(type)
            ? []
            :
            [
                .. cells.Chunk(9).Select(row => row.OfType<CardCell>().Where(c => c.Daubed).ToArray()).Where(row => row.Length == 5)
                    .SelectMany(row => row)
            ];

    [ViewSample("CardWin/NinetyBall/0")]
    static void Sample(Node view) => Sample(view, "CardWin/NinetyBall/0", BingoPrizeType.NinetyBall1Line, BingoPrizeType.NinetyBall2Line,
        BingoPrizeType.NinetyBall3Line);
}
