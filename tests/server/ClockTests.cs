using System.Text.RegularExpressions;

namespace Orb.Server.Tests;

public class ClockTests
{
    const int Minute = 60, Hour = 3600, Day = 86400, Year = 365 * Day;

    [Fact]
    public async Task A_clock_that_was_once_ahead_puts_nothing_off()
    {
        await using var server = await TestServer.Start(o => o with
        {
            Adjust = content => content.Parameters["CLAN_JOIN_MIN_LEVEL"] = "1",
        });
        var who = await server.CreateGuest("Anna");
        using (var anna = await server.Enter(who))
        {
            server.Server.Command("experience 100000");
            server.Server.Command("application yes");
            const string clan = "SELECT id FROM clans WHERE name = 'Old Anchors'";
            anna.Send(new CClanJoin { clanId = await server.Server.Run(g => g.Db.Value<long>(clan)) });
            await anna.Expect<SClanSetRank>();
            server.Server.Command($"statistic {Protocol.STAT_PLAYED_ROUNDS} 100");
            await Do("UPDATE accounts SET guest = 0 WHERE id = 1001");
        }
        foreach (int ahead in new[] { 0, Year })
        {
            await Do($"""
                INSERT OR REPLACE INTO adverts VALUES (1001, unixepoch() + {ahead});
                INSERT OR REPLACE INTO wheel_free VALUES (1001, unixepoch() + {ahead + 4 * Hour});
                INSERT OR REPLACE INTO boosters (id, account, amount, days, start, paid)
                    VALUES ('b', 1001, 1, 7, unixepoch() + {ahead}, 1);
                UPDATE gifts SET next = next + {ahead};
                UPDATE calendars SET claimed = claimed + {ahead / Day};
                UPDATE board_events SET ends = ends + {ahead};
                UPDATE regattas SET ends = ends + {ahead};
                UPDATE live_shows SET start = start + {ahead};
                UPDATE clan_races SET ends = ends + {ahead};
                UPDATE offers SET until = until + {ahead};
                """);
            await server.Restart();
            using var anna = await server.Enter(who);
            var due = await Due(anna);
            Assert.Equal(10, due.Count);
            Assert.All(due, d => Assert.True(d.Seconds >= 0 && d.Seconds <= d.Longest, $"{d}, {ahead} s ahead"));
        }

        Task Do(string sql) => server.Server.Run(g =>
        {
            g.Db.Script(sql);
            return true;
        });

        async Task<List<(string What, long Seconds, long Longest)>> Due(TestClient anna)
        {
            await anna.Ping();
            string user = $"users/{anna.Uid}";
            string token = (await server.Rest(HttpMethod.Post, "accesstokens", null,
                ("userId", $"{anna.Uid}"), ("password", who.Credential))).GetProperty("accessToken").GetString()!;
            async Task<long> Get(string path, string field)
            {
                string answer = $"{await server.Rest(HttpMethod.Get, user + path, token)}";
                return long.Parse(Regex.Match(answer, $"\"{field}\":(-?[0-9]+)").Groups[1].Value);
            }

            long now = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
            var race = anna.Seen.OfType<SMissions>().Last(m => m.groups![0]!.type == 5);
            var timer = await server.Fetch(anna.Seen.OfType<SIngamecomCall>().Last());
            anna.Send(new CWheelOfFortuneReqSettings());
            int wheel = (await anna.Expect<SWOFSpins>()).nextFreeSpinCountdownSec;
            long calendar = await Get("/claim-calendar", "calendarCurrentCooldownSec");
            await server.Rest(HttpMethod.Post, user + "/claim-calendar", token, ("streaknumber", "1"));
            return
            [
                ("gift", (long)timer.Element("remainingTimeNextClaim")!, Hour),
                ("advert", await Get("/rewards/video?placementID=SHOP", "availableIn"), 10 * Minute),
                ("wheel", Math.Max(0, wheel), 4 * Hour),
                ("calendar", calendar, 0),
                ("board game", anna.Seen.OfType<SBoardGame>().Last().eventEndDate - now, 7 * Day),
                ("regatta", anna.Seen.OfType<SMissionEvolvingRoadCfg>().Last().endDate - now, 7 * Day),
                ("clan race", race.missionData![0]!.remainingTime, 7 * Day),
                ("live show", await Get("/livebingo/details", "secondsToStart"), Hour),
                ("offer", await Get("/personalpromotions", "remainingTime"), Day),
                ("daily coins", await Get("", "endDateUnix") - now, 7 * Day),
            ];
        }
    }
}
