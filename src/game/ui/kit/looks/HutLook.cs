using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>A room of the lobby as a beach hut of 232 × 470 units. The mat before its door is the join button, or tells why there is none.</summary>
public sealed class HutLook : Component
{
    SKColor wall = Hue.Hex(0x54C4B0), roof = Hue.Hex(0x17706B);
    RoomState state;
    string art = "room-castle", door = "";
    bool focused;
    Still? body, window;
    PictureLook? badge;
    BulbsLook? bulbs;
    Caption? price, players, friends, vouchers, reason;
    Label? jackpot, joinText, clockText;
    Node? mat, clock;

    public Button Join { get; private set; } = null!;
    public Button Info { get; private set; } = null!;
    public BarLook Fill { get; private set; } = null!;

    public string Price { set => price!.Text = value; }
    public string Players { set => players!.Text = value; }
    public string Friends { set => friends!.Text = value; }
    public string Vouchers { set => vouchers!.Text = value; }
    public string Jackpot { set => jackpot!.Text = value; }

    /// <summary>The view through the window: a picture of the art folder.</summary>
    public string Art { get => art; set { if (art == value) return; art = value; Dress(); } }

    /// <summary>One colour of wall and roof for each price.</summary>
    public void Paint(SKColor walls, SKColor boards) { (wall, roof) = (walls, boards); Dress(); }

    /// <summary>The chosen hut shines, and lamps run along its roof.</summary>
    public bool Focused { get => focused; set { if (focused == value) return; focused = value; Dress(); } }

    /// <summary>What the door says: the label of the button, with a timer beside it if there is one, or the reason why it is shut.</summary>
    public void Door(RoomState what, string text, string timer = "")
    {
        (state, door) = (what, text);
        clockText!.Text = timer;
        Dress();
    }

    public HutLook Build()
    {
        body = Kit.Piece(Node, "Body", Nothing);
        bulbs = new Node("Bulbs", Node).Stretch().Add<BulbsLook>().Show(static (c, _, step) => Hut.Bulbs(c, step), "hut");
        badge = Kit.Icon(Node, "ball").Centred(Hut.Width / 2, 58, 23);
        window = Kit.Piece(Node, "Window", Nothing).At(26, 106, Hut.Width - 52, 128);
        Info = Kit.IconButton(Node, "info", ButtonHue.DarkBlue, round: true, fill: .8f, name: "Info").At(Hut.Width - 49, 101, 30, 30);
        var plate = Kit.Sign(Node, "Price", bolts: false).At(38, 214, Hut.Width - 76, 50);
        price = Kit.Caption(plate, "coin", "", Fonts.Amount.At(29), Hue.SunLight, iconSize: 36, gap: 6).Inside(6, 0, 6);
        Facts(Kit.Paper(Node, "Facts", 12).At(22, 274, Hut.Width - 44, 108));

        Join = Kit.Button(Node, "", ButtonHue.Green, name: "Join").At(20, 392, Hut.Width - 40, 58);
        var face = Join.Node.Get<ButtonLook>()!.Face;
        joinText = Kit.Text(face, "", Fonts.Button.At(23), ButtonHue.Green.Ink);
        clock = Kit.Piece(face, "Timer", static (c, r) => c.Round(r, 10, ButtonHue.Green.Lip.A(.85f)), 0, "door timer").Node;
        clock.Dock(1, .5f, -9, 0, 53, 33);
        clockText = Kit.Text(clock, "", Fonts.Strong, Hue.SunLight).Inside(4, 0, 4);
        mat = Kit.Well(Node, "Mat", 14, Hue.Sea900).At(20, 396, Hut.Width - 40, 50);
        reason = Kit.Caption(mat, "clock", "", Fonts.Strong, Hue.Cream, iconSize: 29).Inside(10, 0, 10);
        Dress();
        return this;

        static void Nothing(SKCanvas c, SKRect r) { }
    }

    void Facts(Node paper)
    {
        var width = Hut.Width - 44;
        Caption Fact(string icon, float x, float w, Align align) => Kit.Caption(paper, icon, "", Fonts.Label, Hue.Ink, align, 25, 4, icon).At(x, 10, w, 26);
        players = Fact("players", 10, 62, Align.Left);
        friends = Fact("friends", 72, 50, Align.Center);
        vouchers = Fact("ticket", width - 66, 56, Align.Right);
        Kit.Piece(paper, "Line", static (c, r) => c.Round(r, 0, Hue.Paper300), 0, "line").At(10, 43.25f, width - 20, 1.5f);
        Kit.Text(paper, "Jackpot", Fonts.Small, Hue.InkSoft, Align.Left).At(11, 49, 52, 24);
        jackpot = Kit.Text(paper, "", Fonts.Label.At(14), Hue.Ink, Align.Right).At(64, 49, width - 75, 24);
        Fill = Kit.Bar(paper, 0).At(10, 79, width - 34, 17);
        Kit.Icon(paper, "chest").Centred(width - 23, 86, 32);
    }

    void Dress()
    {
        if (reason == null) return;
        var locked = state is RoomState.Locked or RoomState.Maintenance;
        var (w, r, lit, view) = (wall, roof, focused, art);
        body!.Show((c, _) => Hut.Body(c, w, r, lit, locked), lit ? 44 : 24, (w, r, lit, locked));
        bulbs!.Node.Active = lit;
        badge!.Source = "icons/" + (locked ? "lock" : state == RoomState.VipOnly ? "vip" : "ball");
        window!.Show((c, box) => Hut.Window(c, box, view, locked), 12, (view, locked));
        price!.Ink = locked ? Hue.Sea200 : Hue.SunLight;

        var open = state is RoomState.Play or RoomState.PlayTimer;
        Join.Node.Active = open;
        mat!.Active = !open;
        if (!open)
        {
            reason.Icon = state switch { RoomState.Locked => "star", RoomState.Started => "ball", RoomState.VipOnly => "vip", RoomState.NotEnoughCoins => "coins", _ => "clock" };
            reason.Text = door;
            return;
        }
        var timed = clockText!.Text != "";
        clock!.Active = timed;
        (joinText!.Text, joinText.Style, joinText.Align) = (door, Fonts.Button.At(timed ? 21 : 23), timed ? Align.Left : Align.Center);
        joinText.Inside(timed ? 16 : 12, 0, timed ? 66 : 12);
    }
}
