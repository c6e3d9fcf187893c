using Orb.Framework.Core.Signals.Domain;

namespace Orb.Common.Gift.Welcome;

public class WelcomeGift
{
    public long Credits { get; set; }
}

public interface IWelcomeGiftManager
{
    WelcomeGift? WelcomeGift { get; }
    bool CanShowWelcomeGiftDialog { get; set; }
}

/// <summary>The player has closed the welcome gift.</summary>
public class WelcomeGiftStepPassedSignal : Signal;
