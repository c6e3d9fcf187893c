using System.Collections;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Common.Chat.Web;

/// <summary>Shows lines of talks that aren't open for a moment, one after the other.</summary>
public class PrivatePreviewWeb : Component
{
    const float FadeTime = .5f, Time = 2, Side = 8, Height = 66;

    sealed record Message(ChannelPrivate Talk, string Name, string MessageText);

    readonly List<Message> _previewQueue = [];
    Func<ChannelPrivate, float?> place = null!;
    Still ground = null!;
    Label text = null!;
    [NotCopied] Routine? presenting;

    /// <param name="place">The middle of a talk's picture, while it is in sight.</param>
    public static PrivatePreviewWeb On(Node parent, Func<ChannelPrivate, float?> place)
    {
        var node = new Node("Preview", parent)
        { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 1), SizeDelta = new(-2 * Side, Height) };
        var preview = node.Add<PrivatePreviewWeb>();
        preview.place = place;
        preview.ground = Kit.Piece(node, "Ground", static (_, _) => { });
        preview.text = Kit.Paragraph(node, "", Fonts.Label, Hue.Ink, name: "Message").Inside(14, 18, 14, 6);
        (preview.text.Rich, preview.text.Overflow) = (true, Overflow.Cut);
        node.Add<CanvasGroup>().BlocksInput = false;
        node.Active = false;
        return preview;
    }

    public void Show(ChannelPrivate talk, string name, string message)
    {
        _previewQueue.Add(new(talk, name, message));
        if (presenting is not { Running: true }) presenting = Routines.Run(Present(), this);
    }

    /// <summary>The player reads it in its place.</summary>
    public void Forget(ChannelPrivate talk)
    {
        var shown = _previewQueue is [var first, ..] && first.Talk == talk;
        _previewQueue.RemoveAll(m => m.Talk == talk);
        if (!shown) return;
        presenting?.Stop();
        Node.Active = false;
        if (_previewQueue.Count > 0) presenting = Routines.Run(Present(), this);
    }

    public void Clear()
    {
        _previewQueue.Clear();
        presenting?.Stop();
        Node.Active = false;
    }

    IEnumerator Present()
    {
        while (_previewQueue is [var message, ..])
        {
            // Nothing waits for a picture that was scrolled away.
            if (place(message.Talk) is { } x)
            {
                Draw(message, x - Side);
                Node.AnchoredPosition = new(0, 4 - PrivateMsgPanelViewWeb.StripHeight);
                Node.MoveYTo(-10 - PrivateMsgPanelViewWeb.StripHeight, FadeTime);
                Node.FadeTo(1, FadeTime);
                yield return Wait.Seconds(FadeTime);
                for (var left = Time; left > 0 && _previewQueue.Count == 1; left -= Clock.Delta) yield return null;
                Node.FadeTo(0, FadeTime);
                yield return Wait.Seconds(FadeTime);
                Node.Active = false;
            }
            _previewQueue.Remove(message);
        }
    }

    void Draw(Message message, float x)
    {
        ground.Show((c, r) => Controls.Tooltip(c, r, r.Left + x, up: true), 18, ("preview", x));
        text.Text = $"<color=#0061C4><b>{ChatMarkup.Escape(message.Name)}</b></color>: {ChatMarkup.Escape(message.MessageText)}";
        Node.Active = true;
        Node.Get<CanvasGroup>()!.Alpha = 0;
    }
}
