using Orb.Bingo.AvatarFrame;
using Orb.Bingo.Friends.Clan;
using Orb.Common.AvatarSquare;
using Orb.Framework.UI.VirtualList;
using Orb.Game.Kit;

namespace Orb.Bingo.Friends;

/// <summary>A row with a player's picture, name and clan on its left.</summary>
public abstract class PlayerItemView<TModel, TView> : ListItemView<TModel, TView> where TView : PlayerItemView<TModel, TView>
{
    AvatarLook face = null!;
    Label _name = null!, clanName = null!;
    Still _clanIcon = null!;
    float middle, right;

    public AvatarImageSquare Avatar { get; private set; } = null!;
    public AvatarFrameView AvatarFrame { get; private set; } = null!;

    /// <param name="free">Units at the right end that the texts leave free.</param>
    protected void BuildPlayer(Node on, float height, float size, float free)
    {
        (middle, right) = (height / 2, free);
        face = Kit.Avatar(on, "", shadow: false).Centred(12 + size / 2, middle + 2, size);
        (Avatar, AvatarFrame) = (face.Node.Add<AvatarImageSquare>(), face.Node.Add<AvatarFrameView>());
        _name = Kit.Text(on, "", Fonts.Heading.At(19), Hue.Ink, Align.Left, "Name");
        clanName = Kit.Text(on, "", Fonts.Label, Hue.InkSoft.Darker(.12f), Align.Left, "Clan").Inside(size + 59, middle + 4, free, middle - 28);
        _clanIcon = Kit.Crest(on, 0, "Badge").Centred(size + 43, middle + 16, 25);
    }

    /// <summary>Paler for somebody who isn't there.</summary>
    protected void SetPresent(bool present)
    {
        face.Alpha = present ? 1 : .5f;
        _name.Ink = present ? Hue.Ink : Hue.InkSoft;
    }

    public void SetPlayerInfo(string name) => _name.Text = name;

    public void SetClanInfo(bool enable, FriendsClan clan)
    {
        var shown = enable && clan.ClanId > 0;
        _clanIcon.Node.Active = clanName.Node.Active = shown;
        clanName.Text = clan.ClanName ?? "";
        if (shown)
            _clanIcon.Show((c, r) => Orb.Game.Kit.Recipes.Crest.Draw(c, r.MidX, r.MidY, r.Width, clan.ClanAvatarId), 6,
                ("crest", (int)clan.ClanAvatarId));
        _name.Inside(face.Node.Width + 32, shown ? middle - 28 : middle - 16, right, shown ? middle : middle - 16);
    }
}
