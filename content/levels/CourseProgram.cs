namespace Zarvo.Content;

/// <summary>A course of the game: the name of its level file and the program that builds it.</summary>
/// <param name="Motif">That of its own stage.</param>
/// <param name="HasAce">It is meant to allow a hole in one.</param>
public sealed record CourseProgram(string Name, Action<Ground> Build, int Motif = 1, bool HasAce = false);
