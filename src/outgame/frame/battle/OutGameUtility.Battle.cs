using Key = rna.GlobalCOM.Type;

namespace com.outgame.basic;

// The frame of the battle screens.
public static partial class Utility
{
    /// <summary>Creates what is missing of background, header, legacy footer, title bar and popup base. True when all exist.</summary>
    public static bool CheckComponentAll(Zarvo.Engine.Camera? camera)
    {
        if (GetComponent<BG>(Key.OutGameBG) is not { } background) return false;
        background.SetCamera(camera);
        return GetComponent<Header>(Key.OutGameHeader) != null && GetComponent<LegacyFooter>(Key.OutGameLegacyFooter) != null
            && GetComponent<Title>(Key.OutGameTitle) != null && GetComponent<com.popup.Base>(Key.PopupBase) != null;
    }

    /// <summary>Sets the back action of the legacy footer, which is created when there is none.</summary>
    public static bool SetClickEventFooterBack(Action? callback) => callback != null && StoreFooterBack(callback);
    public static bool ClearClickEventFooterBack() => StoreFooterBack(null);

    static bool StoreFooterBack(Action? callback)
    {
        var footer = GetComponent<LegacyFooter>(Key.OutGameLegacyFooter);
        footer?.on_click_back_ = callback;
        return footer != null;
    }
}
