using Orb.Bingo.AvatarFrame;
using Orb.Bingo.CardSkin;
using Orb.Bingo.Daubers;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Shop.Data.Entities.Types;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using AvatarView = Orb.Bingo.Avatar.AvatarView;

namespace Orb.Bingo.GameItemsShop;

/// <summary>An item on a shelf of the shop, with the one thing that the player can do with it. Views go from item to item.</summary>
public abstract class ItemView : RectTransformPanel
{
    ItemLook look = null!;

    /// <summary>The player wants to buy it, with this kind of play money.</summary>
    public event Action<long>? OnBuyAction;
    public event Action? OnDestroyAction, OnVipAction, OnSelectAction, OnCollectionAction, OnLockedAction, OnClaimAction;

    /// <summary>The card was pressed beside its button.</summary>
    public event Action? OpenDetailedViewAction;

    public ItemModel? Model { get; private set; }
    protected WareLook Tile => look.Tile;

    protected static Node Build<T>() where T : ItemView, new()
    {
        var node = new Node(typeof(T).Name) { SizeDelta = new(164, 212) };
        var view = node.Add<T>();
        view.look = Kit.Item(node);
        var card = view.look.Card;
        card.Clicked += () => view.OpenDetailedViewAction?.Invoke();
        view.look.Button.Clicked += view.Press;
        view.Prepare();
        return node;
    }

    protected virtual void Prepare() { }

    void Press()
    {
        switch (Model?.ItemMode)
        {
            case ShopItemMode.BUY or ShopItemMode.BUY_FOR_VIP or ShopItemMode.BUY_FOR_SVIP: OnBuyAction?.Invoke(PlayMoneyType.Coins); break;
            case ShopItemMode.SELECT or ShopItemMode.SELECT_FOR_VIP or ShopItemMode.SELECT_FOR_SVIP or ShopItemMode.INVITE:
                OnSelectAction?.Invoke(); break;
            case ShopItemMode.CLAIM: OnClaimAction?.Invoke(); break;
            case ShopItemMode.LOCKED_BY_LEVEL: OnLockedAction?.Invoke(); break;
            case ShopItemMode.LOCKED_BY_VIP or ShopItemMode.LOCKED_BY_SVIP: OnVipAction?.Invoke(); break;
            case ShopItemMode.LOCKED_BY_COLLECTION: OnCollectionAction?.Invoke(); break;
        }
    }

    public void ApplyModel(ItemModel model)
    {
        Model = model;
        look.Title = model.Title;
        (look.Ribbon, look.Locked) = ((ItemRibbon)model.ItemType, model.ItemMode.IsLocked());
        var (text, hue, icon) = model.ItemMode.Describe(model);
        if (model.ItemMode == ShopItemMode.ACTIVE) look.Use(text);
        else look.Do(text, hue, icon).Interactable = model.ItemMode != ShopItemMode.LOCKED_BY_LEVEL;
    }

    /// <summary>Pictures of the current event on the ribbons; without one they keep their own.</summary>
    public void SetBoosterIcon(Sprite? sprite) => look.Tile.Sign = sprite;
    public void SetEventIcon(Sprite? sprite) => look.Tile.Sign = sprite;

    protected override void OnDestroy()
    {
        base.OnDestroy();
        OnDestroyAction?.Invoke();
    }

    /// <summary>Items in all their states, for shelves that are looked at alone. Their names are the same in every language.</summary>
    internal static readonly ItemModel[] Samples =
    [
        new() { Title = "Marina", ItemMode = ShopItemMode.BUY }, new() { Title = "Corona", ItemMode = ShopItemMode.ACTIVE },
        new() { Title = "Fiesta", ItemMode = ShopItemMode.SELECT },
        new() { Title = "Aurora", ItemMode = ShopItemMode.CLAIM, ItemType = RibbonType.Event },
        new() { Title = "Lido", ItemMode = ShopItemMode.LOCKED_BY_LEVEL, Level = 12 },
        new() { Title = "Gala", ItemMode = ShopItemMode.LOCKED_BY_VIP, ItemType = RibbonType.Vip },
        new() { Title = "Tango", ItemMode = ShopItemMode.LOCKED_BY_COLLECTION, ItemType = RibbonType.Collection },
        new() { Title = "Bravo", ItemMode = ShopItemMode.INVITE, ItemType = RibbonType.Booster },
    ];

    /// <param name="number">Among the samples.</param>
    internal void ShowSample(int number)
    {
        ApplyModel(Samples[number]);
        Tile.Thing.Active = false;
        var tone = FrameSkins.ToneOf(102 + number);
        Tile.Ware = this switch
        {
            DauberItemView => DauberPictures.Ware(12 + number),
            CardSkinItemView => new SkinWare(new(tone.Lighter(.35f), tone, tone.Darker(.2f), Hue.Coral)),
            _ => new FrameSkin(tone, (FrameTrim)number),
        };
    }

