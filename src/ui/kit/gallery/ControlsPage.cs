using System.Collections;
using Orb.Common.Client.gui.scripts;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Core.Timers;
using Orb.Framework.UI.Timers;
using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Game.Kit.Gallery;

/// <summary>Controls with a behaviour of their own: clocks, tabs of buttons, a chat, lists that load, things that fly.</summary>
static class ControlsPage
{
    [ViewTemplate("gallery/controls")]
    public static Node Build()
    {
        var page = Page.Teal("Controls");
        Clocks(Page.Box(page, "Clocks and numbers", 16, 16, 424, 240));
        Chat(Page.Box(page, "A chat that follows its newest line", 16, 272, 424, 462));
        Choices(Page.Box(page, "Tabs of buttons, and a list as a sheet", 456, 16, 424, 240));
        Loading(Page.Box(page, "Pull beyond the end to load more", 456, 272, 424, 462));
        Volume(Page.Box(page, "A slider that tells the end, and named states", 896, 16, 422, 240));
        Sky(Page.Box(page, "Layers at their own speed", 896, 272, 422, 226));
        Flights(Page.Box(page, "Flights and streams", 896, 514, 422, 220));
        return page;
    }

    static void Each(Node box, double seconds, Action act)
    {
        act();
        new Sequence().Wait(seconds).Call(act).Loop().On(box);
    }

    // ---- what counts

    static void Clocks(Node box)
    {
        Kit.Well(box, radius: 20).At(20, 50, 110, 110);
        var clock = Kit.Group(box, "Clock").At(20, 50, 110, 110).Add<AlarmClock>();
        clock.text = Kit.Text(clock.Node, "", Fonts.Display, Hue.Calm);
        clock.TimeOut += () =>
        {
            clock.TotalTime = 15;
            clock.StartTimer();
        };
        Kit.Text(box, "Alarm clock", Fonts.Label, Hue.CreamSoft).At(10, 168, 130, 20);

        var disc = Kit.Group(box, "Timer").At(158, 52, 106, 106).Add<Picture>();
        (disc.Sprite, disc.From) = (Pictures.Get("icons/wheel"), FillFrom.Around);
        var timer = disc.Node.Add<AnimatedTimer>();
        timer.timer = disc;
        timer.setMoveTime(5);
        Kit.Text(box, "Fills in 5 seconds", Fonts.Label, Hue.CreamSoft).At(140, 168, 144, 20);

        var number = Kit.Text(box, "", Fonts.Amount, Hue.SunLight).At(290, 84, 124, 40).Node.Add<RichTextAnimator>();
        Kit.Text(box, "Counted up", Fonts.Label, Hue.CreamSoft).At(290, 168, 124, 20);

        var (pool, label) = (new TimerPool(), Kit.Text(box, "", Fonts.Strong, Hue.Cream).At(20, 200, 384, 26));
        var countdown = pool.Get();
        var text = new TmpTimerText();
        text.Init(countdown, label);
        text.SetCustomTimerText("The sale ends in {0}");
        countdown.StartTimer(Epoch.Current + 7265);
        Each(box, 1, pool.Tick);
        Each(box, 5, () =>
        {
            timer.startTimer();
            timer.ProgressEnabled = true;
            number.SetAnimatedValue(0, 250, true, " XP");
        });
        clock.TotalTime = 15;
        clock.StartTimer();
    }

    // ---- a chat

    static void Chat(Node box)
    {
        string[] lines =
        [
            "Good luck everyone!", "One to go on card 3…", "Who has the golden ball?", "Bingo!", "Well done, Tessa",
            "See you in the next round"
        ];
        var area = Kit.Group(box, "Chat").At(14, 44, 398, 350);
        var view = Kit.Scroll<OrbScrollRect>(area, 6, dark: true);
        view.Node.Add<FadeableScrollbar>();
        area.Add<AutoScrollDown>();
        void Say(string text, bool own)
        {
            var bubble = Kit.Bubble(view.Content!, own).At(0, 0, 380, 38).Node;
            Kit.Text(bubble, text, Fonts.Body, Hue.Cream, Align.Left).Inside(14, 0, 14);
        }
        var said = 0;
        for (; said < 12; said++) Say(lines[said % lines.Length], false);
        Each(box, 2, () =>
        {
            if (said < 200) Say(lines[said++ % lines.Length], false);
        });
        var field = Kit.Field<ArrowListenerRichTextInputField>(box, "Say something; the up key brings it back").At(14, 404, 398, 42);
        var last = "";
        field.Submitted += text =>
        {
            if (text == "") return;
            Say(last = text, true);
            field.Text = "";
        };
        field.KeyUp += () =>
        {
            field.Text = last;
            field.Caret = last.Length;
        };
    }

