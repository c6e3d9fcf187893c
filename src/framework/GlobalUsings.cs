global using com.orbalt.bingo.nio;
global using com.orbalt.bingo.nio.cmd;
global using com.orbalt.bingo.nio.cmd.data;
global using com.orbalt.client.data.card;
global using com.orbalt.client.nio;
global using com.orbalt.common.nio;
global using com.orbalt.common.nio.cmd;
global using com.orbalt.common.nio.cmd.data;
global using com.orbalt.nio;
global using com.orbalt.slots.nio.cmd;
global using Orb.Engine;
global using Orb.Framework.Core.Logger;
global using Orb.Framework.Network.Messages;
global using Orb.Framework.Network.Messages.Domain;
global using Orb.Framework.Network.Messages.Domain.Notify;
global using Orb.Framework.Network.Messages.Domain.Sync;
global using Orb.Framework.PlatformNetClient.Handlers;
global using Orb.Framework.PlatformNetClient.Messaging.Messages;
global using static Orb.Framework.Localization.Core.Translation;
// In its namespace of the same name the type can't be called by its own.
global using Flags = Orb.Bingo.Membership.Membership;
// The runtime has timers and pairs of the same names, and the protocol a message.
global using ITimer = Orb.Framework.Core.Timers.ITimer;
global using KeyValuePair = Orb.Framework.Localization.Core.KeyValuePair;
global using Message = Orb.Framework.Network.Messages.Domain.Message;
global using Timer = Orb.Framework.Core.Timers.Timer;
