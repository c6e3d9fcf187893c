using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Game.Kit;

// Shops and side games.
public static partial class Kit
{
    /// <summary>
    /// An awning along the upper edge of a screen, with a sign in its middle. Bulbs only while there is something to celebrate.
    /// </summary>
    public static Node Kiosk(Node parent, float signWidth, bool bulbs = false, string name = "Kiosk")
    {
        var kiosk = Group(parent, name);
        Piece(kiosk, "Awning", static (c, r) => Panel.Awning(c, r.Left - 8, r.Top - 8, r.Width + 16, 78, 46), 12, "kiosk")
            .At(0, 0, 1334, 70);
        var sign = Piece(kiosk, "Sign", (c, r) =>
        {
            if (bulbs) c.Glow(r, 16, 2, 22, Hue.Sun.A(.8f));
            Panel.Sign(c, r, 16, bolts: !bulbs);
        }, bulbs ? 36 : 12, ("kiosk sign", bulbs)).At(667 - signWidth / 2, 8, signWidth, 56).Node;
        if (bulbs) Group(sign, "Bulbs").Add<BulbsLook>().Show(Recipes.Kiosk.SignBulbs, "sign bulbs");
        return sign;
    }

    /// <summary>The dark counter at the foot of shops and side games, from 668 down.</summary>
    public static Node Counter(Node parent, float top = 668, string name = "Counter")
        => Piece(parent, name, static (c, r) => Recipes.Kiosk.Counter(c, r), 16, "counter").At(0, top, 1334, 750 - top).Node;

    /// <summary>An offer on a bright tile, 284 × 240 units or narrower.</summary>
    public static OfferTileLook OfferTile(Node parent, string icon = "coin", string name = "Offer")
        => New<OfferTileLook>(parent, name).At(0, 0, 284, 240).Build(icon);

    /// <summary>An offer of the coin shop, 230 × 506 units.</summary>
    public static CoinCardLook CoinCard(Node parent, int pile, SKColor tone, bool best = false, string name = "Offer")
        => New<CoinCardLook>(parent, name).At(0, 0, 230, 506).Build(pile, tone, best);

    /// <summary>Another offer of that shop, of the same size; its goods are painted on the stage.</summary>
    /// <param name="key">Everything on which the goods' look depends.</param>
    public static ShopCardLook ShopCard(Node parent, SKColor tone, object key, Action<SKCanvas, SKRect> goods, string icon = "",
        bool best = false, string name = "Offer")
    {
        var card = New<ShopCardLook>(parent, name).At(0, 0, 230, 506);
        card.Build(tone, best, key, goods, icon, 412);
        return card;
    }

    /// <summary>Something that the player has for a time, on the counter.</summary>
    public static PurseStatusLook PurseStatus(Node parent, string icon, string name = "Status")
        => New<PurseStatusLook>(parent, name).Build(icon);

    /// <summary>A word on a small red or sunny plate, as wide as it needs; place it with <see cref="Node.Dock"/>.</summary>
    public static Still Tag(Node parent, string text, string name = "Tag", bool sunny = false)
    {
        var tag = Piece(parent, name, (c, r) => Recipes.CoinCard.Tag(c, r, text, sunny), 0, ("tag", text, sunny));
        return tag.At(0, 0, MathF.Ceiling(Measure(text, Fonts.Small)) + 18, 22);
    }

    /// <summary>A dauber, card skin or frame on the shelf, 164 × 212 units.</summary>
    public static ItemLook Item(Node parent, string name = "Item") => New<ItemLook>(parent, name).At(0, 0, 164, 212).Build();

    /// <summary>A value under its name in a dark box: bets, lines. The value's caption is returned.</summary>
    public static Caption Value(Node parent, string label, string value, string icon = "coin", string name = "Value")
    {
        var box = Well(parent, name, 14, Hue.Sea950.A(.75f));
        Text(box, label, Fonts.Small, Hue.CreamSoft, name: "Label").Node.Dock(.5f, 1, 0, -4, 126, 17);
        var caption = Caption(box, icon, value, Fonts.Button.At(22), Hue.SunLight, iconSize: icon == "" ? 0 : 25, gap: 5);
        caption.Inside(8, 20, 8, 3);
        return caption;
    }

    /// <summary>The big button at the end of the counter, with a hint below its word.</summary>
    public static Button Go(Node parent, string text, string hint = "", Action? clicked = null, string name = "Go")
    {
        var button = BareButton<Button>(parent, ButtonHue.Green, clicked, name);
        var face = button.Node.Get<ButtonLook>()!.Face;
        Caption(face, "", text, Fonts.Button.At(hint == "" ? 25 : 24),
                new Ink(SKColors.White, Edge: ButtonHue.Green.Lip, EdgeWidth: 2, Drop: 1.6f))
            .Inside(8, hint == "" ? 0 : 5, 8, hint == "" ? 0 : 20);
        if (hint != "") Caption(face, "", hint, Fonts.Small, ButtonHue.Green.Ink, name: "Hint").Inside(8, 30, 8, 4);
        return button;
    }

    /// <summary>
    /// What a side game has to say, on a plate as wide as its words, with its middle at a point. A win has bulbs, and its coins behind
    /// their picture.
    /// </summary>
    public static MessageLook Message(Node parent, float x, float y, string text, string coins = "", string name = "Message")
    {
        var message = New<MessageLook>(parent, name).Build(coins == "" ? text : text + " " + Coins(coins), coins != "");
        message.Node.Place(x - 450, y - 29, 900, 58);
        return message;
    }

    /// <summary>An amount among other words, in a text with tags.</summary>
    public static string Coins(string amount) => $"<sprite=0> <font=\"Black\"><color=#FFE27C>{amount}</color></font>";

    /// <summary>The poster of a side game in the list of games, with its name.</summary>
    public static Button Game(Node parent, Action<SKCanvas> poster, string title, SKColor tone, bool locked = false, Action? clicked = null,
        string name = "Game")
    {
        var node = new Node(name, parent).Stretch();
        var button = node.Add<Button>();
        var ground = node.Add<Still>();
        ground.HitTarget = true;
        Light(button);
        button.LooksChanged += Light;
        var label = Text(node, title, Fonts.Strong.At(16), Hue.Cream);
        label.Node.AnchorMax = new(1, 0);
        label.Node.Pivot = new(.5f, 0);
        label.Node.SizeDelta = new(-18, 26);
        label.Node.AnchoredPosition = new(0, 4);
        button.Clicked += clicked;
        return button;

        void Light(Selectable control)
        {
            var hover = control.State is ControlState.Hover or ControlState.Pressed or ControlState.Selected;
            ground.Show((c, r) => GameTile.Ground(c, r, poster, tone, locked, hover), 24, ("game", poster, tone, locked, hover));
        }
    }
}
