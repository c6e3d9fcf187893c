namespace Orb.Game.Kit;

// What flies and moves.
public static partial class Kit
{
    /// <summary>Things on their way over everything else. It fills a node above both ends, on any canvas.</summary>
    public static Flight Flight(Node parent, string name = "Flight")
    {
        var flight = New<Flight>(parent, name);
        flight.Spin = (-240, 240);
        return flight;
    }

    /// <summary>Sends icons from the middle of one node to that of another; <paramref name="landed"/> is called for each.</summary>
    public static void Send(this Flight flight, string icon, Node from, Node to, int count = 1, Action? landed = null)
    {
        if (Pictures.Get("icons/" + icon) is { } picture) flight.Send(picture, from.ToWorld(from.Rect.Center), to, count, landed);
    }
}
