using System.Numerics;
using Orb.Bingo.Avatar;
using Orb.Common.Client.gui.ugui;
using Orb.Common.CurrentUser;
using Orb.Common.Util;
using Orb.Common.AvatarSquare;
using Orb.Game.Kit;
using SkiaSharp;
using static Orb.Common.Client.Features;

namespace Orb.Common.Client.content.screens.main.game.game;

/// <summary>
/// Lies over the table while somebody there has lost his connection: who sits where, how long each lost seat is kept, and, after
/// that, the votes on going on without him. The server decides; it sends the screen again or has it go.
/// </summary>
public class ConnectionProblemScreen : SimplePresenter<ConnectionProblemScreenView>
{
    const int Connected = 1;

    readonly Entry[] entries;

    public ConnectionProblemScreen(SConnectionProblem message, ICurrentUserManager currentUser) : base(message)
    {
        var (names, status, times, votes) = (message.name ?? [], message.status ?? [], message.reservedTime ?? [], message.votes ?? []);
        MaxVotes = message.maxVotes;
        entries = new Entry[new[] { names.Length, status.Length, times.Length, votes.Length }.Min()];
        for (var i = 0; i < entries.Length; i++)
            if (status[i] == Connected && currentUser.IsCurrentPlayer(names[i]))
                (HasVote, MyPos) = (true, i);
        for (var i = 0; i < entries.Length; i++)
        {
            entries[i] = Entry.Create(this);
            entries[i].Init(i, names[i] ?? "", status[i], times[i], (byte)votes[i]);
            view!.AddEntry(entries[i]);
            OrbLog.Log(Orb.Bingo.Client.Logger.OrbLogType.Server, LogLevel.Info, "Connection problem screen - {0}:{1}", names[i], times[i]);
        }
        if (Env.GetClient().StateId == Protocol.STATE_SNOOPING) view!.ShowLeaveButton();
    }

    public int MaxVotes { get; }

    /// <summary>The player sits at the table himself, and is there.</summary>
    public bool HasVote { get; }
    public int MyPos { get; }

    protected override ConnectionProblemScreenView CreateView(params object?[] parameters) => ConnectionProblemScreenView.Create();

    public virtual void Show() => view!.Show();
    public virtual void Hide() => view!.Node.Destroy();
    public virtual void kickVote(SKickVote vote) => entries[vote.pos].setVotes((byte)vote.votes);
}

public class ConnectionProblemScreenView : RectTransformPanel
{
    const string Template = "ConnectionProblemScreen/ConnectionProblemScreen";
    const float Width = 620, Bare = 158, LeaveHeight = 66;

    Label textWarning = null!;
    Button buttonLeave = null!;
    Node entriesContainer = null!;
    WindowLook window = null!;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var root = new Node("ConnectionProblemScreen").Stretch();
        var view = root.Add<ConnectionProblemScreenView>();
        Kit.Dim(root, "Grayer").HitTarget = true;
        view.window = Kit.Window(root, "", Width, Bare);
        var body = view.window.Content;
        Kit.Icon(body, "clock", shadow: true).At(0, 0, 56, 56);
        view.textWarning = Kit.Paragraph(body, "", Fonts.Strong, Hue.Ink, name: "Warning").At(70, 0, Width - 118, 56);
        view.textWarning.Upright = Upright.Middle;
        view.entriesContainer = new Node("Entries", body) { SizeDelta = new(Width - 48, 0) }.At(0, 70, Width - 48, 0);
        view.buttonLeave = Kit.Button(body, "", ButtonHue.Red, name: "Leave");
        view.buttonLeave.Node.Dock(.5f, 0, 0, -2, 240, 52);
        view.buttonLeave.Node.Active = false;
        return root;
    }

    public static ConnectionProblemScreenView Create()
    {
        var view = Env.GetPrefab<ConnectionProblemScreenView>(Template)!;
        view.window.Title = Text("LB_LOST_CONNECTION_DIALOG_TITLE");
        view.textWarning.Text = Text("LB_LOST_CONNECTION_DIALOG_TEXT");
        view.buttonLeave.SetText(Text("LB_LEAVE_GAME"));
        view.buttonLeave.Clicked = AppState.Quit;
        return view;
    }

    public void AddEntry(Entry entry)
    {
        var height = entry.Node.Size.Y;
        entriesContainer.AddChild(entry.Node);
        entry.Node.At(0, (entriesContainer.Children.Count - 1) * height, Width - 48, height - 8);
        Grow(height);
    }

    void Grow(float by) => window.Node.SizeDelta += new Vector2(0, (int)by);

    public void ShowLeaveButton()
    {
        buttonLeave.Node.Active = true;
        Grow(LeaveHeight);
    }

    public void Show()
    {
        // Beside the pane's screens, and above them.
        Pane.View!.Node.AddChild(Node);
        window.Motion.Set("Open", true);
    }

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        var view = node.Get<ConnectionProblemScreenView>()!;
        view.window.Title = Text("LB_LOST_CONNECTION_DIALOG_TITLE");
        view.textWarning.Text = Text("LB_LOST_CONNECTION_DIALOG_TEXT");
        for (var seat = 0; seat < 3; seat++)
        {
            var entry = Templates.Build(Entry.Template)!.Get<Entry>()!;
            view.AddEntry(entry);
            entry.Sample(seat);
        }
    }
}

