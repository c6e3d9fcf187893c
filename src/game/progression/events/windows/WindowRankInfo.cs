using Orb.Common.Client.gui.ugui;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Common.GlobalEvent;

public class WindowRankInfoModel : WindowModel;

/// <summary>Where the player stands among the ranks.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowRankInfoController : WindowController<WindowRankInfoView, WindowRankInfoModel>
{
    [Inject] readonly IEvolvingRoadManager _evolvingRoadManager = null!;

    protected override void OnApplyView(WindowRankInfoView view)
        => view.Show(_evolvingRoadManager.CurrentRank, _evolvingRoadManager.MaxRank);
}

public class WindowRankInfoView : WindowView<WindowRankInfoModel>
{
    const float Width = 402, StageTop = 66, StageHeight = 406, StepWidth = 122;

    /// <summary>The heads of the podium's steps, from the left.</summary>
    static readonly float[] steps = [306, 258, 206];

    readonly GlobalEventItemRank[] items = new GlobalEventItemRank[steps.Length];

    [ViewTemplate("globalEvent/dialogs/rank_InfoDialog")]
    static Node Build()
    {
        var view = Build<WindowRankInfoView>("", Width + 48, StageTop + StageHeight + 88);
        var body = view.Look.Content;
        Kit.Paragraph(body, "", Fonts.Strong, Hue.Ink, Align.Center, "Description").At(6, 4, Width - 12, 54)
            .Localize("LB_GLOBAL_EVENT_ROAD_RANK_DECRIPTION");
        var stage = Kit.Piece(body, "Podium", static (c, r) => Stage.Draw(c, r, () => Podium(c, r)), 24, "rank podium")
            .At(0, StageTop, Width, StageHeight).Node;
        for (var i = 0; i < steps.Length; i++)
            view.items[i] = GlobalEventItemRank.Build(stage).At(20 + i * StepWidth, steps[i] - 142, StepWidth, 190);
        return view.Node;
    }

    static void Podium(SKCanvas c, SKRect stage)
    {
        Stage.Waves(c, stage, 40);
        for (var i = 0; i < steps.Length; i++)
        {
            var b = new SKRect(stage.Left + 22 + i * StepWidth, stage.Top + steps[i],
                stage.Left + 20 + (i + 1) * StepWidth - 2, stage.Bottom + 10);
            c.Round(b.Inset(-3), 10, Hue.Sea900);
            c.Round(b, 7, Hue.Hex(0xF0BE8A), Hue.Hex(0x8B5539));
            for (var y = b.Top + 26; y < b.Bottom; y += 24)
                c.Line(b.Left, y, b.Right, y, 2, Hue.Hex(0x6E3F2A).A(.5f), false);
            c.Round(new SKRect(b.Left - 6, b.Top - 6, b.Right + 6, b.Top + 8), 5, Hue.Hex(0xFFE0B4), Hue.Hex(0xD79A66));
        }
    }

    /// <summary>The own rank and its neighbours; never more than there are.</summary>
    public void Show(int rank, int max)
    {
        Look.Title = Text("LB_GLOBAL_EVENT_ROAD_RANK_TITLE");
        var first = Math.Clamp(rank - 1, 0, Math.Max(0, max + 1 - items.Length));
        for (var i = 0; i < items.Length; i++)
        {
            items[i].Node.Active = first + i <= max;
            items[i].Init((GlobalEventItemRank.StateType)(1 + Math.Sign(first + i - rank)), first + i);
        }
    }

    [ViewSample("globalEvent/dialogs/rank_InfoDialog")]
    static void Sample(Node node)
    {
        Show(node);
        node.Get<WindowRankInfoView>()!.Show(1, 2);
    }
}

/// <summary>A medal on its step: of a rank that the player had, has, or may reach.</summary>
public class GlobalEventItemRank : Component
{
    public enum StateType { Previous = 0, Current = 1, Next = 2 }

    MultiImage image = null!;
    Node currentRank = null!, done = null!, locked = null!;

    internal static GlobalEventItemRank Build(Node parent)
    {
        var node = new Node("Rank", parent);
        var view = node.Add<GlobalEventItemRank>();
        view.image = new Node("Medal", node).Dock(.5f, 0, 0, 46, 104, 104).Add<MultiImage>();
        (view.image.sprites, view.image.KeepAspect) = (EventPictures.Ranks, true);
        view.done = Kit.Piece(node, "Done", static (c, r) =>
        {
            c.Disc(r.MidX, r.MidY, 16, Hue.Paper0);
            c.Disc(r.MidX, r.MidY, 13.5f, Hue.Leaf);
            c.Icon("check", r.MidX, r.MidY, 20);
        }, 4, "rank done").Node.Dock(.5f, 0, 34, 70, 32, 32);
        view.locked = Kit.Icon(node, "lock", shadow: true, name: "Locked").Node.Dock(.5f, 0, 34, 68, 36, 36);
        view.currentRank = Kit.Sign(node, "Current", 11, bolts: false);
        view.currentRank.Dock(.5f, 0, 0, 2, 150, 36);
        Kit.Text(view.currentRank, "", Fonts.Strong, Hue.SunLight).Inside(10, 0, 10)
            .Localize("LB_GLOBAL_EVENT_CURRENT_RANK");
        return view;
    }

    public void Init(StateType state, int rank)
    {
        image.SetSpriteIndex(rank);
        image.Alpha = state == StateType.Next ? .6f : 1;
        image.Node.Scale = new(state == StateType.Current ? 1.3f : 1);
        image.Node.Pivot = new(.5f, 0);
        (done.Active, currentRank.Active, locked.Active) =
            (state == StateType.Previous, state == StateType.Current, state == StateType.Next);
        // Its sign lies over the neighbours.
        if (state == StateType.Current) Node.Index = Node.Parent!.Children.Count - 1;
    }
}
