using Orb.Bingo.Room;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.Sounds;
using Orb.Bingo.Winners;
using Orb.Common.SoundEngine;
using Orb.Game.Tests.Client;
using Env = Orb.Common.Client.Env;

namespace Orb.Game.Tests.Bingo.Round;

public sealed class BingoSoundTests : IDisposable
{
    readonly ClientStage stage = new();
    readonly List<string> heard = [];
    readonly AssetBundleBingoSounds sounds = new();
    GameMode mode = GameMode.Classic;

    public BingoSoundTests()
    {
        SoundPlayer.Clips = new AudioLibrary(Assets.Find("sounds"));
        var container = new Container();
        container.BindInstance(Fake.Of<ISoundManager>(("PlayGroupSound", args =>
        {
            heard.Add($"{args[0]} {args[1]}");
            return null;
        }
        )));
        container.BindInstance(Fake.Of<IBingoRoomManager>(("GetCurrentRoom", _ => Fake.Of<IBingoRoom>())));
        container.BindInstance(Fake.Of<IRuleSetManager>(("GetGameMode", _ => mode)));
        container.Inject(sounds);
    }

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(GameMode.Classic, false, "balls/7", "balls_short/s3")]
    [InlineData(GameMode.Turbo, true, "balls_short/s7", "balls_short/s3")]
    [InlineData(GameMode.NinetyBall, false, "ninetyball/balls/7", "ninetyball/balls/3")]
    [InlineData(GameMode.NinetyBall, true, "ninetyball/balls/s7", "ninetyball/balls/3")]
    public void The_announcer_calls_balls_as_the_room_plays(GameMode room, bool brief, string ball, string countdown)
    {
        mode = room;
        Env.Put("ENABLE_SHORT_ANNOUNCER", brief);
        sounds.PlayAnnouncementBallSound(7);
        sounds.PlayAnnouncementTimer(3);
        Assert.Equal(["Announcement " + ball, "Announcement " + countdown], heard);
    }

    [Theory]
    [InlineData(true, BingoPrizeType.ExtraBingo, true, GameMode.Classic, "won_you/sbingo")]
    [InlineData(false, BingoPrizeType.DiagonalRL, false, GameMode.Classic, "won_somebody/diagonal")]
    [InlineData(false, BingoPrizeType.NinetyBall3Line, false, GameMode.NinetyBall, "ninetyball/won_somebody/fullhouse")]
    [InlineData(true, BingoPrizeType.ColorBingo, false, GameMode.Classic, null)]
    public void Each_win_is_announced(bool you, BingoPrizeType prize, bool super, GameMode room, string? clip)
    {
        sounds.PlayAnnouncementWin(you, prize, super, room);
        Assert.Equal(clip == null ? [] : ["Announcement " + clip], heard);
    }

    [Fact]
    public void A_missing_sound_keeps_its_caller_waiting_for_nothing()
    {
        Env.Put("ENABLE_WINLINE_SOUNDS", true);
        var answers = 0;
        sounds.PlayWinAnimationSound("no such sound", 1, 1, 1, _ => answers++);
        sounds.PlayWinAnimationSound("winanimation_CoinsLoop", 1, 1, 1, _ => answers++);
        Env.Put("ENABLE_WINLINE_SOUNDS", false);
        sounds.PlayWinAnimationSound("winanimation_CoinsLoop", 1, 1, 1, _ => answers++);
        Assert.Equal((1, 1), (answers, heard.Count));
    }
}
