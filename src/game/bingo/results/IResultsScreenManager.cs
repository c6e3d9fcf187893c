using Orb.Bingo.Game;

namespace Orb.Bingo.ResultScreen;

/// <summary>The end of a round.</summary>
public interface IResultsScreenManager : IDisposable
{
    event Action? OnAcceptedRoundResult;

    /// <summary>Of the last round that counted; null before the first.</summary>
    SRoundResultSync? RoundResult { get; }
    bool NeedToShowResultPanel();
    void ShowExplanationWinnersDialog();
}

/// <summary>The panel that shows the results between two rounds.</summary>
public interface IResultScreen : IGamePanelComponent
{
    Node Node { get; }
    bool IsVisible { get; }

    /// <summary>The player still watches what he has won.</summary>
    bool IsCounting { get; }
    void Init(SRoundResultSync result);
}

/// <summary>How the round ended. Keep a <c>Clone()</c>, not the message.</summary>
public class SRoundResultSync : Message, IMessageSync
{
    public int MsgId, Gsid, RoundTime, NextRoundDelay, Scratched;
    public long RoundId, Pot;
    public bool Money, IsCardRecordingEnabled;
    public sbyte Balls;
    public short TotalPlayers, Cards;
    public List<SRoundResult.Entry> Players = [];
    public List<SBingoRoundResult.EntryExtras> PlayerExtras = [];

    public override void Clear() => (Players, PlayerExtras) = ([], []);
}
