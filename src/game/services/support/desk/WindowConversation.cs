using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Helpshift;

public class WindowConversationModel : WindowModel;

/// <summary>What the player and the support have written to each other, and a line for more.</summary>
public class WindowConversationView : WindowView<WindowConversationModel>
{
    const float Width = 480, Height = 400, Inset = 13, Widest = 330, Row = 22;

    ScrollView list = null!;
    InputField field = null!;
    Label hint = null!;

    public event Action<string>? OnSend;

    [ViewTemplate("support/Conversation")]
    static Node Build()
    {
        var view = Build<WindowConversationView>("", Width + 48, Height + 88);
        var body = view.Look.Content;
        Kit.Sea(body, name: "Ground").At(0, 0, Width, Height - 56);
        view.list = Kit.Scroll(body, spacing: 8, dark: true).At(10, 10, Width - 20, Height - 76);
        view.hint = Kit.Paragraph(body, "", Fonts.Body, Hue.CreamSoft, Align.Center).At(60, 130, Width - 120, 80);
        view.field = Kit.Field(body, name: "Line").At(0, Height - 44, Width - 152, 42);
        view.field.Limit = 2000;
        view.field.Submitted = _ => view.Send();
        var send = Kit.Button(body, "", ButtonHue.Green, view.Send, "send", name: "Send").At(Width - 142, Height - 48, 142, 48);
        send.Caption().Localize("LB_BUG_REPORT_DIALOG_SEND");
        return view.Node;
    }

    protected override void OnApplyModel(WindowConversationModel model) => Look.Title = Text("LB_HELP_CONTACT");
    protected override void OnStartEvent() => field.Focus();

    void Send()
    {
        var text = field.Text.Trim();
        if (text == "") return;
        field.SetWithoutEvent("");
        OnSend?.Invoke(text);
    }

    /// <summary>The player needn't write it again.</summary>
    public void GiveBack(string text)
    {
        if (field.Text == "") field.SetWithoutEvent(text);
        hint.Text = "";
        field.Error(Text("LB_BUG_REPORT_DIALOG_SEND_FAILED"));
    }

    public void Show(IReadOnlyList<SupportLine> lines)
    {
        field.Error("");
        hint.Text = lines.Count == 0 ? Text("LB_BUG_REPORT_DIALOG_CONTENT") : "";
        foreach (var old in list.Content!.Children.ToArray()) old.Destroy();
        foreach (var line in lines) Add(line);
        // The lines have their places in the next frame.
        MainThread.Post(() => list.VerticalPosition = 0);
    }

    void Add(SupportLine line)
    {
        const float wide = Width - 36;
        var row = new Node("Row", list.Content!) { SizeDelta = new(wide, 0) };
        var bubble = Kit.Bubble(row, line.own);
        var words = Kit.Paragraph(bubble.Node, line.text, Fonts.Body, Hue.Cream).At(Inset, 9, Widest - 2 * Inset, Row);
        var width = MathF.Min(Widest, MathF.Ceiling(words.PreferredWidth) + 2 * Inset + 2);
        words.At(Inset, 9, width - 2 * Inset + 1, Row);
        var height = MathF.Ceiling(words.PreferredHeight) + 18;
        words.At(Inset, 9, width - 2 * Inset + 1, height - 18);
        bubble.At(line.own ? wide - width : 0, 0, width, height);
        row.SizeDelta = new(wide, height);
        row.Add<LayoutItem>().PreferredHeight = height;
    }

    [ViewSample("support/Conversation")]
    static void Sample(Node node)
    {
        Show(node);
        node.Get<WindowConversationView>()!.Show(
        [
            new(true, "Ahoy! My lucky dauber has gone since yesterday.", 0),
            new(false,
                "Ahoy Marlene, and thank you for writing! One of us will look into it. Meanwhile the questions and answers may help.", 0),
            new(true, "Thank you!", 0),
        ]);
    }
}

[WindowLayer(WindowLayer.PopUp)]
public class WindowConversationController : WindowController<WindowConversationView, WindowConversationModel>
{
    const double Refresh = 10;

    [Inject] readonly SupportDeskProxy _proxy = null!;
    [Inject] readonly DesktopSupportDesk _desk = null!;
    int _shown = -1;
    Delay? _next;

    protected override void OnApplyView(WindowConversationView view)
    {
        view.OnSend += Send;
        Fetch();
    }

    /// <summary>Answers appear while the player looks on.</summary>
    void Fetch()
    {
        _next = Delay.Call(Refresh, Fetch);
        _proxy.Fetch(read: true, Show);
    }

    void Show(SupportConversation? found)
    {
        if (found == null || found.messages.Count == _shown) return;
        _shown = found.messages.Count;
        View?.Show(found.messages);
    }

    void Send(string text) => _proxy.Write(text, found =>
    {
        if (found == null)
        {
            View?.GiveBack(text);
            return;
        }
        _desk.Wrote(text, first: found.messages.Count == 1);
        Show(found);
    });

    protected override void OnDispose() => _next?.Cancel();
}
