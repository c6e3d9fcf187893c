using System.Collections;
using Orb.Common.Chat.Parser;
using Orb.Common.Smiles;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat.Web;

/// <summary>Shows lines of talks that aren't open for a moment, one after the other.</summary>
public class PrivatePreviewWeb : Component
{
    const float FadeTime = .5f, Time = 2, Side = 8, Above = 18, Below = 8, Row = 20;

    sealed record Message(ChannelPrivate Talk, string Name, string MessageText);

    readonly List<Message> _previewQueue = [];
    Func<ChannelPrivate, float?> place = null!;
    Node bubble = null!;
    Still ground = null!;
    Label text = null!;
    [NotCopied] Routine? presenting;

    /// <param name="place">The middle of a talk's picture, while it is in sight.</param>
    public static PrivatePreviewWeb On(Node parent, Func<ChannelPrivate, float?> place)
    {
        var preview = Kit.Group(parent, "Previews").Add<PrivatePreviewWeb>();
        preview.place = place;
        var bubble = preview.bubble = new Node("Preview", preview.Node)
        {
            AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 1), SizeDelta = new(-2 * Side, 0), Active = false
        };
        preview.ground = Kit.Piece(bubble, "Ground", static (_, _) => { });
        preview.text = Kit.Paragraph(bubble, "", Fonts.Label, Hue.Ink, name: "Message")
            .Inside(14, Above, 14, Below);
        (preview.text.Rich, preview.text.Overflow) = (true, Overflow.Cut);
        bubble.Add<CanvasGroup>().BlocksInput = false;
        return preview;
    }

    public void Show(ChannelPrivate talk, string name, string message)
    {
        _previewQueue.Add(new(talk, name, message));
        if (presenting is not { Running: true }) presenting = StartRoutine(Present());
    }

    /// <summary>The player reads it in its place.</summary>
    public void Forget(ChannelPrivate talk)
    {
        var shown = _previewQueue is [var first, ..] && first.Talk == talk;
        _previewQueue.RemoveAll(m => m.Talk == talk);
        if (!shown) return;
        presenting?.Stop();
        bubble.Active = false;
        if (_previewQueue.Count > 0) presenting = StartRoutine(Present());
    }

    public void Clear()
    {
        _previewQueue.Clear();
        presenting?.Stop();
        bubble.Active = false;
    }

    IEnumerator Present()
    {
        while (_previewQueue is [var message, ..])
        {
            // Nothing waits for a picture that was scrolled away.
            if (place(message.Talk) is { } x)
            {
                Draw(message, x - Side);
                bubble.AnchoredPosition = new(0, 4 - PrivateMsgPanelViewWeb.StripHeight);
                bubble.MoveYTo(-10 - PrivateMsgPanelViewWeb.StripHeight, FadeTime);
                bubble.FadeTo(1, FadeTime);
                yield return Wait.Seconds(FadeTime);
                for (var left = Time; left > 0 && _previewQueue.Count == 1; left -= Clock.Delta) yield return null;
                bubble.FadeTo(0, FadeTime);
                yield return Wait.Seconds(FadeTime);
                bubble.Active = false;
            }
            _previewQueue.Remove(message);
        }
    }

    void Draw(Message message, float x)
    {
        ground.Show((c, r) => Controls.Tooltip(c, r, r.Left + x, up: true), 18, ("preview", x));
        var parser = Service<IChatParserManager>();
        var words = parser.Parse(message.MessageText, parser.GetFilter<ChatFilterSmile>())
            .Select(p => p is ParsedSmile smile ? new IconSegment("", smile.AnimatedSmile).Markup : ChatMarkup.Escape(p.RawText));
        text.Text = $"<color=#0061C4><b>{ChatMarkup.Escape(message.Name)}</b></color>: {string.Concat(words)}";
        bubble.Active = true;
        bubble.Height = Above + Below + MathF.Min(text.PreferredSize(bubble.Width - 28).Y, 2 * Row);
        AnimatedSmileView.PlayIn(text);
        bubble.Get<CanvasGroup>()!.Alpha = 0;
    }
}
