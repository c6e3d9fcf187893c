using Orb.Bingo.Coins;
using Orb.Common.Client;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Util.support;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using View = Orb.Game.Kit.View;

namespace Orb.Bingo.Casino;

/// <summary>The screen of one side game: the pier by night, what the game puts on it, and the furniture that all games share.</summary>
public abstract class CasinoGameView : RectTransformPanel
{
    protected int autoPlayDelay = 2;
    protected float balanceAnimationDuration = .5f, scorePanelFreezeDuration = 1;

    /// <summary>The plates belong to the words here, so there is no background to open first.</summary>
    protected bool scorePanelBackgroundLock = true;
    protected AnimationSettings scorePanelAnimationSettings = new() { maximumScale = 1.5f };
    protected ScorePanel? scorePanel;
    protected CasinoGame _casinoGame = null!;

    [NotCopied] ICasinoTopBar? _casinoHeader;
    IWindowController? helpPage;
    Particles? particle;
    Tween? playAgainTween, balanceTween;
    long balance;

    // ---- building

    /// <summary>What the game itself draws on, between the bar above and the counter below.</summary>
    protected Node Table { get; private set; } = null!;

    protected static T Build<T>(View? pier = null) where T : CasinoGameView, new()
    {
        var node = new Node(typeof(T).Name).Stretch();
        var view = node.Add<T>();
        Kit.Scenery(node, pier ?? View.Casino);
        Kit.Lights(node, 74, 26);
        view.Table = Kit.Group(node, "Table");
        return view;
    }

    /// <summary>Once, right after the template was built.</summary>
    public virtual void Init(CasinoGame game)
    {
        _casinoGame = game;
        Node.Active = false;
    }

    /// <summary>Particles for wins, and the panel that tells them.</summary>
    public void AddAdditionalDialogs()
    {
        if (scorePanel == null) return;
        if (particle == null)
        {
            particle = Kit.Confetti(scorePanel.Node.Parent!, "WinParticles");
            particle.Node.Place(scorePanel.Node.AnchoredPosition.X - 1, -scorePanel.Node.AnchoredPosition.Y - 1, 2, 2);
            particle.Node.Index = scorePanel.Node.Index;
        }
        scorePanel.Init(scorePanelAnimationSettings, scorePanelBackgroundLock, scorePanelFreezeDuration, particle);
    }

    public abstract bool AllowAutoPlay { get; }
    public virtual void Reset() { }

    // ---- the counter below

    protected CasinoHUD CasinoHud => CasinoHUD.Shared;
    protected CasinoHUDView.CommonControls CommonControls => CasinoHud.View!.Common;

    public void ShowHUD(int gameId)
    {
        CasinoHud.ShowInMinigame(Node, gameId, AllowAutoPlay);
        CasinoHud.OnAutoPlayButtonPressed += OnAutoPlayButtonPressed;
        SetUpHUDActions();
    }

    public void HideHUD() => CasinoHud.Hide();

    void SetUpHUDActions()
    {
        CasinoHud.View!.CleanListeners();
        Bind(CasinoHud.ActiveDealButton, _casinoGame.Deal);
        Bind(CommonControls.IncreaseBetButton, _casinoGame.AddBet);
        Bind(CommonControls.DecreaseBetButton, _casinoGame.ReduceBet);
        Bind(CommonControls.MaxBetButton, _casinoGame.MaxBet);
        SetUpHUDActionsImpl();
    }

    /// <summary>The game's own buttons.</summary>
    protected abstract void SetUpHUDActionsImpl();

    protected static void Bind(Button? button, Action action)
    {
        if (button.Exists()) button.Clicked += action;
    }

    public void UpdateBet(string text)
    {
        if (Shows) CommonControls.BetText.Text = text;
    }
    public void DealButtonSetInteractable(bool on)
    {
        if (Shows) CasinoHud.ActiveDealButton.Interactable = on;
    }

    public void BetButtonsSetInteractable(bool on)
    {
        if (!Shows) return;
        foreach (var b in (Button[])
            [CommonControls.IncreaseBetButton, CommonControls.DecreaseBetButton, CommonControls.MaxBetButton]) b.Interactable = on;
    }

    /// <summary>The counter serves this game at present, not another one.</summary>
    protected bool Shows => CasinoHud.IsIn(Node);

    // ---- the bar above

