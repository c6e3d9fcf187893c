using Orb.Bingo.CurrentUser;
using Orb.Bingo.Game;
using Orb.Bingo.Prizes;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.Sounds;
using Orb.Bingo.Winners;
using Orb.Common.Chat;
using Orb.Common.CurrentUser;
using Orb.Game.Kit;
using Orb.Game.Tests.Client;

namespace Orb.Game.Tests.Bingo.Round;

/// <summary>Anna in a classic room, with a panel for the prizes.</summary>
public sealed class PrizePanelTests : IDisposable
{
    readonly ClientStage stage = new(Protocol.STATE_GAME_YOU_MOVE);
    readonly List<string> chat = [], calls = [];
    readonly PrizesManager prizes;
    readonly Node container;

    public PrizePanelTests()
    {
        var c = stage.Service<Container>();
        var room = Fake.Of<IBingoRoom>();
        c.BindInstance(Fake.Of<IBingoRoomManager>(("GetCurrentRoom", _ => room), ("GetRoomAssetName", _ => "0"),
            ("IsClassicRoom", _ => true), ("GetDaubingMode", _ => DaubingMode.Manual)));
        c.BindInstance(Fake.Of<IRuleSetManager>(("GetGameMode", _ => GameMode.Classic)));
        c.BindInstance(Fake.Of<Orb.Common.CurrentUser.ICurrentUserManager>(("IsCurrentPlayer", a => a[0] as string == "Anna"),
            ("Me", _ => new BasicPlayer(7, "Anna"))));
        c.BindInstance(Fake.Of<IChatManager>(("SendAnnouncement", a =>
                {
                    chat.Add((string)a[2]!);
                    return null;
                }
        ))).OnlyFor<PrizesManager>();
        c.BindInstance(Fake.Of<Orb.Common.SoundEngine.ISoundManager>(("PlayGroupSound", a =>
                {
                    calls.Add($"{a[1]}");
                    return null;
                }
        ))).OnlyFor<AssetBundleBingoSounds>();
        SoundPlayer.Clips = new AudioLibrary(Assets.Find("sounds"));
        foreach (var part in new[]
            {
                typeof(Orb.Common.Game.Mobile.PrizeConfig), typeof(PrizesLocalizationManager), typeof(WinnersManager),
                typeof(PrizesFactoryMobile), typeof(AssetBundleBingoSounds), typeof(PrizesManager)
            }) c.Bind(part);
        c.Install<Orb.Bingo.Resource.ResourceInstaller>();
        prizes = stage.Service<PrizesManager>();
        container = new Node("Prizes", stage.World.Root) { SizeDelta = new(940, 54) };
    }

    public void Dispose() => stage.Dispose();

    PrizePanel Panel => container.GetInChildren<PrizePanel>()!;
    string Pot(BingoPrizeType type) => Panel.Prizes[type].Node.Find("Pot")!.GetInChildren<Label>()!.Text;

    void Run(double seconds)
    {
        for (var t = 0.0; t < seconds; t += .1) stage.World.Step(.1);
    }

    void Win(BingoPrizeType type, params (string Name, long Coins, int Cards)[] winners) => stage.Service<IMessageSyncSender>().Send(
        new SWinnersSync
        {
            Type = type,
            Winners =
            [
                .. winners.Select(w => new SWinnersSync.WinnerSync { Name = w.Name, CoinsWon = w.Coins, NumOfCards = (sbyte)w.Cards })
            ],
        });

    [Fact]
    public async Task Pots_that_came_before_the_panel_stand_on_it()
    {
        stage.Service<IMessageSyncSender>().Send(new SPotBalanceSync
        { Balances = { [BingoPrizeType.Bingo] = [12_400_000, 5], [BingoPrizeType.Vertical] = [] } });
        await prizes.SetLayout(container);
        Assert.Equal(("1,240", "0"), (Pot(BingoPrizeType.Bingo), Pot(BingoPrizeType.Vertical)));
    }

    [Fact]
    public async Task Winners_are_told_in_the_chat_and_on_the_panel_one_prize_after_the_other()
    {
        await prizes.SetLayout(container);
        Win(BingoPrizeType.Pattern, ("Bob", 100, 1), ("<b>Eve", 100, 2), ("Cid", 101, 1));
        Win(BingoPrizeType.Horizontal, ("Anna", 500_000, 1));
        Assert.Equal(3, chat.Count);
        Assert.DoesNotContain("<b>Eve", string.Join(' ', chat));
        Assert.Equal(["won_somebody/pattern"], calls);

        var (pattern, row) = (Panel.Prizes[BingoPrizeType.Pattern], Panel.Prizes[BingoPrizeType.Horizontal]);
        Assert.Equal((100, 3, true, true), (pattern.WinValue, pattern.Winners.Count, pattern.Claimed, row.Claimed));
        string Shown() => Panel.WinnersContainer.Node.Children[0].Name;
        Assert.Equal("Bob", Shown());
        Run(6);
        Assert.Equal(("Anna", true), (Shown(), Panel.IsPlayingWinAnimation));
        Run(6);
        Assert.False(Panel.IsPlayingWinAnimation);

        // A new round knows nothing of the last one's winners, also when a pot is empty.
        prizes.ResetPrizes();
        stage.Service<IMessageSyncSender>().Send(new SPotBalanceSync());
        Assert.False(pattern.Claimed);
    }

    [Fact]
    public async Task A_prize_that_the_panel_lacks_is_only_told()
    {
        await prizes.SetLayout(container);
        Win(BingoPrizeType.ColorBingo, ("Bob", 100, 1));
        Win(BingoPrizeType.None, ("Bob", 100, 1));
        Assert.Equal((1, false), (chat.Count, Panel.IsPlayingWinAnimation));
    }

    [Fact]
    public void A_single_prize_has_the_picture_of_its_room_in_the_lobby()
    {
        var picture = Pictures.Get("icons/anchor")!;
        stage.Service<Container>().BindInstance(Fake.Of<Orb.Bingo.RoomList.Mobile.IGameModeIconsFactory>(
            ("LoadRoomListPrizeIcon", _ => Task.FromResult<Sprite?>(picture))));
        var panel = Templates.Build("PrizePanel/SinglePrize/0", container)!.Get<PrizePanel>()!;
        panel.Init(Fake.Of<IBingoRoom>(), Fake.Of<IRuleSetManager>(("GetSinglePrizeBingoPrizeType", _ => BingoPrizeType.Pattern)));
        Assert.Contains(panel.Prizes[BingoPrizeType.Pattern].Node.All<Picture>(), p => p.Sprite == picture);
    }

    [Fact]
    public async Task Another_panel_starts_without_what_waited_for_the_last_one()
    {
        await prizes.SetLayout(container);
        Win(BingoPrizeType.Pattern, ("Bob", 100, 1));
        Win(BingoPrizeType.Vertical, ("Cid", 100, 1));
        await prizes.SetLayout(container);
        Win(BingoPrizeType.Horizontal, ("Dan", 100, 1));
        Run(6);
        Assert.Equal(("Dan", false), (Panel.WinnersContainer.Node.Children[0].Name, Panel.IsPlayingWinAnimation));
    }
}