    // ---- choices

    static void Choices(Node box)
    {
        var told = Kit.Text(box, "", Fonts.Strong, Hue.Cream).At(20, 112, 384, 26);
        var group = Kit.Group(box, "Tabs").Add<ToggleButtonGroup>();
        group.toggles =
        [
            .. new[] { "Cards", "Daubers", "Frames" }.Select((text, i) =>
            {
                var tab = new Node(text, group.Node).Place(20 + i * 132, 50, 120, 46);
                tab.Add<HitArea>();
                tab.Add<Button>();
                var choice = tab.Add<ToggleObject>();
                Node Face(ButtonHue hue)
                {
                    var face = Kit.Group(tab, "Face");
                    var look = face.Add<ButtonLook>();
                    look.Colour = hue;
                    Kit.Text(look.Face, text, Fonts.Strong, hue.Ink);
                    return face;
                }
                (choice.activate, choice.deactivate) = ([Face(ButtonHue.Orange)], [Face(ButtonHue.DarkBlue)]);
                return choice;
            })
        ];
        group.onSelectedChange += t => told.Text = $"Now you see the {t.Name.ToLowerInvariant()}.";
        group.toggles[0].State = ToggleObject.ToggleState.Active;

        var menu = Kit.DropDown<OrbDropDownMenu>(box, ["A quiet room", "A busy room", "Any room", "The room of a friend"])
            .At(20, 160, 384, 42);
        var sheet = menu.Template!.Add<OrbDropDownTemplate>();
        (sheet.Width, sheet.Padding, sheet.CloseButton) = (420, new(16), Kit.Button(sheet.Node, "Close", ButtonHue.Gray));
        var line = Kit.Piece(sheet.Node.GetInChildren<Toggle>(inactive: true)!.Node, "separator",
            static (c, r) => c.Round(r, 1, Hue.Paper300)).Node;
        line.AnchorMin = default;
        line.AnchorMax = new(1, 0);
        line.Pivot = new(.5f, 0);
        line.SizeDelta = new(-20, 0);
    }

    // ---- a list that loads

    static void Loading(Node box)
    {
        var area = Kit.Group(box, "Messages").At(14, 44, 398, 402);
        var view = Kit.Scroll<OrbScrollRect>(area, 5, dark: true);
        var loader = area.Add<ScrollLoader>();
        loader.scroll = view;
        loader.loadingAnim = new Node("Loading", area) { Active = false }.Dock(.5f, 0, 0, 12, 48, 48);
        Kit.Icon(loader.loadingAnim, "wheel").Node.TurnTo(-360, 1).Ease(Ease.Linear).Loop();
        var rows = 0;
        void More()
        {
            for (var end = rows + 10; rows < end; rows++)
                Kit.Text(Kit.Row(view.Content!, rows, 46, dark: true).Node, $"Message {rows + 1} from the pier", Fonts.Strong, Hue.Cream,
                    Align.Left).Inside(14, 0, 14);
        }
        More();
        loader.OnStartLoading += () => Delay.Call(1, () =>
        {
            if (!loader.Exists()) return;
            More();
            loader.StopLoading();
        });
    }

    // ---- slider and states

    static void Volume(Node box)
    {
        var label = Kit.Text(box, "64%", Fonts.Strong, Hue.SunLight).At(330, 48, 76, 30);
        var ended = Kit.Text(box, "Move the knob", Fonts.Label, Hue.CreamSoft).At(20, 82, 382, 22);
        var slider = Kit.Slider<OrbSlider>(box, .64f, label.Node.Add<ShowSliderValueText>().UpdateLabel).At(20, 48, 300, 30);
        slider.OnEndDragEvent += () => ended.Text = $"Let go at {slider.Value:P0}";

        var puffin = Kit.Art(box, "puffin").At(176, 118, 70, 94).Node;
        var look = puffin.Add<Animator>();
        look.State("Rest");
        look.AddLayer("large").State("large").Scale(puffin, 1.25f);
        look.AddLayer("small").State("small").Scale(puffin, .6f);
        look.AddLayer("tipsy").State("tipsy").Turn(puffin, 25);
        var state = puffin.Add<DynamicState>();
        string[] states = ["large", "small", "tipsy", "plain"];
        for (var i = 0; i < 4; i++)
        {
            var name = states[i];
            Kit.Button(box, name, ButtonHue.Blue, () => state.SetState(name), size: 16).At(i < 2 ? 20 : 290, 120 + i % 2 * 50, 112, 42);
        }
    }

