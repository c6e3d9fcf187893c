global using Orb.Engine;
global using Orb.Framework.Core.Logger;
// The runtime has timers of the same names.
global using ITimer = Orb.Framework.Core.Timers.ITimer;
global using Timer = Orb.Framework.Core.Timers.Timer;
