using Orb.Bingo.Client.Logger;
using Orb.Framework.Core.Factories;
using Orb.Framework.WindowSystem;

namespace Orb.Common.GlobalEvent;

/// <summary>
/// Makes the views of the event's windows: its own, or those that serve every event. Null when there is none.
/// </summary>
public interface IGlobalEventFactory
{
    void CreateGlobalEventWelcomeWindow(Node parent, Action<WindowGlobalEventWelcomeView?> ready);
    void CreateRewardClaimedWindow(Node parent, Action<WindowRewardClaimedView?> ready);
    void CreateRewardGainedWindow(Node parent, Action<WindowRewardGainedView?> ready);
    void CreateRewardInfoWindow(Node parent, Action<WindowRewardInfoView?> ready);
    void CreateMissionsInfoWindow(Node parent, Action<WindowMissionsInfoView?> ready);
    void CreateRankInfoWindow(Node parent, Action<WindowRankInfoView?> ready);
    void CreateFinishRoadCelebrationWindow(Node parent, Action<WindowFinishRoadCelebrationView?> ready);
}

public class GlobalEventFactory(Container container, IGlobalEventManager _eventManager)
    : Factory(container), IGlobalEventFactory
{
    public void CreateGlobalEventWelcomeWindow(Node parent, Action<WindowGlobalEventWelcomeView?> ready)
        => Create("eventGreeting", parent, ready);
    public void CreateRewardClaimedWindow(Node parent, Action<WindowRewardClaimedView?> ready)
        => Create("rewardClaimed", parent, ready);
    public void CreateRewardGainedWindow(Node parent, Action<WindowRewardGainedView?> ready)
        => Create("rewardGained", parent, ready);
    public void CreateRewardInfoWindow(Node parent, Action<WindowRewardInfoView?> ready)
        => Create("prizeInfo", parent, ready);
    public void CreateMissionsInfoWindow(Node parent, Action<WindowMissionsInfoView?> ready)
        => Create("eventMissions", parent, ready);
    public void CreateRankInfoWindow(Node parent, Action<WindowRankInfoView?> ready)
        => Create("rank_InfoDialog", parent, ready);
    public void CreateFinishRoadCelebrationWindow(Node parent, Action<WindowFinishRoadCelebrationView?> ready)
        => Create("rank_FinishRoadCelebrationDialog", parent, ready);

    void Create<T>(string name, Node parent, Action<T?> ready) where T : Component
    {
        try
        {
            _eventManager.GlobalEventFactory!.LoadDialog<T>(name, view =>
            {
                if (view == null) OrbLog.LogError(LogType.GlobalEvent, "View is null - {0}", name);
                else DiContainer.InjectTree(view.Node);
                ready(view);
            }, parent);
        }
        catch (Exception e) { OrbLog.LogError(OrbLogType.Events, e.Message); }
    }
}

public class GlobalEventMapper(IGlobalEventFactory _windowFactory, IWindowRegistration _windowRegister) : IInitializable
{
    public void Initialize()
    {
        _windowRegister.Register<WindowGlobalEventWelcomeController>(_windowFactory.CreateGlobalEventWelcomeWindow);
        _windowRegister.Register<WindowRewardClaimedController>(_windowFactory.CreateRewardClaimedWindow);
        _windowRegister.Register<WindowRewardGainedController>(_windowFactory.CreateRewardGainedWindow);
        _windowRegister.Register<WindowRewardInfoController>(_windowFactory.CreateRewardInfoWindow);
        _windowRegister.Register<WindowMissionsInfoController>(_windowFactory.CreateMissionsInfoWindow);
        _windowRegister.Register<WindowRankInfoController>(_windowFactory.CreateRankInfoWindow);
        _windowRegister.Register<WindowFinishRoadCelebrationController>(
            _windowFactory.CreateFinishRoadCelebrationWindow);
    }
}
