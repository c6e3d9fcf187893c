using System.Numerics;
using Orb.Bingo.RoomList.Mobile;
using Orb.Engine;
using Orb.Game;
using Orb.Game.Kit;

namespace Orb.Benchmarks;

/// <summary>Ten rooms pass over the pier.</summary>
static class Lobby
{
    public static double Scrolled()
    {
        using var world = new World();
        GameApp.FindViews();
        var canvas = new Node("Canvas");
        canvas.Add<CanvasRoot>();
        Kit.Scenery(canvas, View.Lobby);
        var rooms = new Node("Rooms", canvas) { MovesByPixels = true }.Place(0, 130, 2540, 470);
        for (var i = 0; i < 10; i++)
        {
            var card = Templates.Build("Carousel/Card/RoomListCarouselCard")!;
            card.SetParent(rooms);
            card.Place(i * 254, 0, 232, 470);
            var view = card.Get<CarouselCardView>()!;
            view.SetTheme(CardThemes.Of(i * 5_000_000));
            view.SetPrice($"{i * 500}");
            view.SetPlayers("184");
            view.SetFriends("2");
            view.SetBingoLabel("3");
            view.SetSuperBingoSlider("6,420/10,000", .64f);
            view.SetBarText("Play now");
        }
        canvas.SetParent(world.Root);
        for (var i = 0; i < 60; i++) world.Step(1 / 60.0);
        return Round.Measure(600, frame =>
        {
            rooms.AnchoredPosition += new Vector2(frame % 240 < 120 ? -10 : 10, 0);
            world.Step(1 / 60.0);
        });
    }
}
