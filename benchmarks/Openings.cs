using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Orb.Engine;
using Orb.Game;
using Orb.Game.Kit;
using Orb.Game.Kit.Gallery;
using Orb.Game.Kit.Recipes;

namespace Orb.Benchmarks;

/// <summary>The longest frame of a window's first second over the lobby, when all its pictures are made.</summary>
static class Openings
{
    const double Frame = 1 / 60.0;

    /// <summary>
    /// Those with the most to paint, and those with the most to run. The sample of the regatta would start half a game first.
    /// </summary>
    static readonly string[] large =
    [
        "globalEvent/eventScreen", "MiniGamesListView_windows", "RetentionCalendarWindow", "resultscreen/ResultScreen_windows",
        "resultscreen/ResultScreen", "WheelOfFortune/SpinShop/SpinShop", "PaymentDialog/NewShopWindow/ShopWindow", "Clans/ClansDialog",
        "Profile/UserProfileView", "BoardGame", "Window/Roomlist"
    ], busy = ["resultscreen/ResultScreen_windows", "PaymentDialog/NewShopWindow/ShopWindow", "Profile/UserProfileView"];

    /// <summary>The program has run for a while; only the pictures are new.</summary>
    public static double Pictures()
    {
        foreach (var view in large) Open(view, new(1334, 750));
        return new Vector2[] { new(1334, 750), new(1920, 1080) }.Max(screen => large.Max(view => Twice(view, screen)));
    }

    public static double LargeScreen()
    {
        Open("Window/Roomlist", new(1334, 750));
        return Twice("Window/Roomlist", new(3840, 2160));
    }

    /// <summary>Each is the first window in a process of its own.</summary>
    public static double Code() => busy.Max(view =>
    {
        using var process = Starts.Again("open", view);
        return double.Parse(process.StandardOutput.ReadToEnd().Split('\n')[^2].Split(' ')[0], CultureInfo.InvariantCulture);
    });

    /// <summary>Prints the longest frame of each of these views.</summary>
    public static int Print(string[] views)
    {
        foreach (var view in views)
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{Open(view, new(1920, 1080)):0.0} ms  {view}"));
        return 0;
    }

    /// <summary>Whatever else the machine does may fall into one of them.</summary>
    static double Twice(string view, Vector2 screen) => Math.Min(Open(view, screen), Open(view, screen));

    static double Open(string view, Vector2 screen)
    {
        GameApp.FindViews();
        Game.Kit.Pictures.Prepare().Wait();
        using var world = new World { Screen = screen };
        var lobby = Showcase.Open(world, "Carousel/RoomListCarousel")!;
        // In the game windows open over the pier, which has long been painted.
        Kit.Scenery(lobby.Parent!, View.Lobby).Node.Index = lobby.Index;
        Run(() => { });
        return Run(() => Showcase.Open(world, view));

        double Run(Action first)
        {
            var longest = 0.0;
            for (var i = 0; i < 40; i++)
            {
                var start = Stopwatch.GetTimestamp();
                if (i == 0) first();
                world.Step(Frame);
                var took = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
                longest = Math.Max(longest, took);
                Thread.Sleep(Math.Max(0, 8 - (int)took));
            }
            return longest;
        }
    }
}
