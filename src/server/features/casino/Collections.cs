using System.Collections.Concurrent;
using System.Security.Cryptography;
using SkiaSharp;
using Svg.Skia;
using Type = com.orbalt.common.nio.cmd.data.MissionReward.Type;

namespace Orb.Server;

/// <summary>Things that hide on players' cards. Four pieces make a find, ten finds a collection, and that has a reward.</summary>
public sealed class Collections(Game game) : Feature(game)
{
    const int Pieces = 4;

    /// <summary>Of pictures, in pixels.</summary>
    static readonly int[] sizes = [96, 350];

    readonly ConcurrentDictionary<(string Name, int Size), Reply> pictures = [];
    readonly CollectionsPlan plan = game.Content.Read<CollectionsPlan>("collections");

    /// <summary>Of all new cards, how many hide something.</summary>
    double share;

    public override string Tables => """
        CREATE TABLE IF NOT EXISTS finds (
            account INTEGER NOT NULL REFERENCES accounts (id), item INTEGER NOT NULL, PRIMARY KEY (account, item)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS collections (
            account INTEGER NOT NULL REFERENCES accounts (id), collection INTEGER NOT NULL, PRIMARY KEY (account, collection)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS bingo_treasures (
            round INTEGER NOT NULL REFERENCES bingo_rounds (id) ON DELETE CASCADE, account INTEGER NOT NULL, place INTEGER NOT NULL,
            item INTEGER NOT NULL, cells INTEGER NOT NULL, PRIMARY KEY (round, account, place)) WITHOUT ROWID;
        """;

    public override void Register(Answers on)
    {
        share = Content.Quiet ? 0 : plan.Share;
        on.Player<Msg.Int>(BingoProtocol.C_CLAIM_COLLECTION_REWARD, (player, m) => Claim(player, m.Value));
        on.SlowPlainGet("/collection/item{id:int}_{size:int}px.png",
            r => Picture(r, id => plan.Collections.Where(c => c.Items.Contains(id)).Select(c => c.Finds[c.Items.IndexOf(id)])));
        on.SlowPlainGet("/collection/set{id:int}_{size:int}px.png",
            r => Picture(r, id => plan.Collections.Where(c => c.Id == id).Select(c => c.Finds[0])));
        on.Console("hide", "hide SHARE: that share of all new cards, from 0 to 1, hides something to collect", words =>
        {
            share = double.Parse(words[0], System.Globalization.CultureInfo.InvariantCulture);
            return $"{share:P0} of the cards.";
        });
        on.Console("finds", "finds COLLECTION [NUMBER]: everybody who plays finds that many things of it, or all that are left", words =>
        {
            var collection = plan.Collections.Find(c => c.Id == int.Parse(words[0]))
                ?? throw new ArgumentException($"There is no collection {words[0]}.");
            foreach (var player in Game.Players.Values)
                foreach (int item in Missing(player.Account, collection).Take(words.Length > 1 ? int.Parse(words[1]) : int.MaxValue).ToList())
                {
                    Keep(player.Account, item);
                    TellFound(player.Account, item);
                }
            return "Found.";
        });
    }

    // ---- hidden on cards

    /// <summary>Hides things that the player still lacks behind the numbers of new cards, none of them twice in a round.</summary>
    public void Hide(Room room, Hand hand, List<(int Place, BingoCard Card)> cards)
    {
        int[] missing =
        [
            .. plan.Collections.Where(c => c.Prices.Contains(room.Rules.Price)).SelectMany(c => Missing(hand.Account, c))
                .Except(hand.Cards.Values.Where(c => c.Treasure != null).Select(c => c.Treasure!.Item))
        ];
        Random.Shared.Shuffle(missing);
        int next = 0;
        foreach (var (_, card) in cards)
            if (next < missing.Length && Random.Shared.NextDouble() < share)
                card.Treasure = new(missing[next++], Cells(card));
    }

