using Orb.Bingo.Game.CardPanel;
using LogType = Orb.Bingo.Game.Card.LogType;
using Command = Orb.Common.Chat.Command.ChatCommand;

namespace Orb.Bingo.Card.ChatCommand;

/// <summary>For testers: from now on the log tells what a press on the cards meets.</summary>
public class ChatCommandEnableRaycastOnCardClick(Lazy<ICardsPanelManager> _cardsPanelManager) : Command(
    ["enableRaycastOnCardClick", "bug", "Bug", "BUG"], ["/bug", "/Bug", "/BUG"],
    "Enables raycast debugging when clicking on a bought card cell.")
{
    protected override void Run(string[] words)
    {
        _cardsPanelManager.Value.DoChatCommandRaycast = true;
        OrbLog.LogWarning(LogType.Card, "DoChatCommandRaycast: {0}", true);
    }
}

public class CardCellChatCommandInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<ChatCommandEnableRaycastOnCardClick>().Lazy();
}
