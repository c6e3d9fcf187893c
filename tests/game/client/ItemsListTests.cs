using Orb.Common.Client.data.list;
using Orb.Common.CurrentUser;
using Item = Orb.Common.Client.data.list.Item;

namespace Orb.Game.Tests.Client;

public class ItemsListTests
{
    sealed class Ear(List<string> heard, string name) : ItemListener, ListListener
    {
        public void itemChanged(Item? item) => heard.Add($"{name} {item?.getId().ToString() ?? "-"}");
        public void listChanged(ItemsList list) => heard.Add(name + " list");
    }

    readonly List<string> heard = [];
    readonly PlayerList<BasicPlayer> players = new();

    List<string> Heard(Action change)
    {
        heard.Clear();
        change();
        return [.. heard];
    }

    [Fact]
    public void Listeners_hear_of_the_list_and_of_changes_inside_its_items()
    {
        var (a, b) = (new Ear(heard, "a"), new Ear(heard, "b"));
        players.addListener((ItemListener)a);
        players.addListener((ItemListener)b);
        players.addListener((ListListener)a);
        var anna = new BasicPlayer(1, "Anna");

        Assert.Equal(["a 1", "b 1", "a list"], Heard(() => players.add(anna)));
        Assert.Equal(["a 1", "b 1"], Heard(() => anna.GameId = 7));
        Assert.Empty(Heard(() => anna.GameId = 7));
        Assert.Equal(["a 1", "b 1"], Heard(() =>
        {
            anna.LockUpdates();
            anna.GameId = 8;
            anna.AvatarVersion = 2;
            anna.UnlockUpdates();
        }));
        players.removeListener((ItemListener)a);
        Assert.Equal(["b 1", "a list"], Heard(() => players.clear(true)));
        Assert.Equal(["a list"], Heard(() => players.add(new BasicPlayer(2, "Ben"))));
    }

    [Fact]
    public void Players_are_found_by_name_and_by_their_requests()
    {
        players.add(new BasicPlayer(1, "Anna") { BuddyAttributes = Protocol.BUDDY_AUTHORIZATION_REQUIRED });
        players.add(new BasicPlayer(2, "Ben")
        { BuddyAttributes = Protocol.BUDDY_AUTHORIZATION_REQUIRED | Protocol.BUDDY_AUTHORIZATION_FLAG_NEW });

        Assert.Equal(1, players.get("aNNA")?.Id);
        Assert.Equal([1], players.getReceivedRequests().Select(p => p.Id));
        Assert.Null(players.remove(9));
        players.get(1)!.Name = "Annabel";
        Assert.Equal((null, 1), (players.get("Anna"), players.get("annabel")?.Id));
        players.remove(1);
        Assert.Equal([2], players.GetPlayers().Select(p => p.Id));
        Assert.Throws<KeyNotFoundException>(() => new ItemsList<BasicPlayer>().remove(9));
    }
}
