using Orb.Bingo.BingoParty;
using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Common.Client.content;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Tests.Client;
using R3;

namespace Orb.Game.Tests.Bingo.Rooms;

public sealed class PartyTests : IDisposable
{
    readonly ClientStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Whoever_stays_after_a_party_is_not_asked_again_there()
    {
        var room = Fake.Of<IBingoRoom>(("IsPartyBingo", _ => true));
        var game = Fake.Of<IGameManager>(("BoughtCardsCount", _ => new ReactiveProperty<int>()));
        var parties = new BingoPartyManager(new() { NextRoundIsPartyBingoWindowDelay = 1 }, (IWindowManager)(object)stage.Windows,
            stage.Service<ILocalizationManager>(), Fake.Of<IBingoRoomManager>(("GetCurrentRoom", _ => room)), new(() => new Playing()),
            new(() => game), new(() => null!));

        Party();
        stage.Windows.Press("LB_STAY_HERE");
        Party();
        Assert.Single(stage.Windows.Notices);
        room = Fake.Of<IBingoRoom>(("IsPartyBingo", _ => true));
        Party();
        Assert.Equal(2, stage.Windows.Notices.Count);

        // The next player on this device hasn't said anything yet.
        stage.Windows.Press("LB_STAY_HERE");
        parties.Clear();
        Party();
        Assert.Equal(3, stage.Windows.Notices.Count);

        void Party()
        {
            Delay.Call(0, () => _ = parties.ShowNextRoundIsPartyBingoWindow());
            for (var t = 0; t < 12; t++) stage.World.Step(.25);
        }
    }

    sealed class Playing : ContentPane
    {
        protected override ContentPaneView CreateView(params object?[] parameters) => ContentPaneView.Create<ContentPaneView>();
        public override bool IsScreenGameVisible => true;
    }
}
