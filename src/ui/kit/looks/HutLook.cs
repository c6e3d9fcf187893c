using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>
/// A room of the lobby as a beach hut of 232 × 470 units. All of it is the join button; its door says so, or tells why one must wait.
/// Nearly everything that stands still is one kept picture, so that many huts can move at once.
/// </summary>
public sealed class HutLook : Component
{
    HutTheme theme = HutTheme.Mint;
    RoomState state;
    string text = "", time = "";
    bool focused, shining, opening, tall, video, pot = true;
    Still front = null!, grey = null!, glow = null!;
    BulbsLook bulbs = null!;
    ShineLook shine = null!;
    ButtonLook button = null!;
    Caption say = null!, reason = null!;
    Label clockText = null!;
    Node facts = null!, clock = null!, mat = null!, lockPlace = null!;

    public Button Join { get; private set; } = null!;
    public Button Info { get; private set; } = null!;

    /// <summary>The icon in the gable.</summary>
    public PictureLook Badge { get; private set; } = null!;
    public Caption Price { get; private set; } = null!;
    public Caption Players { get; private set; } = null!;
    public Caption Friends { get; private set; } = null!;
    public Caption Vouchers { get; private set; } = null!;

    /// <summary>The line about the jackpot; without it the window is higher.</summary>
    public Node Pot { get; private set; } = null!;
    public Label PotTitle { get; private set; } = null!;
    public Label Jackpot { get; private set; } = null!;
    public BarLook Fill { get; private set; } = null!;

    /// <summary>The button, or the mat with the reason why there is none.</summary>
    public Node Door { get; private set; } = null!;

    /// <summary>The grey look of a locked hut, and its padlock.</summary>
    public Node Veil => grey.Node;
    public Node Padlock { get; private set; } = null!;
    public Node Shackle { get; private set; } = null!;

    public HutTheme Theme { get => theme; set { if (SetField(ref theme, value)) Dress(); } }
    public RoomState State
    {
        get => state;
        set
        {
            if (state == value && !opening) return;
            (state, opening) = (value, false);
            Dress();
        }
    }
    public bool HasPot { get => pot; set { if (SetField(ref pot, value)) Dress(); } }

    /// <summary>The window stays high even so: the jackpot stands elsewhere.</summary>
    public bool Tall { get => tall; set { if (SetField(ref tall, value)) Dress(); } }

    /// <summary>What the door says.</summary>
    public string Text { get => text; set { if (SetField(ref text, value)) Say(); } }

    /// <summary>A countdown beside it; empty for none.</summary>
    public string Time { get => time; set { if (SetField(ref time, value)) Say(); } }

    /// <summary>A video comes before the room.</summary>
    public bool Video { get => video; set { if (SetField(ref video, value)) Say(); } }

    /// <summary>The chosen hut glows, and lamps run along its roof. That under the pointer is chosen by itself.</summary>
    public bool Focused
    {
        get => focused;
        set
        {
            focused = value;
            Light();
        }
    }

    /// <summary>Draws the eye to something new.</summary>
    public bool Shining
    {
        get => shining;
        set
        {
            shining = value;
            Light();
        }
    }

    /// <summary>Whether one can go in and wait, if not play at once.</summary>
    bool Inviting => state is RoomState.Play or RoomState.OpensIn or RoomState.Soon or RoomState.Started;

    /// <summary>The colours of a locked hut come back below its grey look, which can be taken away then.</summary>
    public void Open()
    {
        opening = true;
        Dress();
    }

    public HutLook Build()
    {
        glow = Kit.Piece(Node, "Glow", static (c, _) => Hut.Glow(c), 40, "hut glow");
        front = Kit.Piece(Node, "Front", Nothing);
        grey = Kit.Piece(Node, "Veil", Nothing);
        Badge = Kit.Icon(Node, "ball").Centred(Hut.Width / 2, 58, 23);
        Price = Kit.Caption(Node, "coin", "", Fonts.Amount.At(29), Hue.SunLight, iconSize: 36, gap: 6, name: "Price");
        Facts();
        bulbs = new Node("Bulbs", Node).Stretch().Add<BulbsLook>().Show(static (c, _, step) => Hut.Bulbs(c, step), "hut");
        shine = new Node("Shine", Node).Stretch().Add<ShineLook>();
        shine.Within = Hut.Outline;
        lockPlace = Kit.Group(Node, "Lock");
        Padlock = Kit.Group(lockPlace, "Padlock");
        Shackle = Kit.Piece(Padlock, "Shackle", static (c, _) => Hut.Shackle(c), 4, "shackle").Node;
        Kit.Piece(Padlock, "Lock", static (c, _) => Hut.Lock(c), 4, "padlock");
        Entrance();
        Info = Kit.IconButton(Node, "info", ButtonHue.DarkBlue, round: true, fill: .8f, name: "Info").At(Hut.Width - 49, 101, 30, 30);
        Dress();
        return this;

        static void Nothing(SKCanvas c, SKRect r) { }
    }

