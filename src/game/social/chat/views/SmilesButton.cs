using Orb.Common.Smiles;
using Orb.Game.Kit;

namespace Orb.Common.Chat;

/// <summary>Opens the smiles. It shines while they are open.</summary>
public class SmilesButton : Button
{
    Still ground = null!;
    PictureLook icon = null!;
    [NotCopied] ISmilesManagerBase? smiles;
    [NotCopied] bool open;

    public static SmilesButton On(Node parent, Action clicked)
    {
        var node = new Node("Smiles", parent);
        var ground = node.Add<Still>();
        ground.HitTarget = true;
        var button = node.Add<SmilesButton>();
        (button.ground, button.icon) = (ground, Kit.Icon(node, "smile").Inside(4, 4, 4, 4));
        button.Clicked += clicked;
        button.LooksChanged += _ => button.Light();
        return button;
    }

    protected override void OnStart()
    {
        base.OnStart();
        smiles = Container.Root?.TryResolve<ISmilesManagerBase>();
        if (smiles != null) smiles.SmilesDisplayActive += OnSmiles;
    }

    protected override void OnDestroy()
    {
        if (smiles != null) smiles.SmilesDisplayActive -= OnSmiles;
        base.OnDestroy();
    }

    void OnSmiles(bool shown)
    {
        open = shown;
        Light();
    }

    void Light()
    {
        var on = open;
        ground.Show((c, r) =>
        {
            if (on) Orb.Game.Kit.Recipes.Chat.Open(c, r);
        }, 2, ("smiles open", on));
        icon.Node.Scale = new(State == ControlState.Pressed ? .9f : State is ControlState.Hover or ControlState.Selected ? 1.1f : 1);
    }
}
