using Orb.Bingo.Card;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Game.CardPanel;
using Orb.Bingo.Sounds;
using Orb.Bingo.Winners;
using Orb.Common.CurrentUser;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;

namespace Orb.Bingo.Game.MissedPrize;

public enum LogType { MissedPrize = 0 }

public class MissedPrizeConfig : Config
{
    public const string MissedPrizeSoundName = "missed_prize";

    [Config(Name = "ENABLE_MISSED_PRIZE_NOTIFICATION")] public bool EnableMissedPrizeNotification { get; set; }
}

/// <summary>The player has completed what somebody else had won before.</summary>
public class MissedPrizeSignal : Signal
{
    public BingoPrizeType prizeType { get; set; }

    public override void Clear() => prizeType = BingoPrizeType.None;
}

public interface IMissedPrizeManager;

/// <summary>Tells whoever daubs by hand that a quicker hand would have won, once for each prize of a round.</summary>
public class MissedPrizeManager : IMissedPrizeManager
{
    const int Side = 5, NinetyBallColumns = 9, NumbersInRow = 5;

    readonly List<BingoPrizeType> _winPatterns = [];
    readonly MissedPrizeConfig _missedPrizeConfig;

    [Inject] readonly ICurrentUserManager _currentUserManager = null!;
    [Inject] readonly IGameManager _gameManager = null!;
    [Inject] readonly ICardsPanelManager _cardsPanelManager = null!;
    [Inject] readonly ISignalSender _signalSender = null!;
    [Inject] readonly AssetBundleBingoSounds _assetBundleBingoSounds = null!;

    public MissedPrizeManager(MissedPrizeConfig config, IMessageSubscriber messageSubscriber)
    {
        _missedPrizeConfig = config;
        messageSubscriber.Subscribe<CScratchNotify>(Scratched);
        messageSubscriber.Subscribe<SWinnersSync>(ShowWinners);
        messageSubscriber.Subscribe<RoundConfigSync>(_ => _winPatterns.Clear());
    }

    void ShowWinners(SWinnersSync m)
    {
        if (!_missedPrizeConfig.EnableMissedPrizeNotification || _gameManager.DaubingMode.Value != DaubingMode.Manual
            || m.Earlier || m.Type is BingoPrizeType.None or BingoPrizeType.Bingo) return;
        if (!m.Winners.Exists(w => _currentUserManager.IsCurrentPlayer(w.Name))) _winPatterns.Add(m.Type);
    }

    void Scratched(CScratchNotify m)
    {
        if (!_missedPrizeConfig.EnableMissedPrizeNotification || _winPatterns.Count == 0
            || _cardsPanelManager.Cards.FirstOrDefault(c => c.Id == m.CardId) is not { } card) return;
        var missed = _winPatterns.FindIndex(type => IsComplete(type, card.Cells, m.X, m.Y));
        if (missed < 0) return;
        var signal = _signalSender.GetSignal<MissedPrizeSignal>();
        signal.prizeType = _winPatterns[missed];
        _winPatterns.RemoveAt(missed);
        _signalSender.Send(signal);
        _assetBundleBingoSounds.PlayMissedPrizeSound(MissedPrizeConfig.MissedPrizeSoundName);
    }

    /// <summary>Whether a card holds all that a prize asks for, with the number that is being daubed.</summary>
    static bool IsComplete(BingoPrizeType type, IReadOnlyList<CardCell?> cells, int row, int column)
    {
        bool Daubed(CardCell? cell) => cell == null || cell.Daubed || (cell.x, cell.y) == (row, column);
        bool All(Func<int, int> index) => Enumerable.Range(0, Side).All(i => Daubed(cells[index(i)]));
        bool AnyLine(Func<int, int, int> index) => Enumerable.Range(0, Side).Any(line => All(i => index(line, i)));
        bool Rows(int count) => cells.Chunk(NinetyBallColumns).Count(r => r.Count(c => c is { number: > 0 } && Daubed(c)) == NumbersInRow)
            >= count;

        return type switch
        {
            BingoPrizeType.Pattern => cells.Any(c => c?.Pattern == true) && cells.All(c => c is not { Pattern: true } || Daubed(c)),
            BingoPrizeType.Horizontal => AnyLine((line, i) => line * Side + i),
            BingoPrizeType.Vertical => AnyLine((line, i) => i * Side + line),
            BingoPrizeType.DiagonalLR => All(i => i * (Side + 1)),
            BingoPrizeType.DiagonalRL => All(i => (i + 1) * (Side - 1)),
            BingoPrizeType.NinetyBall1Line => Rows(1),
            BingoPrizeType.NinetyBall2Line => Rows(2),
            BingoPrizeType.NinetyBall3Line => Rows(3),
            _ => false,
        };
    }
}

public class MissedPrizeInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<MissedPrizeManager>();
}
