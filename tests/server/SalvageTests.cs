namespace Orb.Server.Tests;

public class SalvageTests
{
    const int PageSize = 4096;

    [Fact]
    public async Task No_damage_costs_what_can_still_be_read()
    {
        await using var server = await TestServer.Start();
        string file = Path.Combine(Path.GetDirectoryName(server.Addresses.CertificateFile)!, "game.db"), beside = file + ".copy";
        for (int i = 0; i < 25; i++) await server.CreateGuest("Guest" + i);
        await server.Server.StopAsync();
        byte[] copy = File.ReadAllBytes(beside);
        await server.Restart();
        // What has come since the copy was made counts, too.
        await server.CreateGuest("Anna");
        await server.Server.Run(g => g.Ledger.Book(g.Accounts.Find("Guest7")!, "found", [(Unit.Coins, 7)]));
        long coins = await server.Server.Run(g => g.Ledger.Balance(g.Accounts.Find("Guest7")!, Unit.Coins));
        int home = await server.Server.Run(g => g.Db.Value<int>("SELECT rootpage FROM sqlite_master WHERE name = 'accounts'")) - 1;
        await server.Server.StopAsync();
        byte[] sound = File.ReadAllBytes(file), last = File.ReadAllBytes(beside);

        const int annas = 1026;
        for (int page = 0; page < sound.Length / PageSize; page++)
        {
            // Some of all, and each that tells where the tables are.
            if (page % 7 != 0 && page != home && sound.AsSpan(page * PageSize, PageSize).IndexOf("CREATE TABLE"u8) < 0) continue;
            // Even if she is lost, nobody gets her number and with it her things.
            Check($"page {page}", () => Damage(page), (coins, page != home, annas + 1));
        }
        Check("one letter of a name, where names are looked up", () =>
        {
            const byte index = 10;
            byte[] bytes = [.. sound];
            var names = Enumerable.Range(0, sound.Length / PageSize).Select(page => bytes.AsMemory(page * PageSize, PageSize))
                .Single(page => page.Span[0] == index && page.Span.IndexOf("Guest7"u8) >= 0).Span;
            names[names.IndexOf("Guest7"u8)] ^= 4;
            File.WriteAllBytes(file, bytes);
        }, (coins, true, annas + 1));
        Check("the second half", () => File.WriteAllBytes(file, sound[..(sound.Length / 2)]), (coins, true, annas + 1));
        Check("a page, and the copy is empty", () =>
        {
            Damage(sound.Length / PageSize - 1);
            File.WriteAllBytes(beside, []);
        }, (coins, true, annas + 1));
        Check("all that was in it", () => File.WriteAllBytes(file, []), (coins - 7, false, annas));
        Check("the file itself, and another copy is due", () =>
        {
            File.Delete(file);
            Database.KeepCopy(file);
        }, (coins - 7, false, annas));
        Check("the file itself, after the server has stopped", () =>
        {
            File.Delete(file);
            File.WriteAllBytes(beside, last);
        }, (coins, true, annas + 1));
        // With nothing left at all, the game begins anew.
        File.Delete(file);
        Random.Shared.NextBytes(copy);
        File.WriteAllBytes(beside, copy);
        await server.Restart();

        void Damage(int page)
        {
            byte[] bytes = [.. sound];
            Random.Shared.NextBytes(bytes.AsSpan(page * PageSize, PageSize));
            File.WriteAllBytes(file, bytes);
        }

        void Check(string damaged, Action damage, (long Coins, bool Anna, int NextId) left)
        {
            File.WriteAllBytes(file, sound);
            File.WriteAllBytes(beside, copy);
            damage();
            using var db = new Database(file);
            var accounts = new Accounts(db);
            accounts.Open();
            var found = (new Ledger(db).Balance(accounts.Find("Guest7")!, Unit.Coins), accounts.Find("Anna") != null, accounts.CreateGuest("Ben").Id);
            Assert.Equal((damaged, left), (damaged, found));
        }
    }
}
