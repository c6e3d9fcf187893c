using System.Text.RegularExpressions;
using Orb.Common.Util;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using static Orb.Common.Client.Features;

namespace Orb.Bingo.Support;

public class WindowBugReportModel : WindowModel;

/// <summary>The player describes what went wrong.</summary>
public class WindowBugReportView : WindowView<WindowBugReportModel>
{
    const float Width = 460, Height = 340;

    Label warning = null!, content = null!;
    InputField message = null!;
    Button send = null!, cancel = null!;

    public event Action<string>? OnSend;

    [ViewTemplate("overlays/dialog_bug_report")]
    static Node Build()
    {
        var view = Build<WindowBugReportView>("", Width + 48, Height + 88);
        var body = view.Look.Content;
        view.content = Kit.Paragraph(body, "", Fonts.Body, Hue.Ink).At(0, 0, Width, 50);
        view.message = Kit.Field(body, name: "Message").At(0, 58, Width, 160);
        view.message.MultiLine = true;
        view.message.Limit = 2000;
        view.warning = Kit.Paragraph(body, "", Fonts.Label, Hue.Danger).At(0, 224, Width, 44);
        view.send = Kit.Button(body, "", ButtonHue.Green, () => view.OnSend?.Invoke(view.message.Text), name: "Send").At(236, 280, 224, 52);
        view.cancel = Kit.Button(body, "", ButtonHue.Gray, view.InitiateWindowClosing, name: "Cancel").At(0, 280, 224, 52);
        return view.Node;
    }

    protected override void OnApplyModel(WindowBugReportModel model)
    {
        Look.Title = Text("LB_BUG_REPORT");
        content.Text = Text("LB_BUG_REPORT_DIALOG_CONTENT");
        send.SetText(Text("LB_BUG_REPORT_DIALOG_SEND"));
        cancel.SetText(Text("LB_CANCEL"));
        ShowWarning("");
    }

    public void ShowWarning(string text) => warning.Text = text;

    /// <summary>The log is on its way; that may take a while.</summary>
    public void ShowSending(bool on)
    {
        send.Interactable = !on;
        send.SetText(Text(on ? "LB_READING" : "LB_BUG_REPORT_DIALOG_SEND"));
    }

    [ViewSample("overlays/dialog_bug_report")]
    static void Sample(Node node)
    {
        Show(node);
        var view = node.Get<WindowBugReportView>()!;
        view.message.Text = "The wheel went on turning after I had left it.";
        view.ShowWarning(Text("LB_BUG_REPORT_DIALOG_WARNING").Replace("<count>", "10"));
    }
}

[WindowLayer(WindowLayer.PopUp)]
public partial class WindowBugReportController : WindowController<WindowBugReportView, WindowBugReportModel>
{
    [Inject] readonly IBingoSupportManager _supportManager = null!;
    [Inject] readonly SupportConfig _config = null!;
    bool _sending;

    [GeneratedRegex(@"\b\w{2,}\b")]
    private static partial Regex Word();

    public static int CountWords(string text) => Word().Count(text);

    protected override void OnApplyView(WindowBugReportView view) => view.OnSend += SendReport;

    void SendReport(string text)
    {
        if (_sending) return;
        text = text.Trim();
        if (CountWords(text) < _config.BugReportDialogMinWordsCount)
        {
            View?.ShowWarning(Text("LB_BUG_REPORT_DIALOG_WARNING").Replace("<count>", _config.BugReportDialogMinWordsCount.ToString()));
            return;
        }
        View?.ShowWarning("");
        View?.ShowSending(true);
        Listen(true);
        _supportManager.SendConsoleLogOnly(text, null);
    }

    void Listen(bool on)
    {
        _supportManager.OnConsoleLogOnlySent -= OnSent;
        _supportManager.OnConsoleLogFailed -= OnFailed;
        _sending = on;
        if (!on) return;
        _supportManager.OnConsoleLogOnlySent += OnSent;
        _supportManager.OnConsoleLogFailed += OnFailed;
    }

    void OnSent()
    {
        Close();
        _supportManager.StartTimeLimit();
        ChatHistory.AddInfoMessage(Text("LB_BUG_REPORT_DIALOG_SENT_SUCCESSFULLY"));
    }

    void OnFailed()
    {
        Listen(false);
        View?.ShowSending(false);
        View?.ShowWarning(Text("LB_BUG_REPORT_DIALOG_SEND_FAILED"));
    }

    protected override void OnDispose() => Listen(false);
}
