using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Savings;
using Orb.Bingo.Savings.Mobile;
using Orb.Framework.WindowSystem;
using Orb.Game.Tests.Client;
using Orb.Game.Tests.Net;
using Orb.Game.Tests.Ui;

namespace Orb.Game.Tests.Bingo.Round;

public class SavingsTests
{
    [Fact]
    public void The_savings_are_what_the_server_says_and_go_with_the_player()
    {
        using var server = new FakeServer();
        foreach (var part in new[] { typeof(SavingsManager), typeof(SSavingsBalanceSyncHandler) }) server.Container.Bind(part);
        server.Container.Start();
        var savings = server.Container.Resolve<SavingsManager>();
        var told = 0;
        savings.SavingDepositUpdated += _ => told++;
        for (var i = 0; i < 2; i++) server.Say(new Msg.LongM { MessageId = Protocol.S_SAVINGS_BALANCE, Value = 400 });
        Assert.Equal((400, 2), (savings.SavingBalance, told));
        savings.Clear();
        Assert.Equal(0, savings.SavingBalance);
    }

    [Theory]
    [InlineData(null, 600)]
    [InlineData(1f, 1000)]
    [InlineData(.75f, 750)]
    [InlineData(0f, 100)]
    public void The_wallet_leaves_at_least_a_tenth_to_play_with(float? knob, long kept)
    {
        var set = 0L;
        using var stage = new WindowStage(container =>
        {
            container.BindWindow<WindowSavingWalletController>("Profile/SavingWalletView");
            container.BindInstance(Fake.Of<ICurrentUserCoinsManager>(("GetCoins", _ => 600L)));
            container.BindInstance(Fake.Of<ISavingsManager>(("SavingBalance", _ => 400L), ("SetPlayBalance", a =>
            {
                set = (long)a[0]!;
                return null;
            }
            )));
        });
        stage.Windows.Open<WindowSavingWalletController>();
        stage.Run();
        var window = stage.World.Root.GetInChildren<WindowSavingWalletView>()!.Node;
        if (knob is { } share) window.GetInChildren<Slider>()!.Value = share;
        stage.Click(window.All<Button>().Single(b => b.Name == "Confirm").Node);
        Assert.Equal(kept, set);
        Assert.Empty(stage.Failures);
    }
}
