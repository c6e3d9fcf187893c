using Orb.Bingo.Avatar;
using Orb.Common.AvatarSquare;
using Orb.Game.Kit;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat;

/// <summary>The picture of whoever speaks.</summary>
public class ChatAvatar : Component, IAvatarImage
{
    public AvatarLook look = null!;

    string? IAvatarImage.PlayerName { get => look.Player; set => look.Player = value ?? ""; }

    public static ChatAvatar On(Node parent, string name = "Avatar")
    {
        var look = Kit.Avatar(parent, "", shadow: false, name: name);
        var avatar = look.Node.Add<ChatAvatar>();
        avatar.look = look;
        return avatar;
    }

    public void Show(string player)
    {
        var record = Players.GetByName(player);
        (look.Player, look.Rank) = (player, record switch { { IsSVip: true } => Rank.Super, { IsVip: true } => Rank.Vip, _ => Rank.Plain });
        if (record != null) record.ApplyAvatar(this);
        else Service<IAvatarManager>().ApplyAvatar(this, player, -1);
    }
}