    [ViewSample("Daubers/DauberItem"), ViewSample("CardSkins/CardSkinItem"), ViewSample("AvatarFrames/AvatarFrameItem")]
    static void Sample(Node node) => node.Get<ItemView>()!.ShowSample(0);
}

static class ItemModes
{
    public static bool IsLocked(this ShopItemMode mode) => mode is >= ShopItemMode.LOCKED_BY_LEVEL and <= ShopItemMode.LOCKED_BY_COLLECTION;

    /// <summary>What stands on the button.</summary>
    public static (string Text, ButtonHue Hue, string Icon) Describe(this ShopItemMode mode, ItemModel model)
    {
        var (key, hue, icon) = mode switch
        {
            ShopItemMode.ACTIVE => ("LB_ACTIVE", ButtonHue.Orange, "check"),
            ShopItemMode.SELECT => ("LB_SELECT", ButtonHue.Blue, ""),
            ShopItemMode.SELECT_FOR_VIP => ("LB_SELECT", ButtonHue.Blue, "vip"),
            ShopItemMode.SELECT_FOR_SVIP => ("LB_SELECT", ButtonHue.Blue, "crown"),
            ShopItemMode.INVITE => ("LB_FRIENDS", ButtonHue.Blue, "friends"),
            ShopItemMode.CLAIM => ("LB_CLAIM", ButtonHue.Green, "gift"),
            ShopItemMode.LOCKED_BY_LEVEL => (model.Level > 1 ? "LB_ITEM_FROM_LEVEL" : "LB_LOCKED", ButtonHue.Gray, ""),
            ShopItemMode.LOCKED_BY_VIP or ShopItemMode.LOCKED_BY_SVIP => ("LB_MEMBERS_ONLY", ButtonHue.Orange, ""),
            ShopItemMode.LOCKED_BY_COLLECTION => ("LB_UNLOCK_ITEM", ButtonHue.Blue, ""),
            _ => ("LB_GAME_ITEMS_SHOP_CARD_BUTTON_BUY", ButtonHue.Green, ""),
        };
        return (Text(key, new KeyValuePair("level", $"{model.Level}")),
            hue, icon);
    }
}

/// <summary>How each kind shows itself on a tile, small or large.</summary>
static class ItemPictures
{
    public static void ShowDauber(this WareLook tile, int id) => tile.Ware = DauberPictures.Ware(id);

    public static void ShowSkin(this WareLook tile, int id, Sprite? preview)
    {
        if (preview == null) return;
        tile.Ware = new BareWare(CardSkinTemplates.ToneOf(id));
        var picture = tile.Thing.GetOrAdd<Picture>();
        (picture.KeepAspect, picture.Sprite) = (true, preview);
    }

    /// <summary>The player in a frame; the view is made once for each tile.</summary>
    public static AvatarView AddAvatar(this WareLook tile)
    {
        var node = Templates.Build(AvatarView.Template)!;
        node.SetParent(tile.Thing);
        return node.Get<AvatarView>()!;
    }

    public static void ShowFrame(this WareLook tile, AvatarView avatar, int id)
    {
        tile.Ware = new BareWare(FrameSkins.ToneOf(id));
        avatar.Show(id);
        // A sign on the upper edge needs room; members have one on every frame.
        var sign = FrameSkins.HasSign(id) || avatar.Node.GetInChildren<AvatarLook>(true) is { Rank: not Rank.Plain };
        avatar.Node.Place(29, sign ? 14.5f : 9.5f, 92, 92);
    }
}

public sealed class DauberItemView : ItemView
{
    [ViewTemplate("Daubers/DauberItem")] static Node Build() => Build<DauberItemView>();
    public void SetIconDauber(int id) => Tile.ShowDauber(id);
}

public sealed class CardSkinItemView : ItemView
{
    [ViewTemplate("CardSkins/CardSkinItem")] static Node Build() => Build<CardSkinItemView>();
    public void SetCardSkinIcon(int id, Sprite? preview) => Tile.ShowSkin(id, preview);
}

public sealed class AvatarFrameItemView : ItemView
{
    public AvatarView AvatarFrame { get; private set; } = null!;

    [ViewTemplate("AvatarFrames/AvatarFrameItem")] static Node Build() => Build<AvatarFrameItemView>();
    protected override void Prepare() => AvatarFrame = Tile.AddAvatar();
    public void Show(int id) => Tile.ShowFrame(AvatarFrame, id);
}

/// <summary>The place of an item on its shelf; it has a view only while it is in sight.</summary>
public sealed class ItemViewHolder : RectTransformPanel;