    void Facts()
    {
        var width = Hut.Facts.Width;
        facts = Kit.Group(Node, "Facts");
        Caption Fact(string icon) => Kit.Caption(facts, icon, "", Fonts.Label, Hue.Ink, Align.Center, 25, 4, icon);
        (Players, Friends, Vouchers) = (Fact("players"), Fact("friends"), Fact("ticket"));
        Spread();
        Pot = Kit.Group(facts, "Jackpot");
        PotTitle = Kit.Text(Pot, "Jackpot", Fonts.Small, Hue.InkSoft, Align.Left, "Title").At(11, 49, 52, 24);
        Jackpot = Kit.Text(Pot, "", Fonts.Label.At(14), Hue.Ink, Align.Right, "Amount").At(64, 49, width - 75, 24);
        Fill = Kit.Bar(Pot, 0).At(10, 79, width - 34, 17);
        Kit.Icon(Pot, "chest").Centred(width - 23, 86, 32);
    }

    /// <summary>Shows or hides who is there, friends or vouchers; those that show share the line.</summary>
    public void Show(Caption fact, bool shown)
    {
        if (fact.Node.Active == shown) return;
        fact.Node.Active = shown;
        Spread();
    }

    void Spread()
    {
        Caption[] all = [Players, Friends, Vouchers], shown = [.. all.Where(f => f.Node.Active)];
        var width = (Hut.Facts.Width - 12) / shown.Length;
        for (var i = 0; i < shown.Length; i++) shown[i].At(6 + i * width, 10, width, 26);
    }

    void Entrance()
    {
        Node.Add<HitArea>();
        Join = Node.Add<Button>();
        Door = new Node("Door", Node).Place(20, 392, Hut.Width - 40, 58);
        button = new Node("Join", Door).Stretch().Add<ButtonLook>();
        say = Kit.Caption(button.Face, "", "", Fonts.Button, ButtonHue.Green.Ink, gap: 6);
        clock = Kit.Piece(button.Face, "Timer", static (c, r) => c.Round(r, 10, ButtonHue.Green.Lip.A(.85f)), 0, "door timer").Node;
        clock.Dock(1, .5f, -9, 0, 53, 33);
        clockText = Kit.Text(clock, "", Fonts.Strong, Hue.SunLight).Inside(4, 0, 4);
        mat = Kit.Well(Door, "Mat", 14, Hue.Sea900);
        reason = Kit.Caption(mat, "clock", "", Fonts.Strong, Hue.Cream, iconSize: 29).Inside(10, 0, 10);
    }

    protected override void OnWake() => Join.LooksChanged += _ => Light();

    void Light()
    {
        var chosen = focused || Join.State is ControlState.Hover or ControlState.Pressed or ControlState.Selected;
        glow.Node.Active = chosen;
        bulbs.Node.Active = shining || chosen && state != RoomState.Locked;
        shine.Node.Active = shining;
        mat.Place(0, Join.State == ControlState.Pressed ? 7 : 4, Hut.Width - 40, 50);
        button.State = Join.State switch
        {
            ControlState.Pressed => ButtonState.Pressed,
            ControlState.Hover or ControlState.Selected => ButtonState.Hover,
            _ => ButtonState.Normal
        };
    }

    /// <summary>Huts of one price share the picture of their front, but for a few states.</summary>
    RoomState Grounds => state is RoomState.Maintenance or RoomState.Full or RoomState.VipOnly ? state : RoomState.Play;

    void Dress()
    {
        var (look, plain, locked, low) = (theme, Grounds, state == RoomState.Locked, tall || !pot);
        front.Show((c, _) => Hut.Front(c, look, plain, low), 24, (look, plain, low));
        front.Node.Active = !locked || opening;
        grey.Show((c, _) => Hut.Front(c, look, RoomState.Locked, low), 24, (look, RoomState.Locked, low));
        grey.Node.Active = lockPlace.Active = locked;

        var down = low ? Hut.Taller : 0;
        Price.Node.Place(Hut.Price.Left + 6, Hut.Price.Top + down, Hut.Price.Width - 12, Hut.Price.Height);
        Price.Ink = locked && !opening ? Hue.Sea200 : Hue.SunLight;
        facts.Place(Hut.Facts.Left, Hut.Facts.Top + (low ? down + 4 : 0), Hut.Facts.Width, Hut.Facts.Height - down);
        Pot.Active = pot;
        lockPlace.Place(Hut.Width / 2 - 29, Hut.Window.MidY - 41 + down / 2, 58, 58);

        (button.Node.Active, mat.Active) = (Inviting, !Inviting);
        button.Colour = state == RoomState.Play ? ButtonHue.Green : ButtonHue.Blue;
        Light();
        reason.Icon = state switch
        {
            RoomState.Locked => "star",
            RoomState.NotEnoughCoins or RoomState.TooManyCoins => "coins",
            RoomState.VipOnly => "vip",
            RoomState.Full => "players",
            _ => "settings"
        };
        Say();
    }

    void Say()
    {
        if (!Inviting)
        {
            reason.Text = text;
            return;
        }
        var timed = time != "" && state == RoomState.Play;
        clock.Active = timed;
        clockText.Text = time;
        if (state != RoomState.Play)
        {
            say.Icon = state == RoomState.Started ? "ball" : "clock";
            say.Text = time == "" ? text : text + " " + time;
            say.Style = Fonts.Button.At(17);
            say.Align = Align.Center;
            say.Inside(8, 0, 8);
            return;
        }
        say.Icon = video ? "video" : "";
        say.Text = text;
        say.Style = Fonts.Button.At(video ? 18 : timed ? 21 : 23);
        say.Align = timed ? Align.Left : Align.Center;
        say.Inside(timed ? 16 : 12, 0, timed ? 66 : 12);
    }
}
