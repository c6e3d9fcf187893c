using System.Collections;
using Orb.Common.Client;
using static Orb.Common.Client.Features;

namespace Orb.Bingo.Tutorial.Old;

/// <summary>
/// A piece of an explanation, which comes and goes with its animator's states. Its template is called "tutorial/" and the class.
/// </summary>
public abstract class TutorialObject<T> : Component where T : TutorialObjectTransform, new()
{
    protected const int BehindHighlight = 4998;

    public string showAnimation = "Show", hideAnimation = "Hide";
    public Label? textField;
    public Animator animator = null!;
    public Button? button;

    /// <summary>Lies just below what the player is to press.</summary>
    public bool behindHighlight;

    public Action? OnClick { get; set; }

    /// <summary>The setting with the place of such a piece.</summary>
    protected virtual string? TransformKey => null;

    public virtual void Init(IReadOnlyDictionary<string, string?> settings) => SetupTransform(settings, TransformKey);

    protected void SetupTransform(IReadOnlyDictionary<string, string?> settings, string? key)
    {
        var record = new T();
        record.Setup(Node);
        if (key != null && settings.GetValueOrDefault(key) is { } json) record.Overwrite(json);
        SetupTransform(record);
    }

    public virtual void SetupTransform(T record)
    {
        Node.SizeDelta = record.Size;
        Node.AnchorMin = record.AnchorsMin;
        Node.AnchorMax = record.AnchorsMax;
        Node.Pivot = record.Pivot;
        (Node.AnchoredPosition, Node.Rotation, Node.Scale) = (record.Position, record.Rotation.Z, record.Scale);
    }

    /// <summary>The client's own texts come before those of the server.</summary>
    protected static string TextOf(string key)
        => Text(key) is var text && text != key && text != "" ? text : Env.GetString(key);

    public virtual Routine PlayAnimationShow() => Play(showAnimation, stay: true);
    public virtual Routine PlayAnimationHide() => Play(hideAnimation, stay: false);

    protected Routine Play(string clip, bool stay, bool realtime = false) => Routines.Run(PlayAnimation(clip, stay, realtime));

    int turns;

    IEnumerator PlayAnimation(string clip, bool stayActiveOnFinish, bool realtime)
    {
        if (Destroyed) yield break;
        var turn = ++turns;
        Node.Active = true;
        animator.RealTime = realtime;
        animator.Play(clip, 0);
        var length = animator.ClipLength(clip);
        yield return realtime ? Wait.RealSeconds(length) : Wait.Seconds(length);
        // Somebody may have hidden it before, or shown it again.
        if (!Destroyed && turn == turns) Node.Active &= stayActiveOnFinish;
    }

    protected override void OnEnable()
    {
        if (behindHighlight) Node.GetOrAdd<Canvas>().Sort(TutorialScreenView.Layer, BehindHighlight);
        if (button == null) return;
        button.Interactable = true;
        button.Clicked = () => OnClick?.Invoke();
        Service<ITutorialManager>().OnTutorialSkipped += OnTutorialSkipHandler;
    }

    protected override void OnDisable()
    {
        if (button != null) Service<ITutorialManager>().OnTutorialSkipped -= OnTutorialSkipHandler;
    }

    void OnTutorialSkipHandler()
    {
        if (button.Exists()) button.Interactable = false;
    }
}
