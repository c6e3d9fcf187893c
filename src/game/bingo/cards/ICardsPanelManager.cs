namespace Orb.Bingo.Game.CardPanel;

/// <summary>The player's cards on the game screen.</summary>
public interface ICardsPanelManager
{
    /// <summary>For testers: whether clicks on the cards tell the chat what they met.</summary>
    bool DoChatCommandRaycast { get; set; }
}