/// <summary>A seat.</summary>
public class Entry : RectTransformPanel
{
    internal const string Template = "ConnectionProblemScreen/Entry";
    const int Connected = 1, Reconnecting = 3, Left = 4;
    static readonly SKColor foregroundConnected = new(6, 117, 7), foregroundReconnecting = new(223, 0, 0);

    AvatarImageSquare avatar = null!;
    Button kick = null!;
    Label textName = null!, textStatus = null!, textVotes = null!;
    SpecIconImage icon = null!;
    AlarmClock timer = null!;
    [NotCopied] ConnectionProblemScreen presenter = null!;
    int pos, connectionStatus, kickVotes;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var root = new Node("Entry") { SizeDelta = new(572, 92) };
        var entry = root.Add<Entry>();
        Kit.Paper(root, "Ground").Inside();
        entry.avatar = Kit.Avatar(root, "").At(12, 10, 64, 64).Node.Add<AvatarImageSquare>();
        var row = Kit.Group(root, "Name").At(92, 8, 250, 30);
        var layout = row.Add<RowLayout>();
        (layout.Spacing, layout.ControlWidth, layout.ChildAlignment) = (8, true, Alignment.Left);
        entry.textName = Kit.Text(row, "", Fonts.Heading, Hue.Ink, Align.Left, "Name");
        entry.icon = new Node("Mark", row) { SizeDelta = new(26) }.Add<SpecIconImage>();
        entry.textStatus = Kit.Text(root, "", Fonts.Strong.At(16), foregroundConnected, Align.Left, "Status").At(92, 40, 116, 28);
        entry.textVotes = Kit.Text(root, "", Fonts.Small.At(14), Hue.InkSoft, Align.Left, "Votes").At(214, 40, 140, 28);
        var clock = Kit.Well(root, "Clock", 14, Hue.Sea950.A(.85f)).At(360, 24, 56, 36);
        entry.timer = clock.Add<AlarmClock>();
        entry.timer.text = Kit.Text(clock, "", Fonts.Button, Hue.Calm, name: "Time").Inside();
        entry.kick = Kit.Button(root, "", ButtonHue.Red, size: 15, name: "Kick").At(426, 20, 134, 44);
        return root;
    }

    public static Entry Create(ConnectionProblemScreen presenter)
    {
        var entry = Env.GetPrefab<Entry>(Template)!;
        entry.presenter = presenter;
        return entry;
    }

    public void Init(int position, string playerName, int status, int time, int votes)
    {
        (pos, connectionStatus) = (position, status);
        Service<IAvatarManager>().ApplyAvatar(avatar, playerName, -1);
        textName.Text = playerName;
        icon.Node.Active = false;
        Players.GetByName(playerName)?.ApplyIcon(icon);
        textStatus.Text = Text("LB_STATUS_CONNECTED");
        kick.SetText(Text("LB_WAITING"));
        kick.Interactable = false;
        kick.Clicked = () => Env.GetClient().AddMsg(new Msg.Int(Protocol.C_KICK_VOTE, pos));
        setVotes(votes);
        timer.TotalTime = time;
        timer.TimeOut += enableVote;
        setConnected(status);
    }

    int Mine => 1 << presenter.MyPos;

    public void setVotes(int votes)
    {
        kickVotes = votes;
        textVotes.Text = Text("LB_KICKVOTES").Replace("<num>", $"{Math.Max(0, presenter.MaxVotes - BitOperations.PopCount((uint)votes))}");
        if (!kick.Interactable || (votes & Mine) == 0) return;
        kick.Interactable = kick.Node.Active = false;
    }

    public void setConnected(int status)
    {
        if (status is not (Connected or Reconnecting or Left)) return;
        var waits = status == Reconnecting;
        textStatus.Text = Text(status switch
        {
            Connected => "LB_STATUS_CONNECTED",
            Reconnecting => "LB_STATUS_RECONNECTING",
            _ => "LB_STATUS_LEFT_GAME"
        });
        textStatus.Ink = status == Connected ? foregroundConnected : foregroundReconnecting;
        textVotes.Node.Active = kick.Node.Active = timer.Node.Active = waits;
        if (waits) timer.StartTimer();
    }

    public void enableVote()
    {
        kick.SetText(Text("LB_KICK"));
        kick.Interactable = presenter.HasVote && connectionStatus == Reconnecting && (kickVotes & Mine) == 0;
    }

    [ViewSample(Template)]
    static void Sample(Node node) => node.Get<Entry>()!.Sample(1);

    internal void Sample(int seat)
    {
        avatar.PlayerName = textName.Text = seat switch { 0 => "Tessa", 1 => "Captain_Bo", _ => "Emma" };
        icon.Node.Active = false;
        textVotes.Text = Text("LB_KICKVOTES").Replace("<num>", "2");
        kick.SetText(Text("LB_KICK"));
        timer.TotalTime = 45;
        setConnected(seat switch { 0 => Connected, 1 => Reconnecting, _ => Left });
    }
}
