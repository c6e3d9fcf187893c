using Orb.Trials;

// Kills the client, the server or both in the middle of whatever brings coins, spins or finds, and looks whether anything
// is lost or doubled, and whether the player can go on. Takes an hour; words pick what has them in its name, as "gift server".
// The sides run in processes of their own, and do what they are told line by line.
if (args is ["--server", var serversFolder]) return await ServerSide.Run(serversFolder);
if (args is ["--player", var playersFolder]) return await PlayerSide.Run(playersFolder, wide: false);
if (args is ["--wide-player", var widePlayersFolder]) return await PlayerSide.Run(widePlayersFolder, wide: true);

int failures = 0;
using var prepared = new Evening();
prepared.SignUp();
foreach (var (name, course, breaks, wide) in Courses.All)
    for (int moment = 1; moment <= breaks; moment++)
        foreach (var victim in Enum.GetValues<Victim>())
        {
            string title = $"{name}, moment {moment}, {victim} killed".ToLowerInvariant();
            if (!args.All(title.Contains)) continue;
            try
            {
                using var evening = new Evening(prepared, wide) { Victim = victim, Moment = moment };
                course(evening);
                Console.WriteLine($"ok      {title}: {evening.Notes}");
            }
            catch (Exception e) when (e is TrialException or IOException)
            {
                failures++;
                Console.WriteLine($"FAILED  {title}: {e.Message}");
            }
        }
Console.WriteLine($"{failures} failures.");
return failures == 0 ? 0 : 1;
