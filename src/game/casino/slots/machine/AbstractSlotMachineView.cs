using Orb.Common.Client.gui.ugui;

namespace Orb.Bingo.Casino.Slots;

/// <summary>What a machine looks like. Its template fills the fields.</summary>
public abstract class AbstractSlotMachineView : RectTransformPanel
{
    public static readonly IReadOnlyDictionary<int, string> ThemeNames = new Dictionary<int, string> { [3] = "3_vegas", [13] = "13_farm" };

    public Sprite[] sprites = [];
    public Node? anticipationEffect, sparkleTemplate;
    public Node content = null!, reelsContainer = null!, lines = null!;
    public bool PreserveSymbolsAspectRatio = true, useActiveReel;
    public int symbolSpacing;

    /// <summary>From left to right; their sizes are those of the reels.</summary>
    public Node[] reelsNormal = [];
    public SlotMachineReferences? slotMachineReferences;

    /// <summary>What each symbol pays, and what the keys of these texts begin with.</summary>
    public Label[] prizes = [];
    public string prizeKeys = "";
    public Graphic? darkOverlay;

    /// <summary>Comes with the dark: a win lights it.</summary>
    public Node? winLights;
    public float animationSpeed = 1200, autoSpinAnimationSpeed = 3600, maxBlur = 6;

    readonly Stack<Node> sparkleCache = [];
    List<ImageTransition> imageTransitions = [];
    Node[]? reelsActive;
    Node? anticipationEffectObject;
    Node sparkleCacheContainer = null!;

    public Node SymbolsCacheContainer { get; private set; } = null!;
    public int SymbolSpacing => symbolSpacing;
    public float MaxBlur => maxBlur;
    public float Speed => animationSpeed;
    public float AutoSpeed => autoSpinAnimationSpeed;
    public Node Content => content;

    /// <summary>Above all symbols.</summary>
    public Node LinesParent => lines;

    public void InitializeView(AbstractSlotMachine machine)
    {
        imageTransitions = Node.All<ImageTransition>(true);
        sparkleCacheContainer = new Node("sparkleCacheContainer", Node) { Active = false };
        SymbolsCacheContainer = new Node("symbols_cache", Node) { Active = false };
        if (useActiveReel) InitActiveReel();
        if (anticipationEffect != null)
        {
            anticipationEffectObject = anticipationEffect.Clone();
            anticipationEffectObject.SetParent(Node);
            anticipationEffectObject.Active = false;
        }
        InitializeViewImpl(machine);
    }

    protected virtual void InitializeViewImpl(AbstractSlotMachine machine) { }

    public void ShowPrizes(long lineStake)
    {
        for (var i = 0; i < prizes.Length; i++)
            SlotPrizes.Show(prizes[i], Text($"{prizeKeys}{i + 1}"), lineStake);
    }

    /// <summary>The same reels once more, empty and above the dark: symbols come there to be seen.</summary>
    void InitActiveReel()
    {
        var above = reelsContainer.Clone();
        above.Name = "container_activeReel";
        above.SetParent(reelsContainer.Parent);
        above.Index = reelsContainer.Index + 2;
        reelsActive = [.. above.Children];
        foreach (var reel in reelsActive)
        {
            reel.Get<ClipBox>()?.Remove();
            foreach (var child in reel.Children.ToArray()) child.Destroy();
        }
    }

    public void addReel(int index, Reel reel)
    {
        var node = reel.View!.Node;
        node.SetParent(reelsNormal[index]);
        (node.AnchorMin, node.AnchorMax, node.Pivot, node.SizeDelta, node.AnchoredPosition) =
            (new(0, .5f), new(1, .5f), new(.5f), new(0, GetHeight(index)), default);
    }

    public Node? getReelAnimationLayer(int index) => reelsActive?[index];
    public int GetWidth(int reel) => (int)reelsNormal[reel].Width;
    public int GetHeight(int reel) => (int)reelsNormal[reel].Height;
    public Sprite? GetSprite(string name) => Array.Find(sprites, s => s.Name == name);
    public Node? GetSymbolTemplate(string name) => slotMachineReferences?.GetSymbol(name);
    public AudioClip? GetAudioClip(string name) => slotMachineReferences?.GetAudioClip(name);
    public Node? GetAnticipationGO() => anticipationEffectObject;

    public void darkIn()
    {
        if (darkOverlay != null) SlotsAnimations.reelDarkIn(darkOverlay);
        if (winLights != null) winLights.Active = true;
    }

    public void darkOut()
    {
        if (darkOverlay != null) SlotsAnimations.reelDarkOut(darkOverlay);
        if (winLights != null) winLights.Active = false;
    }

    public void StartTransitionAnimations(ImageTransition.TransitionImages kind)
    {
        foreach (var t in imageTransitions) t.TransitionTo(kind);
    }
    public void StopTransitionAnimations()
    {
        foreach (var t in imageTransitions) t.TransitionBack();
    }

    public Node GetSparkle()
    {
        if (sparkleCache.TryPop(out var sparkle)) return sparkle;
        sparkle = sparkleTemplate!.Clone();
        sparkle.Name = "winline_sparkle";
        return sparkle;
    }

    public void ReturnSparkle(Node sparkle)
    {
        if (sparkle.Destroyed || Destroyed) return;
        sparkle.SetParent(sparkleCacheContainer);
        sparkleCache.Push(sparkle);
    }

    [ViewSample("Slots/MiniSlot/slot_machine"), ViewSample("SlotsDuziViZovuver/SlotMachine"), ViewSample("SlotsZuvoDude/SlotMachine")]
    static void Sample(Node node)
    {
        const int rows = 3;
        var view = node.Get<AbstractSlotMachineView>()!;
        for (var i = 0; i < view.reelsNormal.Length * rows; i++)
        {
            var (reel, high) = (view.reelsNormal[i / rows], view.GetHeight(0) / rows);
            new Node("Symbol", reel).Place(0, i % rows * high, view.GetWidth(0), high).Add<Picture>().Sprite =
                view.sprites[i * 4 % view.sprites.Length];
        }
    }

    public void Dispose()
    {
        sprites = [];
        Node.Destroy();
    }
}
