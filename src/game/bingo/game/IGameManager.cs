using R3;

namespace Orb.Bingo.Game;

/// <summary>The round of the present room.</summary>
public interface IGameManager
{
    /// <summary>Of the present room.</summary>
    ReadOnlyReactiveProperty<int> BingoCardPrice { get; }
    ReadOnlyReactiveProperty<DaubingMode> DaubingMode { get; }

    /// <summary>The player's cards for this round.</summary>
    ReadOnlyReactiveProperty<int> BoughtCardsCount { get; }
    int PlayedGamesInRow { get; set; }

    /// <summary>Up to this level, new players are told about the prizes.</summary>
    int ExplanationPrizeLevel { get; }
    bool ExplanationPrizeEnabledBeforeFirstRound { get; }

    void SetTimer(int seconds, bool start, bool isShoppingStarted);
}
