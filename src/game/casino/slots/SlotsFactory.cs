using Orb.Framework.Core.Factories;

namespace Orb.Bingo.Casino.Slots;

/// <summary>Makes what all machines share.</summary>
public interface ISlotsFactory
{
    SlotsView CreateSlots(Node? parent);

    /// <summary>Lies over a machine's reels.</summary>
    WinLineCanvas CreateWinLine(Node? parent);
    ControlPanelView CreateHud(Node? parent);
}

public class SlotsFactory(Container container, Orb.Bingo.Resource.IBingoResourceManager resources) : Factory(container), ISlotsFactory
{
    T Make<T>(string template, Node? parent) where T : class => CreateObject<T>(resources.GetPrefabPath(template) ?? template, parent);

    public SlotsView CreateSlots(Node? parent) => Make<SlotsView>("Slots/Core/Slots", parent);
    public WinLineCanvas CreateWinLine(Node? parent) => Make<WinLineCanvas>("Slots/Core/shared_prefabs/WinLine_amount", parent);
    public ControlPanelView CreateHud(Node? parent) => Make<ControlPanelView>("Slots/common/hud_minigame", parent);
}
