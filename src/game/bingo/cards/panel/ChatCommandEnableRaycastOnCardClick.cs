using Orb.Bingo.Game.CardPanel;
using LogType = Orb.Bingo.Game.Card.LogType;
using Orb.Common.Chat.Command;

namespace Orb.Bingo.Card.ChatCommand;

/// <summary>For testers: from now on the log tells what a press on the cards meets.</summary>
public class ChatCommandEnableRaycastOnCardClick(Lazy<ICardsPanelManager> _cardsPanelManager) : ChatCommandBase
{
    public override IReadOnlyList<string> Commands { get; } = ["enableRaycastOnCardClick", "bug", "Bug", "BUG"];
    public override string HelpDescription => "Enables raycast debugging when clicking on a bought card cell.";
    public override IReadOnlyList<string> Usages { get; } = ["/bug", "/Bug", "/BUG"];
    public override bool IsAvailable => true;

    public override void Action(string[] parameters)
    {
        base.Action(parameters);
        _cardsPanelManager.Value.DoChatCommandRaycast = true;
        OrbLog.LogWarning(LogType.Card, "DoChatCommandRaycast: {0}", true);
    }
}

public class CardCellChatCommandInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<ChatCommandEnableRaycastOnCardClick>().Lazy();
}