    static int Cells(BingoCard card)
    {
        int[] numbered = [.. Enumerable.Range(0, card.Numbers.Length).Where(cell => card.Numbers[cell] > 0)];
        Random.Shared.Shuffle(numbered);
        return numbered.Take(Pieces).Sum(cell => 1 << cell);
    }

    /// <summary>It belongs to the booking of the cards.</summary>
    public void Keep(Round round, Account account, List<(int Place, BingoCard Card)> cards)
    {
        foreach (var (place, card) in cards)
            if (card.Treasure is { } hidden)
                Db.Run("INSERT INTO bingo_treasures VALUES (@0, @1, @2, @3, @4)", round.Id, account.Id, place, hidden.Item, hidden.Cells);
    }

    /// <summary>After a restart. Whatever was daubed last may still have to be handed out.</summary>
    public void Restore(Round round)
    {
        foreach (var (account, place, treasure) in Db.Rows("SELECT account, place, item, cells FROM bingo_treasures WHERE round = @0",
            r => (r.GetInt32(0), r.GetInt32(1), new Treasure(r.GetInt32(2), r.GetInt32(3))), round.Id))
        {
            var hand = round.Hands[account];
            hand.Cards[place].Treasure = treasure;
            if (hand.Cards[place].Pieces == Pieces) Keep(hand.Account, treasure.Item);
        }
    }

    // ---- found

    /// <summary>A number was daubed. True when the player has just found the whole thing behind the card's numbers.</summary>
    public bool Find(Account account, BingoCard card, int cell)
        => card.Treasure is { } treasure && treasure.IsIn(cell) && card.Pieces == Pieces && Keep(account, treasure.Item);

    /// <summary>False when he already has it. Clients needn't ask for a membership, so it comes with the last find.</summary>
    bool Keep(Account account, int item) => Db.Transaction(() =>
    {
        if (Db.Run("INSERT OR IGNORE INTO finds VALUES (@0, @1)", account.Id, item) == 0) return false;
        var collection = Of(item);
        if (collection.Reward.Type is Type.vip or Type.svip && !Missing(account, collection).Any()) Pay(account, collection);
        return true;
    });

    public void TellFound(Account account, int item)
    {
        var collection = Of(item);
        bool complete = !Missing(account, collection).Any();
        if (complete) Game.Feature<BotFriends>().Collected(account.Id, collection.Id);
        if (Game.Players.GetValueOrDefault(account.Id) is not { Loaded: true } player) return;
        player.Send(new Msg.Int(BingoProtocol.S_ITEM_COLLECTED, item));
        if (complete && collection.Reward.Type is Type.vip or Type.svip) Game.Feature<Memberships>().Tell(player);
    }

    /// <summary>One that somebody else may have completed.</summary>
    public int? Any() => plan.Collections.Count == 0 ? null : plan.Collections[Random.Shared.Next(plan.Collections.Count)].Id;

    CollectionPlan Of(int item) => plan.Collections.Single(c => c.Items.Contains(item));

    IEnumerable<int> Missing(Account account, CollectionPlan collection) => collection.Items.Except(Finds(account));

    List<int> Finds(Account account) => Db.Rows("SELECT item FROM finds WHERE account = @0", r => r.GetInt32(0), account.Id);

    // ---- rewards

    void Claim(Player player, int id)
    {
        if (plan.Collections.Find(c => c.Id == id) is not { } collection || Missing(player.Account, collection).Any()) return;
        Pay(player.Account, collection);
        Game.Feature<Missions>().TellOf(player, collection.Reward);
    }

    /// <summary>Asked for twice, it is paid once.</summary>
    void Pay(Account account, CollectionPlan collection) => Game.Feature<Missions>().Give(account, "collection:" + collection.Id,
        collection.Reward, () =>
        {
            Db.Run("INSERT INTO collections VALUES (@0, @1)", account.Id, collection.Id);
            if (collection.Reward.Type is Type.vip or Type.svip) Extend(account, collection.Reward);
        });

