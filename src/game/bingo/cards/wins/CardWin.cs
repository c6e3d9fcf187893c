using System.Collections;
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
using KeyValuePair = Orb.Framework.Localization.Core.KeyValuePair;

namespace Orb.Bingo.Game.Card;

/// <summary>
/// The mark over a card that has won: light runs through the cells that decided it, then the prize and its coins stand over the card.
/// The server decides about wins; here is only found what to light up.
/// </summary>
public class CardWin : RectTransformPanel
{
    /// <summary>Seconds between two cells.</summary>
    const double COMBO_ANIMATION_DELAY = .05;
    const double ANIM_WIN_DELAY = .5;

    /// <summary>How long line and prize are to be seen, and how long a bingo is.</summary>
    const double TextLength = 1.8, BingoLength = 2.8, Fading = .25;

    /// <summary>Between the fireworks of a bingo.</summary>
    const double Salvo = .7;
    const long Coin = 10_000;

    static CardWin? _prefab;
    static GameMode _currentGameMode;

    WinLook look = null!;
    WinAnimationSoundController sounds = null!;

    [ViewTemplate("Classic/0/CardWin")]
    static Node Make() => Build<CardWin>();

    protected static Node Build<T>() where T : CardWin, new()
    {
        var node = new Node("CardWin").Stretch();
        var win = node.Add<T>();
        win.look = Kit.Group(node, "Prize").Add<WinLook>().Build("-", "0");
        win.look.Node.Active = false;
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

    /// <summary>To be run as a routine. It ends with the last glimpse of the mark.</summary>
    public IEnumerator PlayWinAnimation(BingoPrizeType type, long winValue, IReadOnlyList<CardCell?> cells, string prize, IVibrationManager vibration)
    {
        if (!ActiveAndEnabled) yield break;
        var isBingo = IsBingo(type);
        if (HasAnimation(type)) { if (isBingo) vibration.CreateOneShot(); else vibration.CreateWaveform(); }
        var winning = FindWinningCells(type, cells);
        foreach (var cell in winning)
        {
            cell.PlayWinAnimation();
            yield return Wait.Seconds(COMBO_ANIMATION_DELAY);
        }
        if (winning.Count > 0) yield return Wait.Seconds(.45);

        ShowPrize(prize, winValue, isBingo ? 1.8 : 1);
        if (isBingo) sounds.PlayBingoJingle();
        else if (type == BingoPrizeType.Pattern) sounds.PlayPatternJingle();
        else sounds.PlayLineJingle();
        for (var left = (isBingo ? BingoLength : TextLength) + ANIM_WIN_DELAY - Fading; left > 0; left -= Salvo)
        {
            if (isBingo)
            {
                look.Celebrate();
                sounds.PlayFireworkExplosion();
            }
            yield return Wait.Seconds(Math.Min(left, Salvo));
        }
        look.Node.FadeTo(0, Fading);
        yield return Wait.Seconds(Fading);
    }

    /// <param name="counting">Seconds in which the coins run up.</param>
    void ShowPrize(string prize, long winValue, double counting)
    {
        // The card itself shows in which direction a diagonal runs.
        look.Prize = prize == "" ? "" : Text("LB_CARD_HAS_WON", new KeyValuePair("prize", prize.TrimEnd(' ', '\\', '/')));
        look.Coins = winValue < 1 ? "" : Money(winValue);
        if (winValue > 0) look.Count(part => Money(part == 1 ? winValue : (long)(winValue * part) / Coin * Coin), counting);
        Node.Index = int.MaxValue;
        look.Node.Active = true;
        look.Node.FadeTo(1, .2).From(0);
        look.Play();
    }

    static string Money(long amount) => CoinsExtensions.MoneyToString(amount, 2, optionalCents: true);

    protected virtual bool IsBingo(BingoPrizeType type) => type is BingoPrizeType.Bingo or BingoPrizeType.ExtraBingo;

    /// <summary>Other prizes have a name only.</summary>
    protected virtual bool HasAnimation(BingoPrizeType type) =>
        type is BingoPrizeType.Bingo or BingoPrizeType.ExtraBingo or BingoPrizeType.Pattern or BingoPrizeType.Vertical or BingoPrizeType.Horizontal or BingoPrizeType.DiagonalLR or BingoPrizeType.DiagonalRL;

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

    static CardCell?[] Line(IReadOnlyList<CardCell?> cells, int from, int step) => [.. Enumerable.Range(0, 5).Select(i => cells[from + i * step])];

    static IReadOnlyList<CardCell> FirstFull(Func<int, CardCell?[]> line)
    {
        for (var i = 0; i < 5; i++)
            if (line(i) is var cells && Array.TrueForAll(cells, c => c is null or { Daubed: true })) return [.. cells.OfType<CardCell>()];
        return [];
    }

    public void Release()
    {
        Tween.Kill(look.Node);
        look.Node.Active = false;
        this.Recycle(changeParent: true);
    }

    [ViewSample("Classic/0/CardWin")]
    static void Sample(Node view) => Sample(view, "Classic/0/CardWin", BingoPrizeType.Horizontal, BingoPrizeType.DiagonalLR, BingoPrizeType.Pattern, BingoPrizeType.Bingo);

    protected static void Sample(Node view, string template, params BingoPrizeType[] types)
    {
        var (texts, canvas) = (new PrizesLocalizationManager(LocalizationManager.Instance), view.Parent!);
        var ninetyBall = types.Contains(BingoPrizeType.NinetyBall3Line);
        var (columns, width, height) = ninetyBall ? (2, 464, 188) : (4, 300, 291);
        for (var i = 0; i < types.Length; i++)
        {
            var card = SampleRound.Cards(i + 1, ninetyBall)[i].Deal();
            card.CreateView(Kit.Group(canvas, "Card").At(24 + i % columns * (width + 24), 100 + i / columns * (height + 24), width, height), ViewType.Regular);
            var win = i == 0 ? view : Templates.Build(template)!;
            win.SetParent(card.Views[ViewType.Regular].WinAnimationContainer);
            win.Get<CardWin>()!.ShowPrize(texts.GetNonClassicBingoPrizeName(types[i], false), (i + 1) * 3_100_000, 1);
        }
    }
}

/// <summary>The same for cards of 90 balls, on which one, two or three full rows win.</summary>
public class CardWinNinetyBall : CardWin
{
    [ViewTemplate("CardWin/NinetyBall/0")]
    static Node Make() => Build<CardWinNinetyBall>();

    protected override bool IsBingo(BingoPrizeType type) => type == BingoPrizeType.NinetyBall3Line;
    protected override bool HasAnimation(BingoPrizeType type) => type is BingoPrizeType.NinetyBall1Line or BingoPrizeType.NinetyBall2Line or BingoPrizeType.NinetyBall3Line;

    public override IReadOnlyList<CardCell> FindWinningCells(BingoPrizeType type, IReadOnlyList<CardCell?> cells) =>
        !HasAnimation(type) ? [] : [.. cells.Chunk(9).Select(row => row.OfType<CardCell>().Where(c => c.Daubed).ToArray()).Where(row => row.Length == 5).SelectMany(row => row)];

    [ViewSample("CardWin/NinetyBall/0")]
    static void Sample(Node view) => Sample(view, "CardWin/NinetyBall/0", BingoPrizeType.NinetyBall1Line, BingoPrizeType.NinetyBall2Line, BingoPrizeType.NinetyBall3Line);
}
