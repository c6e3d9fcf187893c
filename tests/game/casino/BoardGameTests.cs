using System.Numerics;
using Orb.Bingo.BoardGame;
using Orb.Bingo.BoardGame.ChatCommand;
using Orb.Bingo.BoardGame.Dice;
using Orb.Bingo.CurrentUser;
using Orb.Common.Chat.Command;
using Orb.Common.Client;
using Orb.Game.Tests.Net;

namespace Orb.Game.Tests.Casino;

public class BoardGameTests
{
    [Fact]
    public void Whatever_the_dice_fall_on_the_picture_shows_the_value_that_is_wanted()
    {
        for (var landed = 0; landed < 6; landed++)
            for (var wanted = 0; wanted < 6; wanted++)
            {
                var lies = Enumerable.Range(0, 6).Select(i => DiceFaces.Turn(i, 0)).First(q => DiceFaces.Top(q).Face == landed);
                Assert.Equal((wanted, 1), DiceFaces.Top(lies * DiceFaces.Turn(landed, wanted)) is var (face, level)
                    ? (face, MathF.Round(level, 3))
                    : default);
            }
    }

    [Fact]
    public void Thrown_dice_come_to_rest_flat_and_in_sight()
    {
        var (stage, random) = (new DiceStage(-28, 43, -16, 30), new Random(7));
        float Any(float to) => random.NextSingle() * to;
        for (var i = 0; i < 20; i++)
        {
            var recording = AnimationRecorder.Throw(stage, () => new(new(30 + Any(8), 6 + Any(6), -12 + Any(8)),
                Quaternion.CreateFromYawPitchRoll(Any(6), Any(6), Any(6)), new(-40 - Any(50), Any(30), Any(20)),
                new(Any(50), Any(50), Any(50))));
            Assert.InRange(recording.Length, 20, 250);
            foreach (var (frames, landed) in recording.Frames.Zip(recording.Landed))
            {
                var (face, level) = DiceFaces.Top(frames[^1].Rotation);
                Assert.Equal(landed, face);
                Assert.InRange(level, .99f, 1.001f);
                Assert.InRange(frames[^1].Position.X, stage.Left, stage.Right);
                Assert.InRange(frames[^1].Position.Z, stage.Near, stage.Far);
            }
        }
    }

    [Theory]
    [InlineData("adp", "500", "/addDicePower  500", "")]
    [InlineData("adp", "ann 500", "/addDicePower ann 500", "")]
    [InlineData("adp", "ann x", "", "Could not parse amount as int. Usages: /adp {userName} {amount}")]
    [InlineData("adp", "", "", "Not enough parameters. Usages: /adp {userName} {amount}")]
    [InlineData("sbd", "6 1", "/boardGameSetDice 6 1", "")]
    [InlineData("sbd", "6", "", "Not enough parameters. Usages: /sbd <die1> <die2>")]
    public void Staff_gives_power_and_sets_dice_by_chat(string command, string words, string told, string answer)
    {
        using var world = new World();
        using var server = new FakeServer();
        server.Container.Bind<CAddDicePowerHandler>();
        server.Container.Bind<CSetBoardGameDiceHandler>();
        server.Container.Start();
        var sender = server.Container.Resolve<IMessageNotifySender>();
        ChatCommandBase chat = command == "adp"
            ? new ChatCommandAddDicePower(Inert.Of<ICurrentUserManager>(), sender)
            : new ChatCommandSetBoardGameDice(sender);
        chat.Action(words.Split(' '));
        Assert.Equal(told, server.Told.OfType<CReqCheatCommand>().SingleOrDefault()?.command ?? "");
        Assert.Equal(answer, string.Join(' ', chat.Messages));
    }
}
