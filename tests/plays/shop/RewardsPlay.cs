using com.orbalt.common.nio;
using Orb.Bingo.CardSkin;
using Orb.Bingo.CardSkin.Reward;
using Orb.Bingo.Coins.Reward;
using Orb.Bingo.Daubers;
using Orb.Bingo.Daubers.Reward;
using Orb.Bingo.AvatarFrame;
using Orb.Bingo.AvatarFrame.Reward;
using Orb.Bingo.Shop;
using Orb.Bingo.Stamps.Reward;
using Orb.Bingo.Vouchers;
using Orb.Common.Client;
using Orb.Common.Room;
using Orb.Bingo.Room;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;

namespace Orb.Game.Tests.Plays;

/// <summary>What the player has got, and the vouchers that he can play with.</summary>
public class RewardsPlay
{
    static void Send<T>(Action<T> fill) where T : ISignal
    {
        var sender = Service<ISignalSender>();
        var signal = sender.GetSignal<T>();
        fill(signal);
        sender.Send(signal);
    }

    [Fact]
    public async Task Each_reward_is_shown_once_and_one_after_the_other()
    {
        await using var play = await Play.Start();
        play.Enter("Anna");
        play.SeeLobby();
        Send<CoinsRewardClaimedSignal>(s => s.CoinsCount = 1233534325);
        See("1233534325", "Thank you");
        Send<StampsRewardClaimedSignal>(s => s.StampsCount = 25);
        See("25 stamps", "Continue");
        var (dauber, skin, frame) = (Service<IDaubersManager>().Daubers[2], Service<ICardSkinsManager>().CardSkins[2],
            Service<IAvatarFrameManager>().AvatarFrames[2]);
        Send<DauberRewardClaimedSignal>(s => s.Dauber = dauber);
        See(dauber.Name, "Continue");
        Send<CardSkinRewardClaimedSignal>(s => s.CardSkin = skin);
        See(skin.Name, "Continue");
        Send<AvatarFrameRewardClaimedSignal>(s => s.AvatarFrame = frame);
        See(frame.Name, "Continue");
        // For another room than the current one, to which the player could go at once.
        Send<VouchersRewardClaimedSignal>(s => s.JoinPrice = 10_000_000);
        play.See("Play now");
        See("A free card for rooms of 1,000.", "Continue");
        Assert.Empty(play.Failures);

        void See(string reward, string button)
        {
            play.See(reward);
            Save(play, $"reward {reward}", 1);
            play.Click(button);
            play.SeeNoMore(reward);
        }
    }

    [Fact]
    public async Task Vouchers_lead_to_a_room_where_they_pay()
    {
        await using var play = await Play.Start();
        play.Enter("Anna");
        play.SeeLobby();
        play.Server.Command("voucher Anna 25 3");
        play.Server.Command("voucher Anna 100 2");
        play.Until(() => Service<IVouchersManager>().TotalVouchersCount == 5, "the vouchers");
        await play.Register("Anna");
        Service<IShopManagerBase>().ShowShop(ShopTab.Cards);
        play.Click("x5");
        play.See("x 3");
        Assert.True(play.See("x 2").WorldBounds.Center.Y > play.See("x 3").WorldBounds.Center.Y);
        Save(play, "vouchers", 1);
        Node[] ways = [];
        play.Until(() => (ways = [.. play.Controls().Where(c => c.Name == "Play")]).Length == 2, "a way for each price");
        play.Click(ways.MaxBy(w => w.WorldBounds.Center.Y)!);
        play.Until(() => Service<IRoomsManager<IBingoRoom>>().GetCurrentRoom() is { JoinPrice: 1_000_000 }, "a room with cards of 100");
        play.SeeNoMore("x 3");
        play.SeeNoMore("Boosters");
        play.Until(() => Env.GetClient().StateId is not (Protocol.STATE_FREE or Protocol.STATE_LOADING or Protocol.STATE_RELOADING),
            "a seat there");

        // Some prices are only played in other modes, and others are not for this player yet.
        play.Server.Command("voucher Anna 2000 7");
        play.Server.Command("voucher Anna 50 8");
        play.Until(() => Service<IVouchersManager>().TotalVouchersCount == 20, "the vouchers");
        void Use(string amount)
        {
            Service<IVouchersManager>().ShowVoucher(default);
            play.Wait(1);
            var row = play.See(amount).WorldBounds.Center.Y;
            play.Click(play.Controls().Where(c => c.Name == "Play").MinBy(w => Math.Abs(w.WorldBounds.Center.Y - row))!);
        }
        Use("x 7");
        play.See("Rooms for 2,000");
        play.Click("OK");
        play.SeeNoMore("Rooms for 2,000");
        Use("x 8");
        play.Until(() => Service<IRoomsManager<IBingoRoom>>().GetCurrentRoom() is { JoinPrice: 500_000 }, "a room with cards of 50");
        Assert.Empty(play.Failures);
    }
}
