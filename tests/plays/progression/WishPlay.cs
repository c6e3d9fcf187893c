namespace Orb.Game.Tests.Plays;

/// <summary>A wish is written, goes out with a photo, and comes back where the server doesn't like it.</summary>
public class WishPlay
{
    sealed class Album(string photo) : IFilePicker
    {
        public void Open(string kind, IReadOnlyList<string> endings, Action<string?> done) => MainThread.Post(() => done(photo));
    }

    [Fact]
    public async Task A_wish_with_a_photo_reaches_the_operator()
    {
        await using var play = await Play.Start();
        play.Enter("Marlene");
        play.SeeLobby();
        play.Click("News");
        play.Click("A lantern for every wish");
        play.Click("Make a wish");
        play.See("Add a photo");
        play.Wait(.5);
        Save(play, "wish");

        // The window looks at the wish, the server at the address.
        play.Click("Wish");
        play.Type("Sun");
        play.Click("Continue");
        play.See("Please write at least 5 characters.");
        Save(play, "wish-short");
        play.Click("Wish");
        play.Type("shine for the regatta");
        FilePicker.Backend = new Album(Path.Combine(play.Folder, "pier.png"));
        play.Save(Path.Combine(play.Folder, "pier.png"));
        play.Click("Add a photo");
        play.See("Remove");
        Save(play, "wish-photo");
        play.Click("Continue");
        play.Click("Email");
        play.Type("marlene@pier");
        play.Wait(.5);
        Save(play, "wish-email");
        play.Click("Send");
        play.See("This doesn't look like an e-mail address.");
        Save(play, "wish-refused");
        play.Click("Email");
        play.Type(".example");

        // Lost on its way, it can be sent again.
        const string address = "/users/{id:int}/communityevent/{name}";
        play.Server.Command($"web-trouble {address} before");
        play.Click("Send");
        play.See("Something went wrong. Please try again later.");
        play.Server.Command($"web-trouble {address} none");
        play.Click("OK");
        play.Click("Send");
        play.See("Your wish is on its way. Thank you!");
        Assert.Equal("Marlene: Sunshine for the regatta (marlene@pier.example, with a photo)", play.Server.Command("wishes"));
    }
}
