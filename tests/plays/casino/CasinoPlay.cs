using Orb.Bingo.Casino;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Window.Waiting;
using Orb.Common.Client.content;
using Orb.Common.SoundEngine;
using Orb.Framework.WindowSystem;

namespace Orb.Game.Tests.Plays;

/// <summary>
/// The side games, played by pointer. The server's luck is brought about, and the balance on the screen must be the server's.
/// </summary>
public class CasinoPlay
{
    static long Coins => Service<ICurrentUserCoinsManager>().GetCoins() / 10_000;
    static CasinoGameState State => Service<ICasinoManager>().CurrentGame!.CasinoGameState;

    static void Open(Play play, string game)
    {
        play.Click("Casino");
        play.Click(game);
        play.Until(() => Service<ICasinoManager>().GameStarted, "the game");
    }

    /// <summary>In a frame, as the game itself would: what it awaits comes back to its own thread only from there.</summary>
    static void Show(int game) => MainThread.Post(() => _ = Service<ICasinoManager>().TryShowCasinoGame(game));

    static void SeeBalance(Play play, long coins, bool shownOnly = false) => play.Until(
        () => (shownOnly || Coins == coins) && play.Find("Balance")?.GetInChildren<Label>()?.Text == coins.ToString("#,##0"),
        $"{coins} coins, not {Coins} and {play.Find("Balance")?.GetInChildren<Label>()?.Text}");

