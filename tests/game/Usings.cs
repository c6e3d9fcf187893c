global using Xunit;
global using Orb.Engine;
