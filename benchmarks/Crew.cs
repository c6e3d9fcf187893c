using System.Diagnostics;
using System.Numerics;
using Orb.Common.Clan;
using Orb.Driver;
using Orb.Engine;
using Orb.Server;
using static Orb.Driver.Services;

namespace Orb.Benchmarks;

/// <summary>A full clan scrolls by while its people come and go.</summary>
static class Crew
{
    const string Clan = "The Tide Pool";
    const int Changes = 100, Between = 15;

    public static double Scrolled() => Task.Run(Run).GetAwaiter().GetResult();

    static async Task<double> Run()
    {
        var console = Console.Out;
        try
        {
            Console.SetOut(TextWriter.Null);
            await using var game = await Play.Start(adjust: o => o with
            {
                Adjust = content => content.Parameters["CLAN_JOIN_MIN_LEVEL"] = "1"
            });
            game.Enter("Annabel");
            return Measure(game, await Fill(game));
        }
        finally
        {
            Console.SetOut(console);
            Container.Root = null!;
        }
    }

    /// <summary>Returns somebody who came last.</summary>
    static async Task<string> Fill(Play game)
    {
        game.Server.Command($"clan Annabel join {Clan}");
        var (clans, most) = (Service<IClansManager>(), Service<IClansManager>().Configs.ClanMaxMembers);
        game.Until(() => clans.MyClan != null, "the clan");
        var free = await game.Server.Run(g => g.Feature<Bots>().All.Where(b => g.Feature<Crews>().Of(b.Id) == null)
            .Take(most - clans.MyClan!.MemberList.Count).Select(b => b.Name).ToArray());
        foreach (var name in free) game.Server.Command($"clan {name} join {Clan}");
        game.Until(() => clans.MyClan!.MemberList.Count == most, "all of them");
        game.Click("clan");
        game.See("Missions");
        return free[^1];
    }

    static double Measure(Play game, string guest)
    {
        game.World.Renderer.Paints = true;
        var (clan, times) = (Service<IClansManager>().MyClan!, new List<double>());
        var list = game.World.Root.All<ClanDialogMembersView>().Single().Node.GetInChildren<ScrollView>()!;
        for (var change = 0; change < Changes; change++)
        {
            game.Server.Command($"clan {guest} {(change % 2 == 0 ? "leave" : "join " + Clan)}");
            var heard = false;
            for (var i = 0; i < Between || !heard; i++)
            {
                var (before, start) = (clan.MemberList.Count, Stopwatch.GetTimestamp());
                list.Content!.AnchoredPosition += new Vector2(0, change / 10 % 2 == 0 ? 20 : -20);
                game.World.Step(1 / 60.0);
                if (clan.MemberList.Count == before) continue;
                heard = true;
                times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
        }
        times.Sort();
        return times[times.Count / 2];
    }
}
