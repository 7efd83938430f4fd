namespace com.outgame.battle.matching;

/// <summary>The canvas of a ranked match.</summary>
public class Rank : common.Base;
