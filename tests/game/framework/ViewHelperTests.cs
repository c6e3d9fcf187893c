using System.Numerics;
using System.Text.Json;
using Orb.Common.Util;
using Orb.Framework.Core;
using Orb.Framework.Core.Extensions;
using Orb.Framework.Core.Factories;
using Orb.Framework.Core.JsonConverters;
using Orb.Framework.Core.MVC;
using Orb.Framework.Core.UI;
using Orb.Framework.Core.Url;

namespace Orb.Game.Tests.Framework;

public class ViewHelperTests : IDisposable
{
    readonly World world = new(1080, 2400);
    public void Dispose() => world.Dispose();
    void Frame(double seconds = .02) => world.Step(seconds);

    // ---- spare copies

    sealed class Card : Component;

    static Card Template() => new Node("card") { Active = false }.Stretch().Add<Card>();

    [Fact]
    public void Spares_are_handed_out_oldest_first_and_come_back()
    {
        var template = Template();
        template.CreatePool(2);
        var table = new Node("table", world.Root) { Size = new(300, 200) };
        var first = template.Spawn(new Vector2(9, 9), table);
        // Stretched copies fill their parent wherever they were put.
        Assert.Equal((1, true, new Vector2(300, 200), Vector2.Zero),
            (template.Count(), first.ActiveAndEnabled, first.Node.Size, first.Node.LocalPosition));
        var second = template.Spawn(Vector2.Zero, table);
        var third = template.Spawn(Vector2.Zero, table);
        first.Recycle(changeParent: true);
        second.Recycle(changeParent: false);
        Assert.Equal((2, false, table), (template.Count(), second.ActiveAndEnabled, second.Node.Parent));
        Assert.Same(first, template.Spawn());
        // A spare that went down with its parent is passed over.
        table.Destroy();
        Assert.NotSame(second, template.Spawn());

        ObjectPool.Clear();
        first.Recycle(true);
        Assert.False(first.Exists());
        var loose = template.Spawn();
        loose.Recycle(true);
        Assert.Equal((false, 0), (loose.Exists(), template.Count()));
    }

    // ---- rectangles and the tree

    [Theory]
    [InlineData(AnchorVertical.Top, AnchorHorizontal.Stretch, 0, 1, 1, 1)]
    [InlineData(AnchorVertical.Stretch, AnchorHorizontal.Left, 0, 0, 0, 1)]
    [InlineData(AnchorVertical.Middle, AnchorHorizontal.Right, 1, .5f, 1, .5f)]
    [InlineData(AnchorVertical.Bottom, AnchorHorizontal.Center, .5f, 0, .5f, 0)]
    [InlineData((AnchorVertical)7, AnchorHorizontal.Left, 0, 0, 1, 1)]
    public void Anchors_are_set_by_name(AnchorVertical vertical, AnchorHorizontal horizontal, float left, float bottom, float right,
        float top)
    {
        var child = new Node("child") { SizeDelta = new(5), AnchoredPosition = new(5) };
        world.Root.AddChildAndReset(child, vertical, horizontal);
        Assert.Equal((new Vector2(left, bottom), new Vector2(right, top), Vector2.Zero, Vector2.Zero),
            (child.AnchorMin, child.AnchorMax, child.SizeDelta, child.AnchoredPosition));
    }

    [Fact]
    public void Unscaled_points_turn_and_move_only()
    {
        var node = new Node("node", new Node("parent", world.Root) { Scale = new(3) }) { Rotation = 90, Scale = new(2, 5) };
        var point = node.TransformPointUnscaled(new(10, 0)) - node.WorldPosition;
        Assert.True((point - new Vector2(0, 10)).Length() < .001f);
        Assert.True((node.InverseTransformPointUnscaled(node.WorldPosition + new Vector2(0, 10)) - new Vector2(10, 0)).Length() < .001f);
    }

    [Fact]
    public void A_listener_is_removed_however_often_it_was_added()
    {
        var button = SceneObjectUtils.CreateWithComponent<Button>();
        var (a, b) = (0, 0);
        void One() => a++;
        button.AddListener(One);
        button.AddListener(() => b++);
        button.AddListener(One);
        button.AddListener(null);
        button.RemoveListener(One);
        button.Click();
        Assert.Equal((0, 1, "Button"), (a, b, button.Name));
        ((Button?)null).AddListener(One);
    }

    [Theory]
    [InlineData(true, .01417f, .95833f)]
    [InlineData(false, 0, 1)]
    public void A_panel_keeps_to_the_safe_area(bool high, float bottom, float top)
    {
        world.SafeArea = new(0, 34, 1080, 2266);
        var panel = new Node("panel");
        panel.Add<SafeAreaAutoFitContainer>().ApplyToY = high;
        panel.SetParent(world.Root);
        Assert.Equal((0, bottom, 1, top),
            (panel.AnchorMin.X, MathF.Round(panel.AnchorMin.Y, 5), panel.AnchorMax.X, MathF.Round(panel.AnchorMax.Y, 5)));
    }

