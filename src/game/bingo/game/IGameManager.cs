using Orb.Bingo.Room.RuleSet;
using R3;

namespace Orb.Bingo.Game;

/// <summary>The round of the current room.</summary>
public interface IGameManager
{
    /// <summary>The countdown shows another number of seconds.</summary>
    event Action<int>? RoundStarts;
    event Action? TimeOut;

    /// <summary>The server has told the rules of the next round, and they count from here on.</summary>
    event Action? RoundConfigured;
    event Action? ShowRoundIntro;

    /// <summary>A countdown runs.</summary>
    bool Running { get; }

    /// <summary>Balls are being drawn.</summary>
    bool Playing { get; }
    int TimeLeft { get; }

    bool ExplanationPrizeEnabled { get; }

    /// <summary>Up to this level, new players are told about the prizes.</summary>
    int ExplanationPrizeLevel { get; }
    bool ExplanationPrizeEnabledBeforeFirstRound { get; }
    bool ExplanationPrizeEnabledAfterFirstRound { get; }

    ReactiveProperty<DaubingMode> DaubingMode { get; set; }
    ReactiveProperty<GameMode> GameMode { get; set; }
    int PlayedGamesInRow { get; set; }

    /// <summary>Of one card in the current room.</summary>
    ReactiveProperty<int> BingoCardPrice { get; set; }

    /// <summary>The player's cards for this round.</summary>
    ReactiveProperty<int> BoughtCardsCount { get; set; }
    ReactiveProperty<int> MaxCardsPlayerCanHave { get; set; }
    ReactiveProperty<bool> ExtraCards { get; set; }
    int CardsLeftToBuy { get; }

    /// <summary>What this many cards cost, as a text.</summary>
    string GetTotalPrice(int vouchersCount, int freeCardsCount, int cardsCountToBuy);

    void SetTimer(int seconds, bool start, bool isShoppingStarted);
    void StartTimer();
    void StopTimer();
    void TryPlaySoundOnTime(int time);
}
