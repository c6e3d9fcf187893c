namespace Orb.Game.Tests.Plays;

/// <summary>
/// A player who presses whatever there is. With WANDER=2000 he presses as often, and the server gives trouble; SEED leads him elsewhere.
/// </summary>
public class RandomPlay
{
    static readonly string[] troubles =
    [
        "drop", "elsewhere", "reconnect", "mute", "mute off", "kicked Spam", "banned 3", "shutdown 5 Back soon", "bank lost",
        "bank restored", "silence 60 Spam", "problem", "resume", "forget-tokens",
        "experience 500", "coins 100000", "coins -100", "member 1", "member 2 0.0005", "voucher 25 3", "item 12", "live", "live next 30",
        "superbingo", "superbingo 100", "sail 130", "bubble", "regatta 2", "lag 900", "lag 0",
    ];

    static int Setting(string name, int usual) => int.TryParse(Environment.GetEnvironmentVariable(name), out var value) ? value : usual;

    [Fact]
    public async Task Whatever_is_pressed_the_game_goes_on()
    {
        await using var play = await Play.Start(adjust: o => o with { Adjust = content => content.Levels.Regatta = 1 });
        play.Enter("Wanderer");
        play.See("Join");
        var (presses, random, way) = (Setting("WANDER", 60), new Random(Setting("SEED", 1)), new Queue<string>());
        for (var i = 0; i < presses; i++)
        {
            Node[] controls = [];
            play.Until(() => (controls = [.. play.Controls()]).Length > 0, $"anything to press after {string.Join(", ", way)}", 90);
            var control = controls[random.Next(controls.Length)];
            Note(control.Name);
            play.Click(control);
            if (control.Get<InputField>() != null)
            {
                play.Type($"Bo{random.Next(1000)}");
                play.Press(Key.Enter);
            }
            if (presses > 100 && random.Next(25) == 0)
            {
                var trouble = troubles[random.Next(troubles.Length)];
                Note(trouble);
                play.Server.Command(trouble);
            }
            play.Wait(random.NextDouble());
            Assert.True(play.Failures.Count == 0, $"After {string.Join(", ", way)}: {string.Join("\n", play.Failures)}");
            Assert.DoesNotContain(play.Texts(), text => text.StartsWith("LB_", StringComparison.Ordinal));
        }

        void Note(string step)
        {
            way.Enqueue(step);
            if (way.Count > 12) way.Dequeue();
        }
    }
}
