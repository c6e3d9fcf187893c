namespace Orb.Server.Tests;

public class CollectionTests
{
    const long Coin = 10_000;

    static async Task<(TestServer, (string, string))> Start(int room = 7047)
    {
        var server = await TestServer.Start(o => o with
        {
            Adjust = content =>
            {
                content.Rooms.RemoveAll(r => r.Port != room);
                content.Shorten(sale: 60, ball: 60_000);
                content.Bots.People.Clear();
            },
        });
        return (server, await server.CreateGuest("Anna"));
    }

    static async Task<SSetCard> BuyCard(TestServer server, TestClient anna)
    {
        server.Server.Command("hide 1");
        anna.Send(new CJoin());
        while (!anna.Seen.Exists(m => m.MessageId == BingoProtocol.S_START_SHOPPING))
        {
            server.Server.Command("next");
            await anna.Ping();
        }
        anna.Send(new Msg.Int(BingoProtocol.C_BUY_CARDS, 1));
        return await anna.Expect<SSetCard>();
    }

    /// <summary>Draws the numbers that hide pieces, and gives their cells.</summary>
    static async Task<List<(int Row, int Column)>> Draw(TestServer server, TestClient anna, SSetCard card)
    {
        var cells = Enumerable.Range(0, 25).Where(i => (card.itemPattern >> i & 1) != 0).Select(i => (i / 5, i % 5)).ToList();
        server.Server.Command("balls " + string.Join(' ', cells.Select(c => card.data![c.Item1]![c.Item2])));
        for (int i = 0; i <= cells.Count; i++)
        {
            server.Server.Command("next");
            await anna.Ping();
        }
        return cells;
    }

    [Fact]
    public async Task Four_pieces_of_a_card_make_a_find_even_if_the_server_dies_before_it_says_so()
    {
        var (server, who) = await Start();
        await using var _ = server;
        var anna = await server.Enter(who);
        var card = await BuyCard(server, anna);
        var cells = await Draw(server, anna, card);
        Assert.Equal(4, cells.Count);
        Assert.DoesNotContain((2, 2), cells);
        foreach (var (row, column) in cells[..3]) anna.Send(new CScratch { cardId = card.id, x = row, y = column });
        await anna.Expect(m => m is SUpdateCard { pieceCollected: true, piecesCollected: 3 }, "third piece");

        // The last daub is kept, and what follows from it isn't.
        await server.Server.Run(game =>
        {
            var round = game.Players.Values.Single().Room!.Round;
            var hand = round.Hands.Values.Single();
            var (row, column) = cells[3];
            game.Feature<KeptRounds>().KeepDaub(round, hand, card.id, hand.Cards[card.id].Daubed | 1 << 5 * row + column);
            return 0;
        });
        await server.Restart();
        anna = await server.Enter(who);
        Assert.Equal([card.item], anna.Seen.OfType<SBingoCollections>().Last().items!);
    }

    [Fact]
    public async Task A_find_is_announced_after_its_last_daub()
    {
        var (server, who) = await Start();
        await using var _ = server;
        var anna = await server.Enter(who);
        var card = await BuyCard(server, anna);
        foreach (var (row, column) in await Draw(server, anna, card)) anna.Send(new CScratch { cardId = card.id, x = row, y = column });
        await anna.Expect(m => m is SUpdateCard { piecesCollected: 4 }, "last piece");
        Assert.Equal(card.item, (await anna.Expect<Msg.Int>(m => m.MessageId == BingoProtocol.S_ITEM_COLLECTED)).Value);
    }

    [Fact]
    public async Task A_whole_collection_pays_once()
    {
        var (server, who) = await Start();
        await using var _ = server;
        using var anna = await server.Enter(who);
        long Balance() => server.Server.Run(game => game.Players.Values.Single().Balance(Unit.Coins)).Result;
        long before = Balance();

        server.Server.Command("finds 3 9");
        anna.Send(new Msg.Int(BingoProtocol.C_CLAIM_COLLECTION_REWARD, 3));
        await anna.Ping();
        Assert.Equal(before, Balance());

        server.Server.Command("finds 3");
        for (int i = 0; i < 2; i++) anna.Send(new Msg.Int(BingoProtocol.C_CLAIM_COLLECTION_REWARD, 3));
        await anna.Ping();
        Assert.Equal(before + 5000 * Coin, Balance());
    }

    /// <summary>Clients of members announce their days so.</summary>
    [Theory, InlineData(0, 5, 1, 7), InlineData(1, 5, 1, 17), InlineData(2, 5, 2, 12), InlineData(0, 2, 2, 3), InlineData(1, 2, 1, 19),
     InlineData(2, 2, 2, 13)]
    public async Task Days_of_a_membership_come_with_the_last_find(int level, int collection, int then, int days)
    {
        var (server, who) = await Start();
        await using var _ = server;
        using var anna = await server.Enter(who);
        if (level > 0) server.Server.Command($"member {level} 10");
        server.Server.Command("finds " + collection);
        var account = await server.Server.Run(game => game.Players.Values.Single().Account);
        Assert.Equal((then > 1, then == 1), (account.SuperVip, account is { Vip: true, SuperVip: false }));
        Assert.Equal(days, (int)Math.Round((account.MemberUntil - DateTimeOffset.UtcNow.ToUnixTimeSeconds()) / 86400.0));
    }

    [Fact]
    public async Task Every_find_has_a_picture()
    {
        var (server, who) = await Start();
        await using var _ = server;
        using var anna = await server.Enter(who);
        var info = anna.Seen.OfType<SBingoCollectionsInfo>().Last();
        Assert.All(info.collections!, c => Assert.Equal(10, c.items!.Length));
        foreach (string name in info.items!.Select(i => "item" + i.id).Concat(info.collections!.Select(c => "set" + c.id)))
            Assert.Equal("image/png", (await server.Http.GetAsync($"collection/{name}_96px.png")).Content.Headers.ContentType?.MediaType);
        Assert.Equal(System.Net.HttpStatusCode.NotFound, (await server.Http.GetAsync("collection/item101_97px.png")).StatusCode);
    }
}
