namespace com.fade;

/// <summary>The wipe into a game.</summary>
public class WipeToInGame() : FadeAnimation("ui/loading/loading_wipe_to_ingame");

/// <summary>The wipe out of a game.</summary>
public class WipeToOutGame() : FadeAnimation("ui/loading/loading_wipe_to_outgame");

/// <summary>A small sign in the corner, for short changes between screens.</summary>
public class FadeLoadingRightBottom() : FadeAnimation("ui/loading/loading_fade_under");

/// <summary>A sign in the middle, while a screen waits for the server.</summary>
public class FadeLoadingCenter() : FadeAnimation("ui/loading/loading_fade_center");
