namespace Orb.Server;

/// <summary>Daubers, avatar frames and card skins: what there is, who owns it, and which of each type he uses.</summary>
public sealed class Items(Game game) : Feature(game)
{
    const int ForVip = 1, ForSuperVip = 2, OfEvent = 4, OnSale = 8, OfCollection = 16, Dauber = 2;
    const string PlainDauber = "USER_CFG_DONT_SHOW_ACTIVE_DAUBER_TO_OTHERS";

    public override string Tables => """
        CREATE TABLE IF NOT EXISTS items (
            instance INTEGER PRIMARY KEY AUTOINCREMENT, account INTEGER NOT NULL REFERENCES accounts (id), item INTEGER NOT NULL,
            since INTEGER NOT NULL, active INTEGER NOT NULL DEFAULT 0, UNIQUE (account, item));
        """;

    /// <summary>Before others hear of the player.</summary>
    public override int Order => -60;

    public override void Register(Answers on) => on.Player<Msg>(Protocol.C_ACTIVATE_GAME_ITEM, (player, m) => Activate(player, m switch
    {
        CActivateGameItem item => item.gameItemId,
        Msg.Int item => item.Value,
        _ => 0,
    }));

    public override void Start() => Game.Feature<Parameters>().Kept += (player, key) =>
    {
        if (key == PlainDauber) Tell(player);
    };

    public override void SignedIn(Player player)
    {
        Db.Transaction(() =>
        {
            foreach (var item in Content.Items.Where(i => i.Common)) Give(player.Account, item.Id);
            foreach (var type in Content.Items.GroupBy(i => i.Type))
                if (!type.Any(i => IsActive(player.Account, i.Id)))
                    SetActive(player.Account, type.First());
        });
        Remember(player);
    }

    void Remember(Player player) => (player.ActiveItems, player.ShownItems) = (Active(player.Account), Shown(player.Account));

    public override void Loaded(Player player)
    {
        player.Send(new SCollectionInfoPack
        {
            gameItemsAll = [.. Content.Items.Select(Describe)],
            componentsAll = [], collectionsAll = [], collectionBundlesAll = [], gameItemThemesAll = [], gameItemBundlesAll = [],
            collectionsAllCount = [], gameItemCategories = [],
        });
        TellInventory(player);
    }

    /// <summary>What the player owns and uses.</summary>
    public void TellInventory(Player player) => player.Send(new SInventory
    {
        items = Db.Rows("SELECT instance, item, since FROM items WHERE account = @0", r => new GameItemUserData
        {
            gameItemInstanceId = r.GetInt64(0), gameItemId = r.GetInt64(1), unlockTime = r.GetInt32(2), level = 1,
        }, player.Id),
        activeItemsByType = player.ActiveItems.ToDictionary(i => Content.Items.Single(d => d.Id == i).Type, i => (int)i),
        itemsDeprecated = [], collections = [], components = [], activeItems = [], collectionsCount = [],
    });

    static GameItem Describe(ItemData data) => new()
    {
        id = data.Id, typeId = data.Type, name = data.Name, assetName = data.Asset, priceInt = data.Price, price = data.Price * Ledger.Coin,
        accountRequirement = (data.For == 1 ? ForVip : 0) | (data.For == 2 ? ForSuperVip : 0) | (data.Event ? OfEvent : 0)
            | (data.Before > 0 ? OnSale : 0) | (data.Collection ? OfCollection : 0),
        reqLvl = data.Level, gameId = Protocol.GAME_ID_BINGO, unique = true, initialLevel = 1, maxLevel = 1,
    };

    /// <summary>Adds it to what the player owns. As a part of a booking, it belongs to that.</summary>
    public void Give(Account account, int item) => Db.Run("INSERT OR IGNORE INTO items (account, item, since) VALUES (@0, @1, @2)",
        account.Id, item, Clock.Seconds);

    public bool Owns(Account account, long item)
        => Db.Value<int>("SELECT count(*) FROM items WHERE account = @0 AND item = @1", account.Id, item) > 0;
    bool IsActive(Account account, long item)
        => Db.Value<int>("SELECT active FROM items WHERE account = @0 AND item = @1", account.Id, item) > 0;
    long[] Active(Account account) =>
    [
        .. Db.Rows("SELECT item FROM items WHERE account = @0 AND active = 1", r => r.GetInt64(0), account.Id)
            .Where(i => Content.Items.Any(d => d.Id == i))
    ];

    /// <summary>What others see of them: some players show everybody the plain dauber.</summary>
    public long[] Shown(Account account)
    {
        var items = Active(account);
        if (!"true".Equals(Accounts.Settings(account).GetValueOrDefault(PlainDauber), StringComparison.OrdinalIgnoreCase)) return items;
        var daubers = Content.Items.Where(i => i.Type == Dauber).ToList();
        return [.. items.Select(i => daubers.Any(d => d.Id == i) ? daubers[0].Id : i)];
    }

    void SetActive(Account account, ItemData item) => Db.Transaction(() =>
    {
        foreach (var other in Content.Items.Where(i => i.Type == item.Type))
            Db.Run("UPDATE items SET active = 0 WHERE account = @0 AND item = @1", account.Id, other.Id);
        Db.Run("UPDATE items SET active = 1 WHERE account = @0 AND item = @1", account.Id, item.Id);
    });

    public void Activate(Player player, long id)
    {
        if (Content.Items.FirstOrDefault(i => i.Id == id) is not { } item || !Owns(player.Account, id)) return;
        SetActive(player.Account, item);
        Tell(player);
    }

    void Tell(Player player)
    {
        Remember(player);
        foreach (var other in player.Room!.Players)
            other.Send(new SUpdatePlayerActiveGameItems
            { uid = player.Id, activeGameItems = other == player ? player.ActiveItems : player.ShownItems });
        Game.Feature<Presence>().Changed(player.Id);
    }
}
