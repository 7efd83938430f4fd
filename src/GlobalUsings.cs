global using System.Diagnostics.CodeAnalysis;
global using RunningPlay = state.Config.RunningPlay;