    public ICasinoTopBar CasinoHeader => _casinoHeader ??= CreateTopBar();
    protected virtual ICasinoTopBar CreateTopBar() => new CasinoGameTopBar();

    public virtual void SetTopBar()
    {
        CasinoHeader.SetTitle(CasinoUtils.GetTitle(_casinoGame.GetGameId(), _casinoGame.getSubType()));
        CasinoHeader.SetButtonEvents(Close, _casinoGame.ShowMinigames, _casinoGame.OpenWallet, ShowHelpPage);
        CasinoHeader.SetParent(Node, Table.Index + 1);
    }

    void Close()
    {
        _casinoGame.OnCloseButtonClicked();
        _casinoGame.Hide();
    }

    public void DestroyHeader()
    {
        _casinoHeader?.GetView()?.Node.Destroy();
        _casinoHeader = null;
    }

    public void ShowHelpPage()
    {
        helpPage = OpenHelpPage();
        if (helpPage != null) helpPage.OnCloseEvent += _ => helpPage = null;
    }

    protected virtual IWindowController? OpenHelpPage() => _casinoGame.Windows.Open<WindowHelpPageController>(
        new WindowHelpPageParameters { Id = _casinoGame.GetGameId(), Parent = Node }, enableBlocker: !Env.IsWebOrWindows);

    public void HideHelpPage() => helpPage?.Close();

    public void UpdateBalance(long coins)
    {
        balanceTween?.Kill();
        ShowBalance(coins);
    }

    void ShowBalance(long coins)
    {
        balance = coins;
        CasinoHeader.UpdateBalanceText(CoinsExtensions.MoneyToString(coins));
    }

    public void AnimateBalance(long coins, Action? callback = null)
    {
        balanceTween?.Kill();
        balanceTween = TweenMax.to(new TweenMax.AnimValue<long>(() => balance, ShowBalance), balanceAnimationDuration, coins,
            ease: Linear.easeIn, onComplete: callback);
    }

    public void UpdateLastWin(string text) => CasinoHeader.UpdateLastWinText(text);

    // ---- what the game says

    /// <summary>What was won, or that it was nothing.</summary>
    public void ShowScore(long score, bool animateAway, bool forceShow = false, Action? callback = null) =>
        scorePanel?.ShowScore(score, animateAway, forceShow, callback: callback,
            multiple: _casinoGame.Bet == 0 ? 0 : score / _casinoGame.Bet);

    public void ShowMessage(CasinoGameState state, bool animateAway = false, Action? callback = null, bool forceShow = false) =>
        scorePanel?.ShowMessage(state, animateAway, forceShow, callback, ScorePanelStyle.MESSAGE, _casinoGame.AutoPlayOn);

    public void HideScorePanel() => scorePanel?.Hide();

    // ---- auto-play

    void OnAutoPlayButtonPressed(bool on)
    {
        _casinoGame.AutoPlayOn = on;
        if (on) _casinoGame.PlayRound();
    }

    /// <summary>The next round follows once the player has seen what this one has brought.</summary>
    public void PlayAgain()
    {
        CancelPlayAgain();
        playAgainTween = TweenMax.delayedCall((scorePanel?.Duration ?? 0) + autoPlayDelay, () =>
        {
            playAgainTween = null;
            _casinoGame.PlayRound();
        });
    }

    public void CancelPlayAgain() => playAgainTween?.Kill();

    public void SetAutoplayState(bool on)
    {
        CancelPlayAgain();
        if (Shows) CasinoHud.SetAutoPlayState(on);
    }

    public void AddParent(Node parent, bool active)
    {
        Node.SetParent(parent);
        Node.Active = active;
    }

    /// <summary>For samples: the furniture, as it stands around the game.</summary>
    protected CasinoHUDView Furnish(int gameId, CasinoGameState? says = null)
    {
        Templates.Build("header_minigame", Node)!.Get<CasinoGameTopBarView>()!.Sample(CasinoUtils.GetTitle(gameId, 0));
        var hud = Templates.Build("hud/hud")!.Get<CasinoHUDView>()!;
        hud.ShowIn(Node, gameId, AllowAutoPlay);
        hud.Common.BetText.Text = "500";
        AddAdditionalDialogs();
        if (says is { } state) scorePanel?.ShowMessage(state, false);
        return hud;
    }
}
