namespace gpu;

/// <summary>The render layers of the game, by number. A missing one is −1 and stands for bit 31 in a mask.</summary>
public static class Layers
{
    public const string kLayerNameDefault = "Default";
    public const string kLayerNameTransparentFX = "TransparentFX";
    public const string kLayerNameIgnoreRaycast = "Ignore Raycast";
    public const string kLayerNameGame = "Game";
    public const string kLayerNamePlayer = "Player";
    public const string kLayerNameWater = "Water";
    public const string kLayerNameUI = "UI";
    public const string kLayerNameShadowMap = "ShadowMap";
    public const string kLayerNameOffScreen = "OffScreen";
    public const string kLayerNameOverlay = "Overlay";
    public const string kLayerNameUIOrtho = "UIOrtho";
    public const string kLayerNameOutGame00 = "OutGame00";
    public const string kLayerNameOutGame01 = "OutGame01";

    public static int defaultlayer { get; private set; }
    public static int transparentfx { get; private set; }
    public static int ignoreraycast { get; private set; }
    /// <summary>The world of a game.</summary>
    public static int game { get; private set; }
    public static int player { get; private set; }
    public static int water { get; private set; }
    /// <summary>Models inside the interface.</summary>
    public static int ui { get; private set; }
    public static int shadowmap { get; private set; }
    /// <summary>Seen only by cameras that draw into pictures.</summary>
    public static int offscreen { get; private set; }
    public static int overlay { get; private set; }
    public static int uiortho { get; private set; }
    public static int outgame00 { get; private set; }
    public static int outgame01 { get; private set; }
    /// <summary>The mask of the main cameras: all but the overlay and what is drawn off screen.</summary>
    public static int defaultlayers { get; private set; }

    public static bool Init()
    {
        defaultlayer = Find(kLayerNameDefault);
        transparentfx = Find(kLayerNameTransparentFX);
        ignoreraycast = Find(kLayerNameIgnoreRaycast);
        game = Find(kLayerNameGame);
        player = Find(kLayerNamePlayer);
        water = Find(kLayerNameWater);
        ui = Find(kLayerNameUI);
        shadowmap = Find(kLayerNameShadowMap);
        offscreen = Find(kLayerNameOffScreen);
        overlay = Find(kLayerNameOverlay);
        uiortho = Find(kLayerNameUIOrtho);
        outgame00 = Find(kLayerNameOutGame00);
        outgame01 = Find(kLayerNameOutGame01);
        defaultlayers = 0;
        foreach (var layer in (ReadOnlySpan<int>)[defaultlayer, transparentfx, ignoreraycast, game,
            player, water, ui, shadowmap, uiortho, outgame00, outgame01])
            defaultlayers |= 1 << layer;
        return true;
    }

    static int Find(string name) => Zarvo.Engine.Layers.Find(name);
}

/// <summary>Orders of the canvases; higher ones are on top.</summary>
public enum HUDLayers
{
    BG = 0, StartContents = 1000, Header = 2000, PopupBase = 3000, StartPopup = 4000, CutInBackground = 5000, CutInParticle3D = 6000,
    CutInCharacters = 7000, Loading = 8000, Tutorial = 9000, Review = 9900, OverPopup = 10000, TapEffect = 11000, Max = 11001,
}
