using Orb.Bingo.Avatar;
using Orb.Bingo.Coins;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Shop.Data.Entities.Types;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.GameItemsShop;

/// <summary>An item seen closely: its picture, what there is to know of it, and what can be done.</summary>
public class DetailedItemView : RectTransformPanel
{
    /// <summary>No kind of play money.</summary>
    const long RealMoney = 0;
    const float Width = 328, Height = 482, Row = 58;

    static readonly string[] infoIcons = ["", "team", "collection", "bolt", "vip", "crown"];

    PictureLook infoIcon = null!;
    Label info = null!;
    Node infoGround = null!;
    Caption inUse = null!;
    Button action = null!, coins = null!, booklets = null!, money = null!;
    Still coinsSale = null!, bookletsSale = null!;
    Sprite? boosterIcon, eventIcon;
    AvatarView? avatar;
    DetailedItemModel model = new();

    /// <summary>With a kind of play money.</summary>
    public event Action<long>? OnBuyAction;
    public event Action? OnVipAction, OnSelectAction, OnCollectionAction, OnClaimAction;

    public WareLook Tile { get; private set; } = null!;

    /// <summary>The item's name; the window shows it.</summary>
    public string Title => model.Title;

    /// <summary>The player, for frames.</summary>
    public AvatarView Avatar => avatar ??= Tile.AddAvatar();

    /// <summary>328 × 482 units.</summary>
    public static DetailedItemView Build(Node parent)
    {
        var node = new Node("Item", parent);
        var view = node.Add<DetailedItemView>();
        view.Tile = Kit.Ware(node, .9f);
        view.infoGround = Kit.Piece(node, "Info", static (c, r) => c.Round(r, 12, Hue.Paper200), 0, "item info").Node;
        view.infoIcon = Kit.Icon(view.infoGround, "team").Centred(30, 30, 38);
        view.info = Kit.Paragraph(view.infoGround, "", Fonts.Label, Hue.Ink).At(58, 0, 262, 60);
        view.info.Upright = Upright.Middle;
        view.action = Kit.Button(node, "", size: 24, clicked: view.Press, name: "Action");
        view.inUse = Kit.Caption(node, "check", "", Fonts.Heading.At(24), ButtonHue.Orange.Text, iconSize: 34, name: "In use");
        view.coins = Kit.Button(node, "", ButtonHue.Green, () => view.OnBuyAction?.Invoke(PlayMoneyType.Coins), "coin", 26,
            "Buy with coins");
        view.booklets = Kit.Button(node, "", ButtonHue.Blue, () => view.OnBuyAction?.Invoke(PlayMoneyType.Booklet), "booklet", 26,
            "Buy with booklets");
        view.money = Kit.Button(node, "", ButtonHue.Green, () => view.OnBuyAction?.Invoke(RealMoney), size: 26, name: "Buy with money");
        view.coinsSale = Sale(view.coins);
        view.bookletsSale = Sale(view.booklets);
        return view;

        static Still Sale(Button on) => Kit.Piece(on.Node, "Sale", static (_, _) => { });
    }

    void Press()
    {
        switch (model.ItemMode)
        {
            case ShopItemMode.SELECT or ShopItemMode.SELECT_FOR_VIP or ShopItemMode.SELECT_FOR_SVIP or ShopItemMode.INVITE:
                OnSelectAction?.Invoke(); break;
            case ShopItemMode.CLAIM: OnClaimAction?.Invoke(); break;
            case ShopItemMode.LOCKED_BY_VIP or ShopItemMode.LOCKED_BY_SVIP: OnVipAction?.Invoke(); break;
            case ShopItemMode.LOCKED_BY_COLLECTION: OnCollectionAction?.Invoke(); break;
        }
    }

    public void ApplyModel(DetailedItemModel shown)
    {
        model = shown;
        (Tile.Ribbon, Tile.Locked) = ((ItemRibbon)model.ItemType, model.ItemMode.IsLocked());
        foreach (var thing in Tile.Thing.Children) thing.Active = false;
        if (Tile.Thing.Get<Picture>() is { } picture) picture.Sprite = null;
        infoGround.Active = model.InfoLabel != "";
        info.Text = model.InfoLabel;
        infoIcon.Source = model.ItemType == RibbonType.None ? "" : "icons/" + infoIcons[(int)model.ItemType];
        DressEvent();

        var buys = model.ItemMode is ShopItemMode.BUY or ShopItemMode.BUY_FOR_VIP or ShopItemMode.BUY_FOR_SVIP;
        var active = model.ItemMode == ShopItemMode.ACTIVE;
        (action.Node.Active, inUse.Node.Active) = (!buys && !active && model.ItemMode != ShopItemMode.NONE, active);
        var (text, hue, icon) = model.ItemMode.Describe(model);
        if (active) inUse.Text = text;
        action.Node.Get<ButtonLook>()!.Colour = hue;
        (action.Caption().Text, action.Caption().Icon, action.Interactable) = (text, icon, model.ItemMode != ShopItemMode.LOCKED_BY_LEVEL);

        (coins.Node.Active, booklets.Node.Active) = (buys && model.CoinsPrice > 0, buys && model.BookletPrice > 0);
        money.Node.Active = buys && model.MoneyPrice != "";
        money.Caption().Text = model.MoneyPrice;
        coins.Caption().Text = CoinsExtensions.MoneyToString(Math.Max(0, model.CoinsPrice));
        booklets.Caption().Text = $"{model.BookletPrice}";
        Arrange();
        ShowSale(coinsSale, model.CoinsPrice, model.CoinsPriceBeforeSale);
        ShowSale(bookletsSale, model.BookletPrice, model.BookletPriceBeforeSale);
    }

    /// <summary>From the foot upwards; the picture has the room that is left.</summary>
    void Arrange()
    {
        var foot = Height;
        foreach (var row in (Component[])[money, booklets, coins, action, inUse])
        {
            if (!row.Node.Active) continue;
            row.At(0, foot - Row, Width, Row);
            foot -= Row + 10;
        }
        if (infoGround.Active) infoGround.At(0, foot -= 68, Width, 60);
        Tile.At(0, 0, Width, foot - 12);
    }

    /// <summary>How much less it costs than before.</summary>
    static void ShowSale(Still tag, long price, long before)
    {
        tag.Node.Active = before > price && price > 0;
        if (!tag.Node.Active) return;
        var text = $"-{(before - price) * 100 / before}%";
        tag.Show((c, r) => CoinCard.Tag(c, r, text, size: 17), 0, ("sale tag", text));
        tag.At(254, -9, 66, 28);
    }

    /// <summary>Pictures of the current event; without one the ribbon and the line below keep their own.</summary>
    public void SetBoosterIcon(Sprite? sprite)
    {
        boosterIcon = sprite;
        DressEvent();
    }
    public void SetEventIcon(Sprite? sprite)
    {
        eventIcon = sprite;
        DressEvent();
    }

    void DressEvent()
    {
        var sprite = model.ItemType switch { RibbonType.Event => eventIcon, RibbonType.Booster => boosterIcon, _ => null };
        Tile.Sign = sprite;
        if (sprite != null) infoIcon.Sprite = sprite;
    }
}
