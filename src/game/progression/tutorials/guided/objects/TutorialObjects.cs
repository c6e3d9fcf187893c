using System.Numerics;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.Tutorial.Old;

// The pieces of an explanation. All stand in units from the lower left corner of the tutorial screen.

static class TutorialPieces
{
    const float Height = 750;

    /// <summary>Measured as everywhere, from the upper left corner, and kept from the lower left one.</summary>
    public static T Build<T>(float x, float y, float width, float height) where T : Component, new()
    {
        var node = new Node(typeof(T).Name)
        {
            AnchorMin = default, AnchorMax = default, Pivot = new(.5f), SizeDelta = new(width, height),
            AnchoredPosition = new(x + width / 2, Height - y - height / 2), Active = false,
        };
        return node.Add<T>();
    }

    /// <summary>Pops up, and fades away.</summary>
    public static Animator Motion(Node node, float from = .5f)
    {
        var body = node.Find("Body")!;
        var motion = node.Add<Animator>();
        motion.State("Show", .3).Scale(body, Ease.OutBack, (0, from), (.3, 1)).Fade(body, Ease.OutQuad, (0, 0), (.15, 1));
        motion.State("Hide", .2).Scale(body, Ease.InQuad, (0, 1), (.2, from)).Fade(body, Ease.InQuad, (0, 1), (.2, 0));
        return motion;
    }
}

/// <summary>Points down, to just below the place where it stands: that is where cards have their buttons.</summary>
public class TutorialObjectArrow : TutorialObject<TutorialObjectTransform>
{
    /// <summary>How far its tip comes below its place.</summary>
    public const float Reach = 50;
    const int Order = 900;

    [ViewTemplate("tutorial/TutorialObjectArrow")]
    static Node Build()
    {
        var arrow = TutorialPieces.Build<TutorialObjectArrow>(617, 325, 100, 100);
        arrow.Node.Pivot = new(.5f, 0);
        var body = Kit.Group(arrow.Node, "Body");
        var pointer = Kit.Arrow(body);
        (pointer.AnchorMin, pointer.AnchorMax, pointer.AnchoredPosition) = (new(.5f, 0), new(.5f, 0), new(0, -Reach));
        var bob = body.Add<Animator>();
        bob.State("nudge", .45).Move(pointer, new(0, -34), Ease.InOutSine).Loop(mirrored: true);
        arrow.animator = TutorialPieces.Motion(arrow.Node);
        return arrow.Node;
    }

    protected override string TransformKey => "ArrowSettings";

    public override void Init(IReadOnlyDictionary<string, string?> settings)
    {
        Node.Active = true;
        Node.GetOrAdd<Canvas>().Sort(Node.Parent?.Get<Canvas>()?.SortingLayer ?? TutorialScreenView.Layer, Order);
        base.Init(settings);
    }
}

/// <summary>The host.</summary>
public class TutorialObjectPomby : TutorialObject<TutorialObjectTransform>
{
    [ViewTemplate("tutorial/TutorialObjectPomby")]
    static Node Build()
    {
        var pomby = TutorialPieces.Build<TutorialObjectPomby>(850, 220, 384, 510);
        var puffin = Templates.Build("Pomby", Kit.Group(pomby.Node, "Body"))!;
        puffin.Dock(.5f, 0, 0, 0, 300, 400);
        (puffin.Pivot, puffin.Scale) = (new(.5f, 0), new(1.25f));
        pomby.animator = TutorialPieces.Motion(pomby.Node);
        return pomby.Node;
    }

    protected override string TransformKey => "PombySettings";
}

/// <summary>What the host says; the tail points right, to him.</summary>
public class TutorialObjectPombyBubble : TutorialObject<TutorialObjectTransformPombyBubble>
{
    [ViewTemplate("tutorial/TutorialObjectPombyBubble")]
    static Node Build()
    {
        var bubble = TutorialPieces.Build<TutorialObjectPombyBubble>(880, 100, 430, 120);
        Fill(bubble, new(.5f, 0), 0, Hue.Paper200);
        return bubble.Node;
    }

    internal static void Fill<T>(TutorialObject<T> speech, Vector2 tail, float turn, SkiaSharp.SKColor paper)
        where T : TutorialObjectTransform, new()
    {
        var body = Kit.Group(speech.Node, "Body");
        Kit.Piece(body, "Bubble", Guide.Bubble, 30, "guide bubble");
        var hook = new Node("Tail", body) { SizeDelta = new(44), Pivot = new(.5f, 1), AnchorMin = tail, AnchorMax = tail, Rotation = turn };
        Kit.Piece(hook, "Shape", (c, r) => Guide.Tail(c, r, paper), 30, ("guide tail", paper));
        speech.textField = Kit.Paragraph(body, "", Fonts.Strong.At(22), Hue.Ink).Inside(24, 12, 24, 14);
        (speech.textField.Upright, speech.textField.Even) = (Upright.Middle, true);
        speech.animator = TutorialPieces.Motion(speech.Node);
    }

    protected override string TransformKey => "PombyBubbleSettings";

    public override void SetupTransform(TutorialObjectTransformPombyBubble record)
    {
        textField!.Text = TextOf(record.Label);
        base.SetupTransform(record);
    }
}

/// <summary>Words at the lower edge, without a host.</summary>
public class TutorialObjectPombyBottom : TutorialObject<TutorialObjectTransformPombyBottom>
{
    [ViewTemplate("tutorial/TutorialObjectPombyBottom")]
    static Node Build()
    {
        var words = TutorialPieces.Build<TutorialObjectPombyBottom>(367, 620, 600, 96);
        TutorialObjectPombyBubble.Fill(words, new(.5f, 1), 180, Hue.Paper0);
        return words.Node;
    }

    protected override string TransformKey => "PombyBottomSettings";

    public override void SetupTransform(TutorialObjectTransformPombyBottom record)
    {
        textField!.Text = TextOf(record.Label);
        base.SetupTransform(record);
    }
}

/// <summary>A button with a text of its own.</summary>
public abstract class TutorialObjectButton : TutorialObject<TutorialObjectTransform>
{
    protected abstract string TextKey { get; }

    protected static Node Build<T>(float x, float y, ButtonHue colour, string icon) where T : TutorialObjectButton, new()
    {
        var piece = TutorialPieces.Build<T>(x, y, 166, 50);
        piece.button = Kit.Button(Kit.Group(piece.Node, "Body"), "", colour, icon: icon, size: 18,
            name: typeof(T).Name["TutorialObject".Length..]);
        piece.animator = TutorialPieces.Motion(piece.Node);
        return piece.Node;
    }

    public override void Init(IReadOnlyDictionary<string, string?> settings)
    {
        button!.Caption().Text = TextOf(TextKey);
        base.Init(settings);
    }
}

public class TutorialObjectReadyButton : TutorialObjectButton
{
    [ViewTemplate("tutorial/TutorialObjectReadyButton")]
    static Node Build() => Build<TutorialObjectReadyButton>(1150, 680, ButtonHue.Green, "check");

    protected override string TransformKey => "ReadyButtonSettings";
    protected override string TextKey => "LB_READY_TUTORIAL";
}

public class TutorialObjectSkipButton : TutorialObjectButton
{
    [ViewTemplate("tutorial/TutorialObjectSkipButton")]
    static Node Build() => Build<TutorialObjectSkipButton>(1150, 16, ButtonHue.Gray, "next");

    protected override string TransformKey => "SkipButtonSettings";
    protected override string TextKey => "LB_SKIP_TUTORIAL";
}
