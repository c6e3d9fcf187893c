using Orb.Bingo.AvatarFrame;
using Orb.Bingo.CardSkin;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Daubers;
using Orb.Bingo.GameItemsShop;

namespace Orb.Game.Tests.Plays;

/// <summary>The shop of daubers, card skins and frames.</summary>
public class ItemShopPlay
{
    static long Coins => Service<ICurrentUserCoinsManager>().GetCoins() / 10_000;

    [Fact]
    public async Task What_the_player_buys_is_his_and_in_use()
    {
        await using var play = await Play.Start();
        play.Enter("Anna");
        play.SeeLobby();
        var before = Coins;

        play.Click("dauber");
        Buy("Sunrise", "250");
        play.Until(() => Service<IDaubersManager>().ActiveDauber?.Id == 13, "the dauber in use");
        play.Click("Card skins");
        Buy("Race day", "500");
        play.Until(() => Service<ICardSkinsManager>().ActiveCardSkin?.Id == 207, "the skin in use");
        play.Click("Avatar frames");
        Buy("Awning", "250");
        play.Until(() => Service<IAvatarFrameManager>().ActiveAvatarFrame?.Id == 103, "the frame in use");
        Assert.Equal(before - 1000, Coins);

        play.Restart();
        play.SeeLobby();
        Assert.Equal((13, 207, 103, before - 1000), (Service<IDaubersManager>().ActiveDauber!.Id, Service<ICardSkinsManager>().ActiveCardSkin!.Id, Service<IAvatarFrameManager>().ActiveAvatarFrame!.Id, Coins));
        Assert.Empty(play.Failures);

        void Buy(string item, string price)
        {
            play.Click(item);
            play.Click(price);
            play.Click("Buy");
            play.Wait(1.5);
            play.Click("Continue");
            play.SeeNoMore("Congratulations!");
        }
    }
}
