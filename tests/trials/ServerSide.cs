using System.Net;
using Orb.Server;

namespace Orb.Trials;

static class ServerSide
{
    public const int HourlyGift = 250;

    /// <summary>Rounds are short, and go on without anybody's help.</summary>
    public static async Task<int> Run(string folder)
    {
        await using var server = await LocalServer.StartAsync(ServerOptions.Beside(folder) with
        {
            Address = IPAddress.Loopback, // the same after each start
            Adjust = content =>
            {
                content.Levels.Levels[0] = content.Levels.Levels[0] with { HourlyGift = HourlyGift };
                content.Shorten(sale: 15, ball: 500, result: 2);
                content.Parameters["AUTOMATIC_ROOMS_UNLOCK_LEVEL"] = content.Parameters["AUTO_SCRATCH_MIN_LEVEL"] = "1";
            },
        });
        Side.Obey(line => line switch
        {
            "paid" => Purchases(server, "1"),
            "unsettled" => Purchases(server, "credited = 0 OR confirmed = 0"),
            _ => server.Command(line),
        });
        return 0;
    }

    /// <summary>What the store says.</summary>
    static string Purchases(LocalServer server, string condition)
        => server.Run(g => g.Db.Value<long>("SELECT count(*) FROM purchases WHERE " + condition)).Result.ToString();
}
