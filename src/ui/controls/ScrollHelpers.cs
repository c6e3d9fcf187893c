using System.Collections;

namespace Orb.Common.Client.gui.ugui
{
    /// <summary>The game's scroll view: a wheel moves it by a useful way, however little its template says.</summary>
    public class OrbScrollRect : ScrollView
    {
        protected override void OnWake()
        {
            if (Sensitivity is > 0 and <= 1) Sensitivity = 25;
        }
    }

    /// <summary>Asks for more when the player pulls a list beyond its end. Call <see cref="StopLoading"/> when it is there.</summary>
    public class ScrollLoader : Component
    {
        const float Pull = 80;

        public ScrollView? scroll;
        public Node? loadingAnim;
        [NotCopied] bool isLocked;
        [NotCopied] double free;

        public event Action? OnStartLoading;

        protected override void OnUpdate()
        {
            if (isLocked || OnStartLoading == null || Clock.Now < free || scroll.Live() is not { Content: { } content } view) return;
            var hidden = content.Height - view.Viewport.Height;
            if (hidden <= 0 || content.AnchoredPosition.Y <= hidden + Pull) return;
            Lock(true);
            OnStartLoading();
        }

        public void StopLoading()
        {
            Lock(false);
            // While the content springs back it is still pulled.
            free = Clock.Now + 1;
        }

        void Lock(bool on)
        {
            isLocked = on;
            if (scroll.Exists()) scroll.Enabled = !on;
            if (loadingAnim.Exists()) loadingAnim.Active = on;
        }
    }

    public class OrbSlider : Slider
    {
        /// <summary>The handle was let go.</summary>
        public Action? OnEndDragEvent { get; set; }

        protected override void Drop()
        {
            base.Drop();
            OnEndDragEvent?.Invoke();
        }
    }
}

namespace Orb.Common.Client.gui.scripts
{
    /// <summary>Shows the scrollbars of its scroll view only while the player moves the content.</summary>
    public class FadeableScrollbar : Component, IDragBegin, IDragEnd
    {
        const float Slow = 20;

        /// <summary>Seconds of a fade.</summary>
        public float speed = .3f;
        ScrollView? scrollrect;
        readonly List<CanvasGroup> canvasScrollBars = [];
        Routine? watching;

        protected override void OnStart()
        {
            scrollrect = Get<ScrollView>();
            foreach (var bar in new[] { scrollrect?.HorizontalBar, scrollrect?.VerticalBar })
            {
                if (!bar.Exists()) continue;
                var group = bar.Node.GetOrAdd<CanvasGroup>();
                (group.BlocksInput, group.Interactive, group.Alpha) = (false, false, 0);
                canvasScrollBars.Add(group);
            }
        }

        public void OnDragBegin(PointerEvent e)
        {
            watching?.Stop();
            Fade(1);
        }

        public void OnDragEnd(PointerEvent e) => watching = StartRoutine(HideWhenSlow());

        IEnumerator HideWhenSlow()
        {
            while (MathF.Abs(scrollrect!.Velocity.Y) > Slow) yield return Wait.Seconds(.1);
            Fade(0);
        }

        void Fade(float alpha)
        {
            foreach (var group in canvasScrollBars)
            {
                Tween.Kill(group);
                group.FadeTo(alpha, speed).Tag(group);
            }
        }
    }
}