    [Fact]
    public void A_field_and_its_text_keep_alike()
    {
        var node = new Node("field", world.Root);
        var bound = node.Add<InputFieldWithError>();
        (bound.InputField, bound.ErrorImage) = (new Node("input", node).Add<InputField>(), new Node("error", node).Add<Picture>());
        var text = new StringWithError();
        (text.Text.Value, text.Error.Value) = ("abc", true);
        bound.Bind(text);
        Assert.Equal(("abc", true), (bound.Text, bound.ErrorImage.Node.Active));
        bound.InputField.Text = "abcd";
        text.Error.Value = false;
        Assert.Equal(("abcd", false), (text.ToString(), bound.ErrorImage.Node.Active));
        node.DestroyNow();
        text.Text.Value = "late";
    }

    [Fact]
    public void Only_web_and_mail_addresses_are_opened()
    {
        var (opened, before) = (new List<string>(), AddressOpener.Launch);
        AddressOpener.Launch = a => opened.Add(a.AbsoluteUri);
        try
        {
            var help = new UrlHelper();
            help.OpenUrl("file:///etc/passwd");
            help.OpenUrl($"mailto:help@example.com?subject={help.MyEscapeURL("two words & more")}");
        }
        finally { AddressOpener.Launch = before; }
        Assert.Equal(["mailto:help@example.com?subject=two%20words%20%26%20more"], opened);
    }

    sealed record Message(int Id, Node Node, Component? Sender, Button? None);

    [Fact]
    public void Nodes_are_written_as_names()
    {
        var button = new Node("place").Add<Button>();
        var options = new JsonSerializerOptions { Converters = { new ComponentJsonConverter() } };
        Assert.Equal("""{"Id":1,"Node":"place","Sender":"Button on place","None":null}""",
            JsonSerializer.Serialize(new Message(1, button.Node, button, null), options));
    }

    [Fact]
    public void A_timer_tells_every_whole_delay()
    {
        var timer = SceneObjectUtils.CreateWithComponent<UTimer>();
        timer.SetDelay(1);
        timer.StartTimer();
        Frame(1);
        timer.ActionPerformedWeak += Count;
        for (var i = 0; i < 36; i++) Frame(.1);
        Assert.Equal(3, told);
        timer.StopTimer();
        timer.StartTimer();
        for (var i = 0; i < 9; i++) Frame(.1);
        Assert.Equal(3, told);

        // It may start over while it tells.
        timer.ActionPerformedWeak += timer.Restart;
        for (var i = 0; i < 22; i++) Frame(.1);
        Assert.Equal(6, told);
    }
    int told;
    void Count() => told++;

    // ---- model, view, controller

    sealed class ShopModel : Model;

    sealed class ShopView : View<ShopModel>
    {
        [Inject] public readonly Container Services = null!;
        public Container? AtWaking;
        protected override void OnWake() => AtWaking = Services;
    }

    sealed class ShopController : Controller<ShopView, ShopModel>
    {
        public int Closed;
        protected override void OnCloseView(ShopView view) => Closed++;
    }

    sealed class ViewFactory(Container container) : Factory(container);

    [Fact]
    public void A_view_follows_its_model()
    {
        using var container = new Container();
        var template = new Node("shop");
        template.Add<ShopView>();
        var view = new ViewFactory(container).CreateObject<ShopView>(template, world.Root);
        Assert.Same(container, view.AtWaking);
        view.Disable();
        var controller = new ShopController();
        controller.Open(null);
        controller.ApplyView(view);
        Assert.True(view.Node.Active);

        controller.Hide();
        Assert.False(view.Node.Active);
        controller.Open(null);
        controller.Close();
        // In sight, it is the controller's to take away.
        Assert.Equal((true, 1), (view.Node.Active, controller.Closed));
        controller.Hide();
        controller.Close();
        Assert.False(view.Exists());
        controller.Open(null);
        controller.Close();
        Assert.Equal(1, controller.Closed);
    }

    [Fact]
    public void Without_a_transition_a_view_shows_with_the_next_frame_and_hides_within_this_one()
    {
        var view = SceneObjectUtils.CreateWithComponent<LoggingView>();
        view.TransitionController.Show();
        Frame();
        Frame();
        Assert.Equal("s S", view.Log);
        using var now = world.On(Phase.Update, () =>
        {
            if (view.Log == "s S") view.TransitionController.Hide();
        });
        Frame();
        Assert.Equal(("s S h H", false), (view.Log, view.Exists()));
    }

    sealed class LoggingView : View<ShopModel>
    {
        public string Log = "";
        public override void OnShowBegin() => Log += "s";
        public override void OnShowEnd() => Log += " S";
        public override void OnHideBegin() => Log += " h";
        public override void OnHideEnd()
        {
            Log += " H";
            base.OnHideEnd();
        }
    }
}