    [Fact]
    public async Task Poker_keeps_what_wins_and_pays_it()
    {
        await using var play = await Play.Start();
        play.Enter("Marlene");
        play.Click("Casino");
        play.See("Video poker");
        play.Wait(1);
        Save(play, "list");
        play.Click("Video poker");
        play.See("Press Deal to play");
        play.Wait(1);
        Save(play, "poker-0");
        play.Server.Command("luck Th Jh 4c Qh Kh Ah");
        play.Click("Deal");
        play.See("Choose the cards that you want to keep");
        play.Until(() => State == CasinoGameState.DRAW, "the hand");
        SeeBalance(play, 4999);
        foreach (var card in new[] { "Card0", "Card1", "Card3", "Card4" }) play.Click(card);
        play.Wait(.5);
        Save(play, "poker-1");
        play.Click("Deal");
        play.Until(() => play.Texts().Any(t => t.StartsWith("You won")), "the win");
        play.Wait(1.5);
        Save(play, "poker-2");
        SeeBalance(play, 5799);
        play.Wait(5);
        Save(play, "poker-3");

        // A hand that was dealt waits for the player.
        play.Server.Command("luck Js Jd 4c 7h 9h 2h 3h 5c");
        play.Click("Deal");
        play.Until(() => State == CasinoGameState.DRAW, "the hand");
        play.Click("Leave");
        play.See("AllRooms");
        Open(play, "Video poker");
        play.Until(() => State == CasinoGameState.DRAW, "the same hand");
        SeeBalance(play, 5798);
        play.Click("Deal");
        SeeBalance(play, 5799);
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task Keno_pays_hits_and_sells_an_extra_ball()
    {
        await using var play = await Play.Start();
        play.Enter("Marlene");
        Open(play, "Keno");
        play.See("Pick two to six numbers");
        play.Click("Field7");
        play.Wait(.3);
        Assert.False(play.Find("Deal")!.Get<Button>()!.Interactable);
        foreach (var field in new[] { "Field18", "Field23", "Field42" }) play.Click(field);
        play.See("Press Play to draw the balls");
        Save(play, "keno-0");

        // Three of four: 8 for 1, and a ball that may make it 120.
        play.Server.Command("luck 6 17 22 0 1 2 3 10 14 19 27 33 35 38 44 49 53 58 61 65");
        play.Click("Deal");
        play.Wait(1.5);
        Save(play, "keno-1");
        play.See("Buy an extra ball or collect your win");
        play.Wait(1);
        Save(play, "keno-2");
        play.Server.Command("luck 41");
        play.Click("ExtraBall");
        SeeBalance(play, 5000 - 2 + 120);
        play.Wait(1);
        Save(play, "keno-3");
        play.See("Press Play to draw the balls");

        // What the player doesn't see to its end is his all the same.
        play.Server.Command("luck 6 17 0 1 2 3 10 14 19 27 33 35 38 44 49 53 58 61 65 70");
        play.Click("Deal");
        play.Wait(.5);
        play.Click("Leave");
        play.See("AllRooms");
        Assert.Equal(5118, Coins);
        Open(play, "Keno");
        play.Until(() => play.Texts().Any(t => t.StartsWith("You won")), "the win");
        Save(play, "keno-4");
        SeeBalance(play, 5118);
        play.Click("Clear");
        play.See("Pick two to six numbers");
        play.Click("Leave");
        Open(play, "Keno");
        play.Wait(2);
        Assert.DoesNotContain(play.Texts(), t => t == "No win this time");
        play.Click("QuickPick");
        // A draw that wins may ask for an extra ball and wait for the answer: this one hits nothing.
        var picked = ((Orb.Bingo.Casino.Keno.Keno)Service<ICasinoManager>().CurrentGame!).ActivatedFields;
        play.Server.Command("luck " + string.Join(' ', Enumerable.Range(0, 80).Except(picked).Take(20)));
        var deal = play.See("Deal").WorldBounds.Center;
        play.Drag(deal, deal, 60);
        play.See("Stop");
        play.Until(() => Service<ICasinoManager>().CurrentGame!.AutoPlayOn && State == CasinoGameState.GAME_STARTED, "the first round");
        play.Until(() => State == CasinoGameState.MOVE, "its end");
        play.Until(() => State == CasinoGameState.GAME_STARTED, "the second round");
        play.Click("Stop");
        play.See("Hold for auto");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task The_money_wheel_pays_the_field_where_it_stops()
    {
        await using var play = await Play.Start();
        play.Enter("Marlene");
        Open(play, "Money wheel");
        play.See("Choose one or more spots");
        foreach (var field in new[] { "Bet0", "Bet2", "Bet4" }) play.Click(field);
        play.Click("MoreBet");
        play.See("Press Spin to play");
        Save(play, "wheel-0");
        int twenty = Array.IndexOf(Orb.Server.MoneyWheel.Wheel, (sbyte)4), two = Array.IndexOf(Orb.Server.MoneyWheel.Wheel, (sbyte)1);
        play.Server.Command($"luck {twenty} {two}");
        play.Click("Deal");
        play.Wait(1.5);
        SeeBalance(play, 4994, shownOnly: true);
        play.Until(() => play.Texts().Any(t => t.StartsWith("You won")), "the win");
        play.Wait(1);
        Save(play, "wheel-1");
        SeeBalance(play, 4994 + 42);
        play.See("Press Spin to play");
        play.Click("Deal");
        play.See("No win this time");
        SeeBalance(play, 4994 + 42 - 6);

        // Only an answer that takes long has the player wait, whatever he asked for shortly before.
        var (game, windows) = (Service<ICasinoManager>().CurrentGame!, Service<IWindowManager>());
        game.EnableWaitingDialog(true);
        game.EnableWaitingDialog(false);
        play.Wait(.3);
        game.EnableWaitingDialog(true);
        play.Wait(.2);
        Assert.False(windows.IsOpened<WindowWaitingController>());
        play.Until(windows.IsOpened<WindowWaitingController>, "the waiting window");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task Hi_lo_lets_the_player_go_on_or_collect()
    {
        await using var play = await Play.Start();
        play.Enter("Marlene");
        Open(play, "Hi-lo");
        play.See("Press Deal to play");
        play.Click("MaxBet");

        // A red five, a black nine, a black king: 50 coins become more each time.
        play.Server.Command("luck 5h 9s Kc");
        play.Click("Deal");
        play.See("What will the next card be?");
        SeeBalance(play, 4950);
        play.Click("Higher");
        play.Click("Black");
        play.Wait(.5);
        Save(play, "hilo-0");
        play.Click("Deal");
        play.Until(() => State == CasinoGameState.COLLECTING, "a right guess");
        play.Wait(1);
        Save(play, "hilo-1");
        play.Click("Deal");
        play.Until(() => State == CasinoGameState.SELECTING, "the next card");
        play.Click("Higher");
        play.Click("Deal");
        play.Until(() => State == CasinoGameState.COLLECTING, "another right guess");
        play.Click("Collect");

        // 51 cards: 16 are black and above the five, 16 above the nine.
        long won = (long)((long)(500_000 * (.95 * 51 / 16)) * (.95 * 51 / 16));
        play.Until(() => Service<ICurrentUserCoinsManager>().GetCoins() == 49_500_000 + won, "the win");
        play.Wait(1);
        Save(play, "hilo-2");
        var coins = Coins;

        // A wrong guess ends it; leaving before any guess gives the bet back.
        play.Server.Command("luck Ah 9s 4c");
        play.Click("Deal");
        play.Until(() => State == CasinoGameState.SELECTING, "the first card");
        Assert.False(play.Find("Lower")!.Get<Button>()!.Interactable);
        play.Click("Red");
        play.Click("Deal");
        play.See("No win this time");
        play.Click("Deal");
        play.Until(() => State == CasinoGameState.SELECTING, "the first card");
        SeeBalance(play, coins - 100);
        play.Click("Leave");
        Open(play, "Hi-lo");
        SeeBalance(play, coins - 50);
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task Blackjack_splits_insures_and_keeps_an_open_hand()
    {
        await using var play = await Play.Start();
        play.Enter("Marlene");
        Open(play, "Blackjack");
        play.See("Press Deal to play");
        play.Click("MoreBet");

        // Two eights against an ace; the bank has no blackjack. Left wins with 19, right loses with 18 after a five.
        play.Server.Command("luck 8h Ac 8s 7d 3c 5d 8d");
        play.Click("Deal");
        play.See("InsuranceYes");
        play.Wait(.5);
        Save(play, "blackjack-0");
        play.Click("InsuranceYes");
        SeeBalance(play, 4997);
        play.Until(() => Ready("SplitMove"), "the split");
        play.Click("SplitMove");
        play.Until(() => Ready("HitMove") && !Ready("SplitMove"), "both hands");
        SeeBalance(play, 4995);
        Save(play, "blackjack-1");
        play.Click("HitMove");
        play.Until(() => Ready("HitMove"), "the card");
        play.Click("StandMove");
        play.Until(() => Ready("StandMove"), "the right hand");
        play.Click("StandMove");
        play.Until(() => play.Texts().Any(t => t.StartsWith("In total")), "the sum");
        Save(play, "blackjack-2");
        SeeBalance(play, 4999);
        play.See("Press Deal to play");

        // A hand that was left lies there still, even after a restart of everything.
        play.Server.Command("luck Th 6c 7s Kd 4c Td");
        play.Click("Deal");
        play.Until(() => Ready("HitMove"), "the cards");
        play.Click("Leave");
        play.See("AllRooms");
        play.Restart();
        play.SeeLobby();
        Open(play, "Blackjack");
        play.Until(() => Ready("StandMove"), "the hand");
        play.Wait(1);
        Assert.False(play.Sees("Press Deal to play"));
        Save(play, "blackjack-3");
        play.Click("DoubleMove");
        play.Until(() => play.Texts().Any(t => t.StartsWith("You won")), "the win");
        SeeBalance(play, 5003);
        play.See("Press Deal to play");

        // Blackjack pays 3 to 2, and the bank's ends the hand at once.
        play.Server.Command("luck Ah 6c Ks Kd Th Ks 9s Ad");
        play.Click("Deal");
        SeeBalance(play, 5006);
        play.See("Press Deal to play");
        play.Click("Deal");
        play.See("The bank has blackjack");
        play.See("Press Deal to play");
        SeeBalance(play, 5004);
        Assert.Empty(play.Failures);

        bool Ready(string move) => play.Find(move)?.Get<Button>() is { Interactable: true };
    }

    [Fact]
    public async Task A_kept_hand_keeps_its_stake_whatever_is_bet_elsewhere()
    {
        static string? Bet(Play play) => play.Find("Bet")?.All<Label>().Last().Text;
        await using var play = await Play.Start();
        play.Enter("Marlene");
        Open(play, "Blackjack");
        play.Wait(1.5);
        for (var i = 0; i < 3; i++) play.Click("MoreBet");
        var stake = Bet(play);
        play.Server.Command("luck Th 9s 6c 5h 5c 5d");
        play.Click("Deal");
        play.Until(() => play.Find("HitMove")?.Get<Button>() is { Interactable: true }, "the hand");
        play.Click("Leave");
        play.See("AllRooms");
        Open(play, "Video poker");
        play.Wait(1.5);
        play.Click("MaxBet");
        play.Wait(.5);
        Assert.NotEqual(stake, Bet(play));
        play.Click("Leave");
        play.See("AllRooms");
        Open(play, "Blackjack");
        play.Until(() => Bet(play) == stake, "the stake of the hand");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task The_next_player_finds_nothing_of_the_last_one()
    {
        static string? Shown(Play play, string name) => play.Find(name)?.All<Label>().Last().Text;
        await using var play = await Play.Start();
        play.Enter("Marlene");
        Open(play, "Keno");
        play.See("Pick two to six numbers");
        play.Click("Field7");
        play.Click("Field18");
        play.Click("MoreBet");
        play.Server.Command("luck 6 17 0 1 2 3 10 14 19 27 33 35 38 44 49 53 58 61 65 70");
        play.Click("Deal");
        play.Until(() => Shown(play, "LastWin") == "28", "the win");
        play.Click("Leave");
        play.See("AllRooms");
        Open(play, "Mini slots");
        play.See("Spin");
        play.Click("MaxBet");
        play.Until(() => Shown(play, "Bet") == "50", "the highest bet");
        play.Click("Leave");
        play.See("AllRooms");

        Service<Orb.Bingo.Login.ILoginManager>().Logout();
        play.Click("Yes");
        play.ChooseName("Bob");
        play.Until(() => Service<Orb.Bingo.CurrentUser.ICurrentUserManager>().Name == "Bob", "Bob to be in");
        play.SeeLobby();
        Open(play, "Keno");
        play.See("Pick two to six numbers");
        play.Until(() => (Shown(play, "LastWin"), Shown(play, "Bet")) == ("- -", "1"), "a game without a past");
        play.Click("Leave");
        play.See("AllRooms");
        Open(play, "Mini slots");
        play.Until(() => Shown(play, "Bet") == "1", "the lowest bet");
        Assert.Empty(play.Failures);
    }

    static float RoundVolume
        => Service<ISoundManager>().PlayGroupSound(AudioGroup.SfxBingo, SoundPlayer.Clips.Find("audio/common/ui/press")!)!.volume;

    [Fact]
    public async Task A_side_game_is_played_beside_the_cards()
    {
        await using var play = await Play.Start();
        play.Enter("Marlene");
        play.Click("Join");
        play.Until(() => Service<ContentPane>().IsScreenGameVisible, "the game screen");
        play.Until(
            () => Service<Orb.Bingo.Game.ScreenGameMobile>().View is Orb.Bingo.Game.ScreenGameMobileView { SidePanel: var panel }
                && panel.Header(Orb.Common.Game.TabType.Casino) != null, "the tab");
        var tab =
            ((Orb.Bingo.Game.ScreenGameMobileView)Service<Orb.Bingo.Game.ScreenGameMobile>().View!).SidePanel.Header(Orb.Common.Game.TabType
                .Casino)!;
        play.Until(() =>
        {
            play.Click(tab.Node);
            return tab.Selected;
        }, "the open tab");
        play.See("Hi-lo");
        play.Wait(.5);
        Save(play, "tab");
        play.Click("Hi-lo");
        play.See("Press Deal to play");
        play.Click("Deal");
        play.Until(() => State == CasinoGameState.SELECTING, "the first card");
        play.Click("Leave");
        play.Until(() => Service<ContentPane>().IsScreenGameVisible, "the cards again");
        play.Click("Mini slots");
        play.Until(() => play.Sees("Confirm") || play.Sees("Spin"), "the slot machine");
        if (play.Sees("Confirm")) play.Click("Confirm");
        play.Click("Spin");
        Save(play, "tab-slots");
        play.Click("Leave");
        play.Until(() => Service<ContentPane>().IsScreenGameVisible, "the cards after the slot machine");

        // The round is silent beside a game, however that ends.
        play.Click("Hi-lo");
        play.See("Press Deal to play");
        play.Until(() => RoundVolume == 0, "silence");
        play.Server.Command("drop");
        play.Until(() => !Service<ICasinoManager>().GameStarted, "the end of hi-lo");
        play.Click("OK");
        play.Until(() => RoundVolume > 0 && Service<ContentPane>().IsScreenGameVisible, "the round's sounds");
        play.Click("Leave");
        play.SeeLobby();
        play.See("AllRooms");

        // A lost connection closes the game and costs nothing.
        Open(play, "Video poker");
        play.See("Press Deal to play");
        play.Click("Deal");
        play.Until(() => State == CasinoGameState.DRAW, "the hand");
        play.Server.Command("drop");
        play.Until(() => !Service<ICasinoManager>().GameStarted, "the end of the game");
        play.See("The connection was lost, and your game has closed. What was open there is kept for you.");
        play.Click("OK");
        play.SeeLobby();
        Open(play, "Video poker");
        play.Until(() => State == CasinoGameState.DRAW, "the same hand");
        play.Click("Leave");
        play.See("AllRooms");

        // Opened between two screens, it still leads back to one.
        Service<ContentPane>().DisableScreens();
        Show(1);
        play.Until(() => Service<ICasinoManager>().GameStarted, "keno");
        play.Click("Leave");
        play.See("AllRooms");
        Assert.Empty(play.Failures);
    }

    [Theory, InlineData(SystemLanguage.German), InlineData(SystemLanguage.Spanish), InlineData(SystemLanguage.French)]
    public async Task Every_word_has_room(SystemLanguage language)
    {
        var (before, texts) = (Device.Current,
            Orb.Framework.Localization.Params.Storage.LocalizationStorage.ReadLanguage(Device.CodeOf(language))!);
        Device.Current = before with { Language = language };
        try
        {
            await using var play = await Play.Start();
            play.Click(texts["LB_PRIVACY_POLICY_ACCEPT"]);
            play.Click(texts["LB_I_NEW_USER"]);
            play.See(texts["LB_ENTER_USERNAME"]);
            play.Type("Annabel");
            play.Press(Key.Enter);
            play.SeeLobby();
            var cut = new HashSet<string>();
            foreach (var game in Enumerable.Range(1, 5))
            {
                play.Until(() => play.World.Input.Enabled && !Service<ICasinoManager>().GameStarted, "the lobby");
                Show(game);
                play.Until(() => Service<ICasinoManager>().GameStarted, "the game");
                play.Wait(1.5);
                cut.UnionWith(play.World.Root.All<Label>().Where(l => l.TextLayout.Shortened).Select(l => $"{game}: {l.Text}"));
                Save(play, $"{Device.CodeOf(language)}-{game}");
                play.Click("Leave");
            }
            Assert.Empty(cut);
            Assert.Empty(play.Failures);
        }
        finally { Device.Current = before; }
    }
}
