using Orb.Common.Util;

namespace Orb.Bingo.Casino.Keno;

/// <summary>Throws the drawn balls one after the other: each leaves when the one before is at the top of its way.</summary>
public class KenoBalls : Presenter<KenoBallsView>
{
    const int MostSounds = 2;

    readonly Keno presenter;
    int thrown, landed;
    IReadOnlyList<sbyte> rolledBalls = [];

    public KenoBalls(KenoView keno, Keno presenter)
    {
        this.presenter = presenter;
        view = keno.GetKenoBallsView();
    }

    public event Action? OnBallsThrowDone;

    bool Closed => presenter.CasinoGameState == CasinoGameState.CLOSED;

    /// <param name="extraBalls">They join those on the board.</param>
    public void Deal(IReadOnlyList<sbyte> balls, bool extraBalls)
    {
        ResetThrows(!extraBalls);
        rolledBalls = balls;
        ThrowBalls();
    }

    void ThrowBalls()
    {
        if (Closed || thrown >= rolledBalls.Count) return;
        var field = rolledBalls[thrown] - 1;
        view!.AnimateThrow(field, presenter.ActivatedFields.Contains(field), ThrowNext, ThrowComplete);
        presenter.PlaySound(CasinoConfig.SF_BALLDROP, MostSounds);
    }

    void ThrowNext()
    {
        thrown++;
        ThrowBalls();
    }

    void ThrowComplete()
    {
        if (!Closed && ++landed == rolledBalls.Count) OnBallsThrowDone?.Invoke();
    }

    public void ResetThrows(bool clearView)
    {
        thrown = landed = 0;
        if (clearView) view!.Reset();
    }

    /// <summary>All balls of a draw lie on the board at once.</summary>
    public void ForceEndState(IEnumerable<sbyte> balls)
    {
        view!.KillTweens();
        view.CreateEndBalls();
        foreach (var ball in balls) view.ForceEndState(ball - 1, presenter.ActivatedFields.Contains(ball - 1));
        view.ResetTube();
    }

    public void StopThrowing() => view!.StopThrowing();
}
