using Orb.Bingo.Coins;
using Orb.Framework.Core.AssetDownloading;
using Orb.Game.Kit;
using static Orb.Game.Kit.Kit;

namespace Orb.Common.Gift;

/// <summary>
/// What the windows of all gifts hold: a picture with a headline, a few words, the sum and what the player has then, and a button.
/// </summary>
sealed class GiftSheet : Component
{
    public const float Width = 316, Height = 690;
    const float Inner = 268, Picture = 246, Least = 130, Icon = 54, Sums = 110;

    PhotoLook header = null!;
    Node standIn = null!;
    Orb.Engine.Picture gift = null!;
    Label headline = null!, title = null!, text = null!, giftLabel = null!, balanceLabel = null!;
    Node sums = null!;
    Caption credits = null!, balance = null!;
    Particles confetti = null!;

    public Button Thanks { get; private set; } = null!;

    public static GiftSheet Build(Node body)
    {
        var sheet = Group(body, "Gift").Add<GiftSheet>();
        var node = sheet.Node;
        sheet.header = Photo(node, name: "Header");
        sheet.standIn = Icon(sheet.header.Node, "gift", shadow: true, name: "StandIn").Inside(0, 26, 0, 36).Node;
        sheet.confetti = Confetti(sheet.header.Node);
        sheet.headline = Text(Sign(node, "Headline", 13, bolts: false), "", Fonts.Subtitle,
            new Ink(Hue.SunLight, Drop: 1.5f, DropColor: Hue.Sea950)).Inside(12, 0, 12);
        sheet.gift = Group(node, "Icon").Add<Orb.Engine.Picture>();
        sheet.gift.KeepAspect = true;
        sheet.title = Paragraph(node, "", Fonts.Heading.At(22), Hue.Ink, name: "Title");
        sheet.title.Upright = Upright.Middle;
        sheet.text = Paragraph(node, "", Fonts.Body, Hue.Ink);
        sheet.sums = Group(node, "Sums");
        sheet.credits = Sum(sheet.sums, true, out sheet.giftLabel, "Credits");
        sheet.balance = Sum(sheet.sums, false, out sheet.balanceLabel, "Balance");
        sheet.credits.Node.Parent!.At(0, 0, Inner + 8, 52);
        sheet.balance.Node.Parent!.At(0, 60, Inner + 8, 44);
        sheet.Thanks = Button(node, "", ButtonHue.Green, size: 24, name: "Thanks").At(4, 542, Inner - 8, 60);
        return sheet;
    }

    /// <summary>The first letter of a word that also stands within sentences.</summary>
    public static string Capital(string text) => text == "" ? "" : char.ToUpper(text[0]) + text[1..];

    public void Show(string? headline, string? title, string? text)
    {
        (this.headline.Text, this.title.Text, this.text.Text) = (headline ?? "", title ?? "", text ?? "");
        sums.Active = false;
        Arrange();
    }

    /// <param name="before">What the player had before the gift.</param>
    public void ShowSum(long credits, long before)
    {
        var your = Text("LB_EXTRA_GIFT_WINDOW_YOUR") + " ";
        (giftLabel.Text, balanceLabel.Text) = (your + Text("LB_GIFT_WINDOW_EXTRA_GIFT"), your + Text("LB_EXTRA_GIFT_WINDOW_BALANCE"));
        (this.credits.Text, balance.Text) = (CoinsExtensions.MoneyToString(credits), CoinsExtensions.MoneyToString(before + credits));
        sums.Active = true;
        Arrange();
    }

    /// <summary>Long words take their room from the picture.</summary>
    void Arrange()
    {
        var end = sums.Active ? 542 - 14 - Sums : 528;
        gift.Node.Active = title.Text != "" && gift.Sprite != null;
        float left = gift.Node.Active ? Icon + 8 : 0, tall = Math.Max(Icon, title.PreferredSize(Inner - left).Y + 6);
        float words = text.Text == "" ? 0 : text.PreferredSize(Inner).Y, name = title.Text == "" ? 0 : tall + 6,
            sign = headline.Text == "" ? 0 : 20;
        var picture = Math.Clamp(end - words - name - sign - 20, Least, Picture);
        header.At(-6, 0, Inner + 12, picture);
        var plate = headline.Node.Parent!;
        plate.Active = headline.Text != "";
        var wide = Math.Min(Inner + 4, Measure(headline.Text, headline.Style) + 50);
        plate.At((Inner - wide) / 2, picture - 27, wide, 46);
        var y = picture + sign + 12;
        gift.Node.At(-3, y + (tall - Icon) / 2, Icon, Icon);
        title.At(left, y, Inner - left, tall);
        text.At(0, y + name, Inner, Math.Max(0, end - y - name));
        sums.At(-4, end, Inner + 8, Sums);
    }

    /// <summary>
    /// The pictures come when they can; words and button don't wait for them. Until then, and without any, there is a plain gift.
    /// </summary>
    public async void Load(IAssetDownloader<Sprite> loader, string? headerImage, string? giftImage, bool? useCache = false)
    {
        var first = await Get(loader, headerImage, useCache);
        if (Destroyed) return;
        header.Sprite = first;
        standIn.Active = first == null;
        var second = await Get(loader, giftImage, useCache);
        if (Destroyed) return;
        gift.Sprite = second;
        Arrange();
    }

    static async Task<Sprite?> Get(IAssetDownloader<Sprite> loader, string? address, bool? useCache)
        => address == null ? null : (await loader.Download(address, useCache)).Data;

    /// <summary>If there are any.</summary>
    public void SendCoins() => GiftCoins.Fly(credits.Node);

    public void Celebrate() => confetti.Celebrate();
}
