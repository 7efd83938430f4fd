global using System.Diagnostics.CodeAnalysis;
global using kx.core.math;
global using kx.frontend.gui;
global using Zarvo.Engine;
global using static com.ingame.LegacyLog;
