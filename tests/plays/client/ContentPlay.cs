using Orb.Bingo.Lobby;
using Orb.Bingo.Room;
using Orb.Bingo.Game.Balls.Tube;
using Orb.Bingo.Sounds;
using Orb.Common.Client.content;
using SkiaSharp;

namespace Orb.Game.Tests.Plays;

/// <summary>What an operator changes without a new program.</summary>
public class ContentPlay
{
    const string Bundles = "bundles/1.260.3/en/common";

    [Fact]
    public async Task A_theme_a_background_and_a_sound_change_from_one_start_to_the_next()
    {
        var content = Directory.CreateTempSubdirectory("orb-content-").FullName;
        await using var play = await Play.Start(adjust: o =>
        {
            Copy(o.ContentFolder, content);
            return o with { ContentFolder = content, Adjust = Decorate };
        });
        play.Click("Accept");
        play.ChooseName("Marlene");
        play.Click("Download");
        play.SeeLobby();
        OpenTurbo();
        Assert.False(Corner(SKColors.Lime));
        EnterRoom();
        Assert.False(Corner(SKColors.Red));
        var length = BallStops();

        File.WriteAllText(Path.Combine(content, Bundles, "background/3/Background.json"),
            """{"view": "bundle/Backdrop", "picture": "meadow"}""");
        using (var surface = SKSurface.Create(new SKImageInfo(64, 36)))
        {
            surface.Canvas.Clear(SKColors.Lime);
            var picture = surface.Snapshot().Encode().ToArray();
            File.WriteAllBytes(Path.Combine(content, Bundles, "background/3/meadow.png"), picture);
            File.WriteAllBytes(
                Path.Combine(
                    Directory.CreateDirectory(Path.Combine(content, "addressables/1.260.3/BallsTube/en/Common/1/Classic/Balls.atlas"))
                        .FullName, "b.png"), picture);
        }
        File.WriteAllText(Path.Combine(content, Bundles, "game/themes/1/Background.json"),
            """{"view": "bundle/Backdrop", "ground": ["#FF0000", "#FF0000", "#FF0000"], "shine": "#FF0000"}""");
        var sound = Directory.CreateDirectory(Path.Combine(content, Bundles, "sounds/game")).FullName;
        File.Copy(Assets.Find("sounds", "won_you", "bingo.ogg"), Path.Combine(sound, "rolling_ball_stop.ogg"));
        play.Restart();
        play.SeeLobby();
        // The balls of an event are found by their labels, and fetched when they are wanted.
        var labelled = Service<IAddressableManager>();
        Assert.True(Get(labelled.GetFeatureDownloadSize("BallsTube")) > 0);

        OpenTurbo();
        play.Until(() => Corner(SKColors.Lime), "the new background");
        EnterRoom();
        play.Until(() => Corner(SKColors.Red), "the new theme");
        Assert.NotEqual(length, BallStops());
        Assert.Equal(64, Get(Service<IBallsTubeFactory>().GetBallSprite(7))!.Size.X);
        Assert.Equal(0, Get(labelled.GetFeatureDownloadSize("BallsTube")));

        static void Decorate(Orb.Server.Content content)
        {
            content.Parameters["ENABLE_DOWNLOAD_PROMPT"] = "true";
            content.Parameters["BALL_THEME"] = "1";
            for (var i = 0; i < content.Rooms.Count; i++) content.Rooms[i] = content.Rooms[i] with { Theme = 1 };
        }

        T Get<T>(Task<T> task)
        {
            play.Until(() => task.IsCompleted, "an answer");
            return task.Result;
        }

        void OpenTurbo()
        {
            play.Click("Mode Mania");
            play.Click("Turbo");
            play.Until(() => Service<ScreenLobbyBase>().View!.BackgroundId == 3, "the background");
        }

        void EnterRoom()
        {
            var rooms = Service<IBingoRoomManager>();
            rooms.JoinRoom(rooms.DataValues.First(r => r.Name == "Sandcastle"), hideGlassPane: true);
            play.Until(() => rooms.GetCurrentRoom().Name == "Sandcastle" && Service<ContentPane>().IsScreenGameVisible, "the room");
        }

        // Nothing else lies there. Light may fall on it.
        bool Corner(SKColor colour)
        {
            var file = Path.Combine(play.Folder, "picture.png");
            play.Save(file);
            using var picture = SKBitmap.Decode(file);
            var there = picture.GetPixel(3, 3 * picture.Height / 5);
            return Math.Abs(there.Red - colour.Red) + Math.Abs(there.Green - colour.Green) + Math.Abs(there.Blue - colour.Blue) < 60;
        }

        double BallStops()
        {
            Service<AssetBundleBingoSounds>().PlayGameSound("rolling_ball_stop");
            return play.World.Sounds.Voices.Last(v => v.Clip.Name.EndsWith("rolling_ball_stop")).Clip.Length;
        }
    }

    static void Copy(string from, string to)
    {
        foreach (var file in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }
}
