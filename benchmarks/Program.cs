using Orb.Benchmarks;
using Orb.Framework.Core.Logger;

// The figures that must stay good, one a line. Run with -c Release; the program ends with 1 when one is over its limit.
// With --quick, what takes long is measured once. With "evenings" it plays some with the local server's rules instead, with "open" and
// names of views it tells how long each holds up a frame.
EngineConsole.Quiet = true; // nothing stands between the figures
if (args is ["start"]) return await Starts.Run();
if (args is ["open", .. var views]) return Openings.Print(views);
if (args is ["evenings", .. var content]) return Evenings.Print(content.FirstOrDefault());
if (args.Contains("--quick")) Starts.Count = 1;

Figure[] figures =
[
    new("From a new player's start to the first question", "ms", 2000, Starts.Login),
    new("All that he waits until he is in the lobby", "ms", 4000, Starts.Lobby),
    new("A sign-in while 200 others guess passwords", "ms", 100, SignIns.WhileOthersGuess),
    new("A million small game messages, from bytes to objects", "ms", 1000, Messages.ReadMillion),
    new("A million messages handed out to the features", "ms", 700, Handlers.HandOutMillion),
    new("A busy frame of a round, without drawing", "ms", 2, () => Round.Of.Busy),
    new("A drawn frame of a round", "ms", 8, () => Round.Of.Drawn),
    new("A frame drawn whole", "ms", 16, () => Round.Of.Whole),
    new("A drawn frame while a card celebrates and a ball rolls", "ms", 8, () => Round.Of.Celebrated),
    new("The busiest frame on a large screen: 15 cards, a win and tumbling balls", "ms", 8, () => WideRound.Of.Busiest),
    new("Objects that a minute on a large screen leaves behind", "KB", 256, () => WideRound.Of.Objects),
    new("A drawn frame while five reels spin", "ms", 8, Slots.Spinning),
    new("A drawn frame while the wheel of fortune turns", "ms", 8, Luck.Wheel),
    new("A drawn frame of a round while dice are thrown beside it", "ms", 8, Luck.Throw),
    new("An idle frame", "ms", .05, Round.Idle),
    new("A drawn frame of scrolling through 10,000 rows", "ms", 8, Lists.Scrolled),
    new("A drawn frame in which somebody leaves a clan of 99 that scrolls", "ms", 8, Crew.Scrolled),
    new("A drawn frame of the lobby while its rooms scroll", "ms", 8, Lobby.Scrolled),
    new("A round drawn whole on a 4K screen", "ms", 16, LargeScreen.Round),
    new("A large window that grows and fades on a 4K screen", "ms", 16, LargeScreen.Window),
    new("The longest frame while a large window opens for the first time", "ms", 33, Openings.Pictures),
    new("The same where its code has never run", "ms", 100, Openings.Code),
    new("The same on a 4K screen", "ms", 50, Openings.LargeScreen),
    new("Objects that a minute of a round leaves behind", "KB", 256, () => Round.Of.Objects),
    new("All memory that a minute of a round takes, pictures included", "MB", 24, () => Round.Of.Process),
];

int over = 0;
foreach (var figure in figures.Where(f => args.All(a => a.StartsWith('-') || f.Name.Contains(a))))
{
    double value = figure.Measure();
    bool good = value <= figure.Limit;
    if (!good) over = 1;
    Console.WriteLine($"{(good ? "ok  " : "OVER")} {value,8:0.00} of {figure.Limit} {figure.Unit}  {figure.Name}");
}
return over;

/// <summary>Something measured, and the most it may be.</summary>
record Figure(string Name, string Unit, double Limit, Func<double> Measure);
