// Types tell screens apart. Each exists once and is compared by identity; its class tells which panel holds its screen.

namespace Orb.Common.Client.content.screens
{
    public class ScreenType2(string name)
    {
        readonly string _name = name;

        public static readonly ScreenType2 MAIN = new("MAIN");
        public override string ToString() => _name;
    }
}

namespace Orb.Common.Client.content.screens.main
{
    public class MainScreenType(string name) : ScreenType2(name)
    {
        public static readonly MainScreenType LOBBY = new("LOBBY"), GAME = new("GAME"), CASINO = new("CASINO"), EVENT = new("EVENT"),
            LIVE = new("LIVE"), TUTORIAL = new("TUTORIAL");
    }
}

namespace Orb.Common.Client.content.screens.main.casino
{
    public class CasinoScreenType(string name) : MainScreenType(name)
    {
        public static readonly CasinoScreenType KENO = new("KENO"), VIDEO_POKER = new("VIDEO_POKER"), HI_LO = new("HI_LO"),
            BLACKJACK = new("BLACKJACK"), MONEY_WHEEL = new("MONEY_WHEEL"), SLOTS = new("SLOTS");
    }
}

namespace Orb.Bingo.LiveBingo
{
    public class LiveScreenType(string name) : Orb.Common.Client.content.screens.ScreenType2(name)
    {
        public static readonly LiveScreenType LIVE = new("LIVE");
    }
}