    // ---- layers

    static void Sky(Node box)
    {
        var window = Kit.Group(box, "Sky").At(14, 44, 394, 168);
        window.Add<ClipBox>();
        Kit.Piece(window, "Air", static (c, r) => c.Round(r, 0, Hue.Sea400, Hue.Sea200), 0, "sky air");
        Kit.Piece(window, "Sea", static (c, r) => c.Round(r, 0, Hue.Hex(0x56AEB6), Hue.Sea600), 0, "far sea").At(0, 104, 394, 40);
        Kit.Piece(window, "Beach", static (c, r) => c.Round(r, 0, Hue.Paper200, Hue.Paper300), 0, "beach").At(0, 140, 394, 28);
        var parallax = Kit.Group(window, "Layers").Add<ParallaxScroll>();
        // Two strips of each layer take turns.
        Node[] Strips(string name, Action<SKCanvas, int> draw) =>
        [
            .. Enumerable.Range(0, 2).Select(i => Kit.Piece(parallax.Node, name, (c, _) => draw(c, i)).At(i * 400, 0, 400, 168).Node)
        ];
        parallax.rectTransformLayers =
        [
            new(Strips("Clouds", static (c, i) =>
            {
                Scenery.Cloud(c, 90 + i * 30, 40, .5f, Mood.Golden);
                Scenery.Cloud(c, 290, 58, .36f, Mood.Golden);
                Scenery.Gull(c, 200, 30 + i * 20, .8f, Hue.Paper0);
            }), .2f),
            new(Strips("Boats", static (c, i) =>
            {
                Sail.Draw(c, 110 + i * 60, 124, .6f);
                Sail.Draw(c, 300, 118, .4f);
            }), .5f),
            new(Strips("Shore", static (c, i) =>
            {
                c.Art("symbol-lighthouse", Brush.Rect(20 + i * 40, 62, 94, 94));
                c.Art("symbol-crab", Brush.Rect(190, 116, 40, 40));
                c.Art("symbol-starfish", Brush.Rect(300 - i * 30, 122, 34, 34));
            }), 1),
        ];
        // The strip to drag lies over the picture.
        var view = ScrollView.On(Kit.Group(window, "Drag"), sideways: true);
        view.Content!.Width = 2400;
        parallax.scrollBar = view;
        Tween.To(() => view.HorizontalPosition, x =>
        {
            if (!view.Dragging) view.HorizontalPosition = x;
        }, 1f, 12).Ease(Ease.InOutSine).PingPong().On(box);
    }

    // ---- flights

    static void Flights(Node box)
    {
        var (chest, star) = (Kit.Icon(box, "chest", shadow: true).At(24, 120, 76, 76).Node,
            Kit.Icon(box, "trophy", shadow: true).At(322, 60, 76, 76).Node);
        var path = Kit.Group(box, "Path").Add<ParticleFlyPath>();
        (path.time, path.easing, path.curveY) = (1.6f, new((0, 0), (.5, .35), (1, 1)), new((0, 0), (.5, 70), (1, 0)));
        var coin = Kit.Icon(box, "coin").At(40, 140, 40, 40).Node;

        var stream = new Node("Stream", star) { SizeDelta = default }.Add<Particles>();
        (stream.Colours, stream.Size) = ([Hue.Sun, Hue.SunLight, Hue.Coral], (4, 9));
        var aligner = star.Add<ParticleStreamAligner>();
        (aligner.particleSystemToAdjust, aligner.startingPointSize, aligner.movementTime) = (stream, 60, .9f);

        box.Add<Starter>().Steps = Fly;

        IEnumerator Fly()
        {
            while (true)
            {
                coin.Active = true;
                yield return path.Launch(coin, chest.WorldPosition, star.WorldPosition);
                coin.Active = false;
                aligner.ApplyParticleSettings(chest);
                stream.Burst(24);
                yield return Wait.Seconds(1.4);
            }
        }
    }

    /// <summary>Runs steps as long as the page is shown.</summary>
    sealed class Starter : Component
    {
        public Func<IEnumerator>? Steps;
        protected override void OnStart() => StartRoutine(Steps!());
    }
}
