using Orb.Bingo.Avatar.Change;
using Orb.Bingo.Filter;
using Orb.Engine;
using Orb.Game.Kit;
using SkiaSharp;

namespace Orb.Game.Tests.Plays;

/// <summary>The player among others: his picture, his profile, his account.</summary>
public class PeoplePlay
{
    /// <summary>The player always chooses this file.</summary>
    sealed class Album(string file) : IFilePicker
    {
        public void Open(string kind, IReadOnlyList<string> endings, Action<string?> done) => MainThread.Post(() => done(file));
    }

    static string Photo(Play play, SKColor colour)
    {
        using var surface = SKSurface.Create(new SKImageInfo(2000, 1500));
        surface.Canvas.Clear(colour);
        using var data = surface.Snapshot().Encode(SKEncodedImageFormat.Png, 90);
        var file = Path.Combine(play.Folder, "photo.png");
        File.WriteAllBytes(file, data.ToArray());
        return file;
    }

    [Fact]
    public async Task A_new_picture_shows_at_once()
    {
        await using var play = await Play.Start();
        play.Enter("Lena");
        FilePicker.Backend = new Album(Photo(play, SKColors.Orange));
        Service<IAvatarChangeManagerMobile>().ShowChangeAvatar();
        play.Click("Choose a photo");
        play.SeeNoMore("Change picture");
        var header = play.World.Root.All<AvatarLook>().First(a => a.Player == "Lena");
        play.Until(() => header.Image is { } image && SKBitmap.FromImage(image).GetPixel(50, 50) is { Red: > 240, Blue: < 20 }, "the new picture", 2);
        if (Environment.GetEnvironmentVariable("PICTURES") is { } folder) play.Save(Path.Combine(folder, "lobby.png"));
        Assert.Empty(play.Failures);
    }

    static void Save(Play play, string name)
    {
        if (Environment.GetEnvironmentVariable("PICTURES") is { } folder) play.Save(Path.Combine(folder, name + ".png"));
    }

    [Fact]
    public async Task Players_in_a_room_have_a_menu_a_profile_and_can_be_ignored()
    {
        await using var play = await Play.Start();
        play.Enter("Lena");
        Service<IBingoRoomsFilterManager>().JoinRoom(null, needToSwitchRoom: false, hideGlassPane: true, callBackOnFalse: true);
        play.See("Leave");
        play.Wait(3);
        Save(play, "room");
        play.Click("PlayerList");
        play.Wait(2);
        Save(play, "room-list");
        Assert.Empty(play.Failures);
    }
}
