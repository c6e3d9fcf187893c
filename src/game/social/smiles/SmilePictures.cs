using Orb.Bingo.AssetBundles;
using Orb.Game.Kit;

namespace Orb.Common.Smiles;

/// <summary>The smiles that the program brings, by their numbers, and how some of them move.</summary>
static class SmilePictures
{
    const string Still = "smilies/regular_smilies", Moving = "smilies/animated_smilies", Set = "spriteasset";

    static readonly string[] names =
    [
        "grin", "laugh", "wink", "love", "kiss", "cool", "tongue", "wow", "sad", "cry", "angry", "sleepy", "party", "sailor", "puffin",
        "crab", "clover", "thumb", "heart", "anchor", "bingo"
    ];

    static readonly int[] moving = [12, 13, 19, 21];

    public static void Add()
    {
        BuiltInBundles.Add(Still, Atlas(Enumerable.Range(1, names.Length).Except(moving)));
        BuiltInBundles.Add(Moving, Atlas(moving));
    }

    /// <summary>All of them, at rest, without the bundles that bring them.</summary>
    public static IEnumerable<SmileData> Sample()
    {
        var loader = new AssetBundleSmiles();
        for (var id = 1; id <= names.Length; id++)
        {
            var smile = new SmileData(id, null);
            loader.SmileSprites[id] = Picture(id)!;
            smile.LoadSmile(loader).ReportFailure();
            yield return smile;
        }
    }

    static SpriteAtlas Atlas(IEnumerable<int> ids) => new(Set, ids.Select(id => id.ToString()), id => Picture(int.Parse(id)));
    static Sprite? Picture(int id) => Pictures.Get("icons/smiles/" + names[id - 1]);

    [ViewTemplate(Moving + "/12")]
    static Node Sleepy() => Build(12, 2.4,
        (state, smile) => state.Turn(smile, Ease.InOutSine, (0, 0), (.8, -9), (1.6, 6), (2.4, 0))
            .Scale(smile, Ease.InOutSine, (0, 1), (1.2, 1.06f), (2.4, 1)));

    [ViewTemplate(Moving + "/13")]
    static Node Party() => Build(13, 1.2,
        (state, smile) => state.Turn(smile, Ease.InOutSine, (0, 0), (.3, 14), (.6, 0), (.9, -14), (1.2, 0)));

    [ViewTemplate(Moving + "/19")]
    static Node Heart() => Build(19, 1.1,
        (state, smile) => state.Scale(smile, Ease.InOutSine, (0, 1), (.16, 1.16f), (.32, 1), (.48, 1.12f), (.7, 1), (1.1, 1)));

    [ViewTemplate(Moving + "/21")]
    static Node Ball() => Build(21, 1.6, (state, smile) => state.Turn(smile, Ease.InOutSine, (0, 0), (.5, -360), (1.6, -360)));

    /// <summary>It moves a few times and then rests: a chat full of smiles must not keep the screen busy.</summary>
    static Node Build(int id, double length, Action<Animator.Pose, Node> move)
    {
        const int times = 4;
        var node = new Node("Smile" + id) { SizeDelta = new(25) };
        var view = node.Add<AnimatedSmileView>();
        view.image = new Node("Image", node).Stretch().Add<Picture>();
        (view.image.Sprite, view.image.KeepAspect) = (Picture(id), true);
        view.animator = node.Add<Animator>();
        view.animator.State("Still");
        for (var i = 1; i <= times; i++)
        {
            var state = view.animator.State("Move" + i, length);
            move(state, view.image.Node);
            state.Then(i < times ? "Move" + (i + 1) : "Still");
        }
        view.animator.Intro("Move1");
        return node;
    }
}
