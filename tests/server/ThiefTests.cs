namespace Orb.Server.Tests;

public class ThiefTests
{
    [Theory, InlineData(true), InlineData(false)]
    public async Task A_new_password_ends_whatever_a_thief_has(bool reset)
    {
        await using var server = await TestServer.Start();
        using var client = await server.Enter("Anna");
        client.Send(new CGuestRegister { newName = "Anna", email = "anna@example.org", password = "secret" });
        string own = (await client.Expect<SGuestRegisterResult>()).encryptedPassword!;
        async Task<string> Token(string c) => (await server.Rest(HttpMethod.Post, "accesstokens", null, ("environment", "frontend"), ("userId", "1001"), ("password", c))).GetProperty("accessToken").GetString()!;
        // The thief knows the password.
        using var x = await server.Connect();
        x.Send(new CIngameLogin { login = "Anna", password = "secret" });
        string stolen = (await x.Expect<SIngameLoginResult>()).encryptedPassword!;
        string token = await Token(stolen), ownToken = await Token(own);
        await server.Rest(HttpMethod.Post, "users/1001/emailtemplate/verify", token, ("email", "thief@example.org"));
        string letter = File.ReadAllText(Assert.Single(Directory.GetFiles(server.Addresses.Outbox)));
        string link = letter.Split('\n').Single(l => l.StartsWith("http"));
        using var thief = await server.Enter(("Anna", stolen));
        if (reset)
        {
            using var f = await server.Connect();
            f.Send(new CRequestCredentials { userName = "Anna" });
            await f.Expect<SRequestCredentialsResult>();
            string l = Directory.GetFiles(server.Addresses.Outbox).Select(File.ReadAllText).Single(t => t.StartsWith("To: anna@"));
            await server.Http.PostAsync(l.Split('\n').Single(t => t.StartsWith("http")), new FormUrlEncodedContent([KeyValuePair.Create("password", "brandnew")]));
        }
        else
        {
            var r = await server.Rest(HttpMethod.Put, "users", ownToken, ("userId", "1001"), ("email", "anna@example.org"), ("password", "brandnew"), ("oldPassword", own));
            Assert.True(r.GetProperty("result").GetBoolean(), r.ToString());
        }
        await server.Http.GetStringAsync(link);
        string email = await server.Server.Run(g => g.Accounts.Find(1001)!.Email!);
        bool tokenWorks = (await server.Rest(HttpMethod.Get, "users/1001", token)).GetProperty("result").GetBoolean();
        bool ownWorks = (await server.Rest(HttpMethod.Get, "users/1001", ownToken)).GetProperty("result").GetBoolean();
        bool plays = await server.Server.Run(g => g.Players.ContainsKey(1001));
        Assert.Equal(("anna@example.org", false, !reset, false), (email, tokenWorks, ownWorks, plays));
    }
}
