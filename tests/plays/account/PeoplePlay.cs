using System.Net.Http.Headers;
using Orb.Bingo.Filter;
using Orb.Bingo.Ignore;
using Orb.Bingo.Profile;
using Orb.Bingo.Room;
using Orb.Bingo.Toast;
using Orb.Common.Game;
using Orb.Game.Kit;
using Orb.Server.Tests;
using SkiaSharp;

namespace Orb.Game.Tests.Plays;

/// <summary>The player among others: the list of the room, pictures, profiles and his account.</summary>
public class PeoplePlay
{
    /// <summary>The player always chooses this file.</summary>
    sealed class Album(string file) : IFilePicker
    {
        public void Open(string kind, IReadOnlyList<string> endings, Action<string?> done) => MainThread.Post(() => done(file));
    }

    /// <summary>Sees one colour.</summary>
    sealed class Webcam(SKColor colour) : ICamera
    {
        public bool Refused => false;
        public bool Off { get; private set; }
        public void Dispose() => Off = true;

        public SKImage Next()
        {
            using var surface = SKSurface.Create(new SKImageInfo(64, 48));
            surface.Canvas.Clear(colour);
            return surface.Snapshot();
        }
    }

    static byte[] Photo(SKColor colour)
    {
        using var surface = SKSurface.Create(new SKImageInfo(2000, 1500));
        surface.Canvas.Clear(colour);
        using var data = surface.Snapshot().Encode(SKEncodedImageFormat.Png, 90);
        return data.ToArray();
    }

    static void GoToRoom(Play play)
    {
        Service<IBingoRoomsFilterManager>().JoinRoom(null, needToSwitchRoom: false, hideGlassPane: true, callBackOnFalse: true);
        Node? tab = null;
        play.Until(() => (tab = play.Controls().FirstOrDefault(c => c.Get<GamePanelHeaderView>()?.TabType == TabType.PlayerList)) != null,
            "the side panel");
        play.Click(tab!);
        play.See("PlayerListItem");
    }

    static void SeePicture(Play play, string player, SKColor colour)
    {
        bool Shows(SKImage? image) => image != null && SKBitmap.FromImage(image).GetPixel(image.Width / 2, image.Height / 2) is var p
            && Math.Abs(p.Red - colour.Red) + Math.Abs(p.Green - colour.Green) + Math.Abs(p.Blue - colour.Blue) < 30;
        play.Until(() =>
            {
                var (small, large) = (play.World.Root.All<AvatarLook>().Where(a => a.Player == player && a.ActiveAndEnabled).ToList(),
                    play.World.Root.All<PortraitLook>().Where(a => a.Player == player && a.ActiveAndEnabled).ToList());
                return small.Count + large.Count > 0 && small.TrueForAll(a => Shows(a.Image)) && large.TrueForAll(a => Shows(a.Image));
            }, $"the new picture of {player}");
    }

