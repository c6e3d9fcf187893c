using Orb.Common.Client.content;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Core.MVC;
using Orb.Game.Kit;
using SkiaSharp;

namespace Orb.Common.GlobalEvent;

public class GlobalEventFlyingPointModel : Model
{
    /// <summary>Below 1 it is only there to be looked at.</summary>
    public long SurpriseId { get; set; }
    public long Amount { get; set; }
}

/// <summary>A bubble with points: it rises from the foot of the screen, and whoever taps it has them.</summary>
public class GlobalEventFlyingPointController : Controller<GlobalEventFlyingPointView, GlobalEventFlyingPointModel>
{
    readonly IMessageNotifySender _messageSender;

    public GlobalEventFlyingPointController(long surpriseId, long amount, IMessageNotifySender messageSender,
        GlobalEventFlyingPointView view,
        ContentPane contentPane)
    {
        _messageSender = messageSender;
        (Model.SurpriseId, Model.Amount) = (surpriseId, amount);
        view.PutOn(contentPane.View!.Node);
        ApplyView(view);
        view.ClickedBubble += ClickBubble;
    }

    void ClickBubble()
    {
        if (Model.SurpriseId < 1) return;
        var message = _messageSender.GetMessage<CMissionClaimSurprisePointsNotify>();
        message.SurpriseId = Model.SurpriseId;
        _messageSender.Send(message);
    }
}

public class GlobalEventFlyingPointView : View<GlobalEventFlyingPointModel>
{
    const int Size = 96, Order = 4500;
    const float OFFSET_X = 100;
    const string Flying = "Flying", Claimed = "claimed";

    /// <summary>Seconds until an untouched bubble has left the screen.</summary>
    const float Flight = 11;

    Label amountLabel = null!;
    MultiImage candyImage = null!;
    Button clickBtn = null!;
    Animator animator = null!;
    Canvas canvas = null!;

    public event Action? ClickedBubble;

    [ViewTemplate("global_event/didedozev/flyingCandy")]
    static Node Build()
    {
        var node = new Node("FlyingPoint") { SizeDelta = new(Size) };
        var view = node.Add<GlobalEventFlyingPointView>();
        view.canvas = node.Add<Canvas>();
        var bubble = Kit.Group(node, "Bubble");
        view.candyImage = bubble.Add<MultiImage>();
        (view.candyImage.sprites, view.candyImage.HitTarget) = (EventPictures.Bubbles, true);
        view.clickBtn = bubble.Add<Button>();
        view.amountLabel = Kit.Text(bubble, "", Fonts.Button.At(22),
                new Ink(SKColors.White, Edge: Hue.Sea950, EdgeWidth: 3), name: "Amount")
            .At(8, 54, Size - 16, 26);

        view.animator = node.Add<Animator>().Intro(Flying);
        view.animator.State(Flying, Flight)
            .Move(bubble, Ease.Linear, (0, default), (Flight, new(0, 900)))
            .Turn(bubble, Ease.InOutSine, (0, -7), (2, 7), (4, -7), (6, 7), (8, -7), (Flight, 7))
            .Call(Flight, view.DestroyThat);
        view.animator.State(Claimed, .3).Scale(bubble, Ease.OutQuad, (0, 1), (.3, 1.7f)).Fade(bubble, 0)
            .Call(.3, view.DestroyThat);
        return node;
    }

    /// <summary>Anywhere at the foot of the screen, above everything that lies there.</summary>
    internal void PutOn(Node pane)
    {
        Node.SetParent(pane);
        canvas.Sort("Tooltip", Order);
        var free = Math.Max(0, pane.Width / 2 - OFFSET_X);
        Node.Dock(.5f, 0, (Random.Shared.NextSingle() * 2 - 1) * free, -Size, Size, Size);
    }

    protected override void OnApplyModel(GlobalEventFlyingPointModel? model)
    {
        clickBtn.Clicked += ClickHandler;
        candyImage.SetSpriteIndex(Random.Shared.Next(candyImage.sprites!.Length));
        amountLabel.Text = model!.Amount.ToString();
    }

    void ClickHandler()
    {
        clickBtn.Interactable = false;
        ClickedBubble?.Invoke();
        animator.Trigger(Claimed);
    }

    void DestroyThat() => Node.Destroy();

    [ViewSample("global_event/didedozev/flyingCandy")]
    static void Sample(Node node)
    {
        var view = node.Get<GlobalEventFlyingPointView>()!;
        view.animator.Enabled = false;
        view.ApplyModel(new GlobalEventFlyingPointModel { Amount = 20 });
    }
}