    /// <summary>Members stay what they are: a day of a super member is worth three of a member, as clients say.</summary>
    void Extend(Account account, RewardPlan reward)
    {
        var (level, days) = reward.Type == Type.svip ? (2, reward.Value) : (1, reward.Value);
        if (account.SuperVip && level == 1) (level, days) = (2, days / 3);
        else if (account is { Vip: true, SuperVip: false } && level == 2) (level, days) = (1, days * 3);
        Game.Feature<Memberships>().Extend(account, level, days);
    }

    // ---- what clients hear

    public override void Loaded(Player player)
    {
        player.Send(new SBingoCollectionsInfo
        {
            collections = [.. plan.Collections.Select(Describe)],
            items = [.. plan.Collections.SelectMany(c => c.Items.Select(i => new SBingoCollectionsInfo.Item { id = i, collectionId = c.Id }))],
        });
        player.Send(new SBingoCollections
        {
            collections = [.. Db.Rows("SELECT collection FROM collections WHERE account = @0", r => r.GetInt32(0), player.Id)],
            items = [.. Finds(player.Account)],
        });
    }

    SBingoCollectionsInfo.Collection Describe(CollectionPlan collection)
    {
        var reward = collection.Reward;
        var (type, text) = reward.Type switch
        {
            Type.coins => ("virtualCurrency", $"{reward.Value * Ledger.Coin}"),
            Type.voucher => ("voucher", $"{reward.Price * Ledger.Coin};{reward.Value}"),
            Type.item => ("gameItem", $"{reward.Value}"),
            _ => (reward.Type.ToString(), $"{reward.Value}"),
        };
        return new()
        {
            id = collection.Id, name = collection.Id, rarity = collection.Rarity, rewardType = type, reward = text,
            stakes = [.. collection.Prices.Select(p => p * Ledger.Coin)], items = [.. collection.Items],
            expirationDate = collection.Weekly ? EndOfWeek() : 0,
        };
    }

    int EndOfWeek()
    {
        var missions = Game.Feature<Missions>();
        return missions.Begin(missions.Today.AddDays(7 - ((int)missions.Today.DayOfWeek + 6) % 7));
    }

    // ---- pictures

    /// <param name="names">What the picture of a number is called, if there is one.</param>
    Reply Picture(WebRequest request, Func<int, IEnumerable<string>> names)
        => int.TryParse(request.Route("id"), out int id) && int.TryParse(request.Route("size"), out int size) && sizes.Contains(size)
            && names(id).FirstOrDefault() is { } name
                ? pictures.GetOrAdd((name, size), _ => Draw(Content.File("finds", name + ".svg")!, size))
                : Reply.NotFound;

    static Reply Draw(string file, int size)
    {
        using var svg = new SKSvg();
        var drawing = svg.Load(file)!;
        using var surface = SKSurface.Create(new SKImageInfo(size, size));
        surface.Canvas.Scale(size / drawing.CullRect.Width);
        surface.Canvas.DrawPicture(drawing);
        using var image = surface.Snapshot();
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        byte[] bytes = png.ToArray();
        return new Reply(200, "image/png", bytes, Tag: $"\"{Convert.ToHexString(SHA1.HashData(bytes))}\"");
    }
}

public sealed record CollectionsPlan(double Share, List<CollectionPlan> Collections);

/// <param name="Rarity">As clients know it: "event", "destination", or any other word.</param>
/// <param name="Prices">Of the cards on which its things hide.</param>
/// <param name="Finds">The names of their pictures. The first one stands for the whole.</param>
/// <param name="Weekly">Each week is a new chance, and clients count down to its end.</param>
public sealed record CollectionPlan(int Id, string Rarity, List<int> Prices, RewardPlan Reward, List<string> Finds, bool Weekly = false)
{
    /// <summary>The numbers of its things.</summary>
    public List<int> Items { get; } = [.. Finds.Select((_, i) => 100 * Id + i + 1)];
}
