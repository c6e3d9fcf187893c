namespace Orb.Bingo.Casino;

/// <summary>Holding the deal button down plays on and on, until the stop button is pressed.</summary>
public class AutoPlayEnabler : Component, IPointerHold
{
    public Button StopButton { get; set; } = null!;
    public event Action<bool>? OnAutoPlayNewState;

    protected override void OnWake() => StopButton.Clicked += CancelAutoPlay;
    protected override void OnDestroy() => StopButton.Clicked -= CancelAutoPlay;

    public void OnPointerHold(PointerEvent e)
    {
        if (Get<Button>() is not { Interactable: false }) AutoPlay();
    }
    public void AutoPlay() => OnAutoPlayNewState?.Invoke(true);
    public void CancelAutoPlay() => OnAutoPlayNewState?.Invoke(false);
}
