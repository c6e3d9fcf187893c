using System.Globalization;
using Orb.Bingo.Coins;
using Orb.Bingo.Daubers;
using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;

namespace Orb.Common.GlobalEvent;

/// <summary>
/// A reward of the event in a square place: a voucher with its price, a dauber with its mark, or the picture of its
/// kind.
/// </summary>
public class EventRewardPicture : Component
{
    MultiImage rewardImage = null!;
    VoucherLook voucher = null!;
    Still dauber = null!;

    public static EventRewardPicture Build(Node parent, float x, float y, float size)
    {
        var node = new Node("Reward", parent).At(x, y, size, size);
        var view = node.Add<EventRewardPicture>();
        view.rewardImage = Kit.Group(node, "Picture").Add<MultiImage>();
        (view.rewardImage.sprites, view.rewardImage.KeepAspect) = (EventPictures.Rewards, true);
        // Where there is room, a voucher is wider than high.
        var wider = size > 90 ? size * .17f : 0;
        view.voucher = Kit.Voucher(node, "", -7).Inside(-wider, 0, -wider);
        view.dauber = Kit.Group(node, "Dauber").Add<Still>();
        return view;
    }

    public void Show(MissionReward reward)
    {
        long.TryParse(reward.settings, NumberStyles.None, CultureInfo.InvariantCulture, out var value);
        (voucher.Node.Active, dauber.Node.Active) = (reward.type == MissionReward.Type.voucher,
            reward.type == MissionReward.Type.item && value > 0);
        rewardImage.Node.Active = !voucher.Node.Active && !dauber.Node.Active;
        if (voucher.Node.Active) voucher.Text = CoinsExtensions.MoneyToString(value);
        else if (dauber.Node.Active)
            dauber.Show((c, r) =>
            {
                c.Translate(r.MidX, r.MidY);
                c.Scale(r.Width / 136);
                DauberPictures.Ware((int)value).Show(c);
            }, 8, ("event dauber", value));
        else rewardImage.SetSpriteName("Reward_" + reward.icon);
    }
}
