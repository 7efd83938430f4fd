namespace Zarvo.Content;

/// <summary>A course of the game: the name of its level file and the program that builds it.</summary>
/// <param name="Motif">The motif of the stage to which the course belongs.</param>
/// <param name="HasAce">Whether the course should allow a hole in one.</param>
public sealed record CourseProgram(string Name, Action<Ground> Build, int Motif = 1, bool HasAce = false);