    [Fact]
    public async Task A_new_picture_shows_at_once_and_soon_in_the_rooms_list()
    {
        await using var play = await Play.Start();
        play.Enter("Lena");
        File.WriteAllBytes(Path.Combine(play.Folder, "photo.png"), Photo(SKColors.Orange));
        Service<ICurrentUserProfileManager>().ShowProfile();
        var webcam = new Webcam(SKColors.Green);
        (Camera.Exists, Camera.Open) = (() => true, () => webcam);
        play.Click("Change picture");
        play.Click("Take a photo");
        play.Click("Take");
        SeePicture(play, "Lena", SKColors.Green);
        Assert.True(webcam.Off);
        // Another program has it.
        Camera.Open = () => null;
        play.Click("Change picture");
        play.Click("Take a photo");
        play.Click("OK");
        play.SeeNoMore("OK");
        Camera.Exists = () => false;
        // A system that can't show its files.
        FilePicker.Backend = new Album("");
        play.Click("Choose a photo");
        play.See("No picture");
        play.Click("OK");
        FilePicker.Backend = new Album(Path.Combine(play.Folder, "photo.png"));
        play.Click("Choose a photo");
        play.SeeNoMore("Choose a photo");
        SeePicture(play, "Lena", SKColors.Orange);
        Save(play, "own-profile");
        play.Click("Close");

        GoToRoom(play);
        using var web = TestServer.Pinned(play.Server.Addresses);
        using var other = await TestClient.Connect(play.Server.Addresses, Service<IBingoRoomManager>().GetCurrentRoom().Port);
        other.Send(new CCreateGuest { userName = "Annabel" });
        var credential = (await TestServer.Fetch(web, await other.Expect<SIngamecomCall>())).Element("encryptedPassword")!.Value;
        // Members are at the top.
        await play.Server.Run(game =>
        {
            game.Accounts.SetMembership(game.Accounts.Find("Annabel")!, 2, DateTimeOffset.UtcNow.AddDays(1).ToUnixTimeSeconds());
            return true;
        });
        await other.SignIn(("Annabel", credential));
        await other.Load();
        play.See("Annabel");
        Save(play, "room-annabel");
        using var token = System.Text.Json.JsonDocument.Parse(await (await web.PostAsync("accesstokens",
                new FormUrlEncodedContent(new Dictionary<string, string> { ["userId"] = $"{other.Uid}", ["password"] = credential })))
            .Content
            .ReadAsStringAsync());
        using var request = new HttpRequestMessage(HttpMethod.Post, $"users/{other.Uid}/avatar?typesToProcess[0]=square&cropImage=0")
        {
            Headers = { { "Orb-Context-Authentication-Token", token.RootElement.GetProperty("accessToken").GetString() } },
            Content = new MultipartFormDataContent
            {
                {
                    new ByteArrayContent(Photo(SKColors.Purple)) { Headers = { ContentType = new MediaTypeHeaderValue("image/png") } },
                    "avatar", "avatar.png"
                }
            },
        };
        (await web.SendAsync(request)).EnsureSuccessStatusCode();
        SeePicture(play, "Annabel", SKColors.Purple);
        Save(play, "room-picture");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task Players_in_a_room_have_a_menu_and_a_profile_and_can_be_ignored()
    {
        await using var play = await Play.Start();
        play.Enter("Lena");
        GoToRoom(play);
        Save(play, "room-list");
        var row = play.All("PlayerListItem").First(r => r.GetInChildren<Label>()!.Text != "Lena");
        var name = row.GetInChildren<Label>()!.Text;
        play.Click(row);
        play.See("Ignore");
        play.Wait(1);
        Save(play, "room-menu");
        play.Click("Profile");
        play.See("Statistics");
        play.Wait(1);
        Save(play, "profile-other");
        // A double click asks him, and doesn't take that back.
        play.Server.Command($"friend {name} waits");
        play.Click("Add friend");
        play.Click(play.See("Friend"));
        play.See("Withdraw request");
        play.Wait(1);
        Save(play, "profile-asked");
        play.Click("Withdraw request");
        play.See("Add friend");
        play.Click("Ignore");
        play.See("Stop ignoring");
        Assert.True(Ignored());
        play.Click("Close");
        play.SeeNoMore("Statistics");

        play.Click(play.All("PlayerListItem").First(r => r.GetInChildren<Label>()!.Text == name)); // he may have won a prize beside it
        play.Click("Stop ignoring");
        play.Until(() => !Ignored(), "forgiveness");
        Assert.Empty(play.Failures);

        bool Ignored() => Service<IIgnoreManager>().IsIgnored(-1, name, IgnoreType.All);
    }

    [Fact]
    public async Task What_a_player_has_achieved_is_announced_with_its_picture()
    {
        await using var play = await Play.Start();
        play.Enter("Lena");
        play.Server.Command($"statistic {Protocol.STAT_BINGO_NUMBER_OF_BINGO} 1");
        play.See("Fill your first card.");
        play.Wait(.5);
        Save(play, "achievement");
        Assert.NotNull(play.World.Root.All<ToastViewElements>().Single().Icon.Sprite);
        Assert.Empty(play.Failures);
    }
}
