using System.Numerics;
using Orb.Bingo.Daubers;
using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;

namespace Orb.Bingo.Game.Card;

/// <summary>One cell of a card as it is seen in one place.</summary>
public sealed class CardCellView : RectTransformPanel, IPointerDown
{
    CellLook look = null!;
    Button button = null!;

    [NotCopied] int _number;
    [NotCopied] CardCell? _presenter;
    [NotCopied] CardCellDauber? _dauber;
    [NotCopied] CardCellWin? _winAnimation;
    [NotCopied] CardCellCollectionItem? _collectionItem;

    internal static CardCellView Build(CellLook look)
    {
        var view = look.Node.Add<CardCellView>();
        (view.look, view.button) = (look, look.Node.Add<Button>());
        view.button.LooksChanged += _ => view.ShowPress();
        return view;
    }

    /// <summary>
    /// Who daubs doesn't wait for the finger to rise. Only drawn numbers answer, so a swipe that begins here does no harm.
    /// </summary>
    public void OnPointerDown(PointerEvent e)
    {
        if (e.Button == 0 && button.Usable && _presenter?.Scratch() == true) Cue.Give("ui/press");
    }

    /// <summary>It stays down from the press to the server's word, and takes no other press meanwhile.</summary>
    public void ShowPress()
    {
        var asked = _presenter is { Asked: true };
        button.Interactable = !asked && _presenter is { Daubed: false };
        (look.Pressed, look.Awaited) = (asked || button.State == ControlState.Pressed, asked ? Tone : null);
    }

    public void Init(CardCell presenter)
    {
        _presenter = presenter;
        button.Clicked = () => presenter.Scratch();
    }

    /// <summary>0 leaves the cell empty.</summary>
    public int Number
    {
        set
        {
            _number = value;
            look.Number = value == 0 ? -1 : value;
            button.Enabled = value != 0;
        }
    }

    public bool Pattern { set => look.Pattern = value; }

    /// <summary>Lights the number until it is daubed, for whoever is told to look at it.</summary>
    public void Call()
    {
        if (look.State == CellState.Plain) look.State = CellState.Waiting;
    }

    /// <param name="instant">The mark is there without a motion.</param>
    public void SetDaubed(bool daubed, bool instant)
    {
        var holdsPiece = !daubed && _presenter is { CollectionItemId: >= 0 };
        ShowPress();
        (look.Treasure, look.Bare) = (holdsPiece, daubed || holdsPiece);
        if (daubed)
        {
            look.State = CellState.Plain;
            if (!_dauber.Exists()) _dauber = CardCellDauber.Create(Node, _presenter!.Daubers);
            _dauber.Show(_number, instant);
        }
        else if (_dauber.Exists()) _dauber.Node.Active = false;
        SetCollectionItem(holdsPiece);
    }

    /// <summary>The player's own mark lands in wet paint.</summary>
    public void Splash() => Node.GetInParents<CardView>()!.Splash(Node, Tone);
    SkiaSharp.SKColor Tone => DauberPictures.Tone(_presenter!.Daubers.ActiveDauber?.Id ?? 0);

    /// <summary>The mark swells once.</summary>
    public void Hop(double delay)
    {
        if (_dauber is { Destroyed: false, ActiveAndEnabled: true }) _dauber.Node.Hop(.22f, .3, delay);
    }

    // ---- a piece of a collection item

    void SetCollectionItem(bool visible)
    {
        if (visible)
        {
            if (!_collectionItem.Exists()) _collectionItem = CardCellCollectionItem.Create(Node, this);
            _collectionItem.Show(_presenter!.ApplyCollectionItemImage, _number);
        }
        // One that is just being collected goes by itself.
        else if (_collectionItem is not { Leaping: true }) OnCollectionItemCollect();
    }

    /// <summary>The piece leaps up with a text, such as the count of pieces.</summary>
    public void PlayCollectEffect(string text) => _collectionItem.Live()?.PlayCollectEffect(text);
    public void PlayCompleteEffect(string text, Vector2 home) => _collectionItem.Live()?.PlayCompleteEffect(text, home);

    internal void OnCollectionItemCollect()
    {
        _collectionItem.Live()?.Release();
        _collectionItem = null;
    }

    /// <summary>Marks the cell as one of those that have won.</summary>
    public void PlayWinAnimation()
    {
        if (_winAnimation is { Destroyed: false, Playing: true }) _winAnimation.Release();
        _winAnimation = CardCellWin.Create(Node.GetInParents<CardView>()!.WinAnimationContainer, Node, _number, _presenter!.Daubers);
    }

    /// <summary>Gives back all that it holds.</summary>
    public void Release()
    {
        _dauber.Live()?.Release();
        OnCollectionItemCollect();
        if (_winAnimation is { Destroyed: false, Playing: true }) _winAnimation.Release();
        _dauber = null;
        _winAnimation = null;
        _presenter = null;
        button.Clicked = null;
        (look.Bare, look.State) = (false, CellState.Plain);
    }
}
