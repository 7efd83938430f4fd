namespace com.tessarunvald.level;

/// <summary>Which kind of element gave a tile its shape; an obstacle is a gimmick.</summary>
public enum ElementTypes : byte { Unknown, Land, Target, Gimmick }

/// <summary>How the editor shows an element.</summary>
[Flags]
public enum Filters { Unknown = 0, Another = 1, Selected = 2, Hide = 4 }
