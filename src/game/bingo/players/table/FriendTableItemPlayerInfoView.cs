using Orb.Common.AvatarSquare;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Util;

namespace Orb.Common.Client.list.view;

/// <summary>A row that stands for a friend, for somebody who asks for friendship, or for somebody who was searched for.</summary>
public class FriendTableItemPlayerInfoView : Component
{
    public IAvatarImage? avatar;
    public SpecIconImage? specIcon;
    public UTimer? avatarTimer;
    public Label? nameLabel, levelLabel, challengeButtonLabel, joinRoomButtonLabel, joinGameButtonLabel, inviteButtonLabel, playerGameLabel,
        playerStatusLabel, socialInviteLabel;
    public Picture? levelIcon;
    public Button? avatarButton, challengeButton, joinRoomButton, joinGameButton, addButton, inviteButton, acceptButton, cancelButton;
    public Node? playerBotContainer, pendingButtonContainer, playerGameContainer, playerStatusContainer, socialInviteContainer;
    public MultiImage? playerGameIcon;

    public void hideAll()
    {
        Show(false, specIcon?.Node, levelIcon?.Node, levelLabel?.Node, challengeButton?.Node, joinRoomButton?.Node, joinGameButton?.Node,
            addButton?.Node, inviteButton?.Node);
        Show(false, pendingButtonContainer, playerGameContainer, playerStatusContainer, socialInviteContainer);
    }

    public void showBuddy()
    {
        hideAll();
        Show(true, specIcon?.Node, levelIcon?.Node, levelLabel?.Node, playerBotContainer);
    }

    public void showPendingBuddy()
    {
        hideAll();
        Show(true, pendingButtonContainer, acceptButton?.Node, cancelButton?.Node);
        Show(false, playerBotContainer);
    }

    public void showSearchBuddy()
    {
        hideAll();
        Show(false, playerBotContainer);
    }

    static void Show(bool on, params ReadOnlySpan<Node?> parts)
    {
        foreach (var part in parts)
            if (part != null)
                part.Active = on;
    }
}
