using System.Numerics;
using Orb.Common.Client.gui.ugui;

namespace Orb.Common.Client.list
{
    /// <summary>
    /// A strip of equal places, called holders, with contents for those in sight alone: a content that has left the window
    /// changes places with an empty holder that comes into it. A layout group must place the holders.
    /// </summary>
    public class ScrollRectCached : OrbScrollRect
    {
        /// <summary>In the order of the strip.</summary>
        protected readonly List<Node> holders = [];
        [NotCopied] readonly Queue<Node> holdersVisibleToSwap = new(8), holdersInvisibleToSwap = new(8);

        public void Add(Vector2 size)
        {
            holders.Add(new Node($"holder_{holders.Count}", Content) { SizeDelta = size });
        }

        public virtual void FullReset()
        {
            for (var i = 0; i < holders.Count; i++)
            {
                Hide(i);
                holders[i].Destroy();
            }
            holders.Clear();
        }

        /// <summary>Fills the holder of an index, which has come into sight.</summary>
        public virtual void Show(int index) { }

        /// <summary>The holder of an index has left the window.</summary>
        public virtual void Hide(int index) { }

        protected override void OnLateUpdate()
        {
            base.OnLateUpdate();
            SwapHolders();
        }

        void SwapHolders()
        {
            holdersInvisibleToSwap.Clear();
            foreach (var holder in holders)
            {
                var visible = UIExtensions.RectOverlaps(Viewport, holder);
                if (visible && holder.Children.Count == 0) holdersVisibleToSwap.Enqueue(holder);
                else if (!visible && holder.Children.Count > 0) holdersInvisibleToSwap.Enqueue(holder);
            }
            while (holdersVisibleToSwap.TryDequeue(out var shown))
            {
                if (holdersInvisibleToSwap.TryDequeue(out var full))
                {
                    Hide(holders.IndexOf(full));
                    SwapTransforms(shown, full);
                    shown = full;
                }
                Show(holders.IndexOf(shown));
            }
        }

        public void SwapTransforms(Node first, Node second)
        {
            var (a, b) = (holders.IndexOf(first), holders.IndexOf(second));
            if (a > b) (first, second, a, b) = (second, first, b, a);
            second.Index = a;
            first.Index = b;
            (holders[a], holders[b]) = (second, first);
        }

        /// <summary>Brings a holder to the middle of a window that scrolls up and down, as far as the content reaches.</summary>
        public void CenterOn(int index)
        {
            if (Vertical && Content is { } content)
            {
                Layout.Settle();
                var wanted = -holders[index].AnchoredPosition.Y - Viewport.Height / 2;
                content.AnchoredPosition = content.AnchoredPosition with
                {
                    Y = Math.Clamp(wanted, 0, MathF.Max(0, content.Height - Viewport.Height))
                };
            }
            SwapHolders();
        }
    }

    public static class UIExtensions
    {
        /// <summary>Whether two nodes overlap on the screen.</summary>
        public static bool RectOverlaps(this Node rectangle1, Node rectangle2) => rectangle1.WorldBounds.Overlaps(rectangle2.WorldBounds);
    }
}

namespace Orb.Bingo.Scroll
{
    /// <summary>Keeps the handle of a long list's scrollbar large enough to catch.</summary>
    public class ScrollbarHandleMinSize : Component
    {
        public float _handleMinSize = .15f;
        public Scrollbar? _scrollbarHandle;

        protected override void OnWake() => Apply();
        protected override void OnLateUpdate() => Apply();
        void Apply()
        {
            if (_scrollbarHandle.Exists() && _scrollbarHandle.Size < _handleMinSize) _scrollbarHandle.Size = _handleMinSize;
        }
    }
}
