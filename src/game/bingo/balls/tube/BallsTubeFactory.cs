using Orb.Bingo.Factories;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RuleSet;
using Orb.Framework.Core.Pool;

namespace Orb.Bingo.Game.Balls.Tube;

public interface IBallsTubeFactory
{
    BallsTubeView CreateBallsTubeView(Node parent);

    /// <summary>A ball of the current room, to be returned after use. The picture of a theme may follow a moment later.</summary>
    /// <param name="x">From the middle of the parent.</param>
    BallView GetBall(Node parent, float x, int number, bool atRest);
    void ReturnBall(BallView ball);

    /// <summary>The picture that the current theme has for a ball; null for the game's own look.</summary>
    Task<Sprite?> GetBallSprite(int number);
}

public class BallsTubeFactory(
    Container container,
    IAddressableManager addressableManager,
    BallsTubeConfig config,
    IBingoRoomManager roomManager,
    IRuleSetManager ruleSetManager)
    : FactoryBase(container, addressableManager), IBallsTubeFactory
{
    static readonly string[] columns = ["b", "i", "n", "g", "o"];
    ComponentExpandablePool<BallView>? pool;

    protected override string FeatureName => "BallsTube";

    bool IsNinetyBall => roomManager.GetCurrentRoom() is { } room && ruleSetManager.GetGameMode(room.RuleSetId) == GameMode.NinetyBall;

    public BallsTubeView CreateBallsTubeView(Node parent) => CreateObject<BallsTubeView>("BallTube", parent);

    public BallView GetBall(Node parent, float x, int number, bool atRest)
    {
        pool ??= new(() => CreateObject<BallView>("Ball", parent));
        var ball = pool.Get()!;
        ball.Node.SetParent(parent);
        ball.Put(x, atRest);
        ball.Show(number, IsNinetyBall);
        if (config.BallThemeId != 0) ShowTheme(ball, number).ReportFailure();
        return ball;
    }

    async Task ShowTheme(BallView ball, int number)
    {
        var picture = await GetBallSprite(number);
        if (ball.Exists() && ball.Number == number) ball.SetColorSprite(picture);
    }

    public void ReturnBall(BallView ball) => pool?.Put(ball);

    public async Task<Sprite?> GetBallSprite(int number)
    {
        if (config.BallThemeId == 0 || number == 0 && !config.ShowEventGoldenBall) return null;
        var plain = IsNinetyBall;
        var name = plain ? columns[0] : number == 0 ? "ball_gold" : columns[Orb.Game.Kit.Recipes.Ball.Column(number)];
        return await LoadSpriteFromAtlasAsync("Balls", name, config.BallThemeId.ToString(), plain ? "NinetyBall" : "Classic");
    }
}
