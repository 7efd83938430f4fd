using com.ui;
using Zarvo.Engine;
using static com.ui.FooterRule.Button;

namespace com.outgame.basic;

/// <summary>A scene's access to the footer. Without a footer it does nothing.</summary>
public class FooterController : Component
{
    Footer? _footer;
    FooterRule? _currentRule;
    Action? _onPressedButtonCenter;

    public bool IsCompletedLoad => _footer?.condition > Conditions.AfterLoad;

    /// <summary>Binds the footer and gives its buttons their actions.</summary>
    public bool Init()
    {
        if (_footer != null) return false;
        _footer = Utility.FindFramePart<Footer>(rna.GlobalCOM.Type.OutGameFooter);
        if (_footer == null) return false;
        _footer.OnPressedButtonBack = OnLeft;
        _footer.OnPressedButtonCenter = OnCenter;
        _footer.OnPressedButtonCharacter = OnRight;
        return true;
    }

    public void PlayIn(FooterRule? rule)
    {
        if (rule == null || _footer?.IsValid() != true) return;
        _currentRule = rule;
        var buttons = rule.VisibleButton;
        _footer.PlayInAnimation(buttons.HasFlag(Left), buttons.HasFlag(Center), buttons.HasFlag(Right), rule.CurrentScene);
    }

    public void PlayOut(FooterRule? rule)
    {
        if (rule is { VisibleButton: var buttons } && _footer?.IsValid() == true)
            _footer.PlayOutAnimation(buttons.HasFlag(Left), buttons.HasFlag(Center), buttons.HasFlag(Right), false);
    }

    // Both use the rule of the last play-in.
    public void PlayIn() => PlayIn(_currentRule);
    public void PlayOut() => PlayOut(_currentRule);

    public void ForceOut(FooterRule rule) => PlayOut(rule);

    /// <summary>Sets what the centre button does. One tap disarms the button, until <see cref="ResetPressCenterButtonAction"/>.</summary>
    public void OnPressedButtonCenter(Action? action) => _onPressedButtonCenter = action;

    /// <summary>Sets what the centre button does and arms it again. It does not release the tap lock.</summary>
    public void ResetPressCenterButtonAction(Action? action)
    {
        _onPressedButtonCenter = action;
        _footer?.SetPressCenterButtonAction(OnCenter);
    }

    public IFooterCenterButtonContent? GetCurrentFooterCenterButtonContent() => _footer?.GetCurrentFooterCenterButtonContent();
    public IFooterCenterButtonContent? ChangeFooterCenterButtonContent(FooterCeenterButtonType type) =>
        _footer?.CreateFooterCenterButtonContent(type);

    public void SetCamera(Camera? camera) => _footer?.SetCamera(camera);
    public void UpdateCharacterIcon() => _footer?.UpdateCharacterIcon();
    public void UpdateLanguage() => _footer?.UpdateLanguage();
    public void EnableInteraction(bool enabled) => _footer?.SetInteractableButtonCenter(enabled);

    protected override void Term()
    {
        _footer?.RemoveAllDelegates();
        _footer = null;
        _currentRule = null;
        _onPressedButtonCenter = null;
    }

    // A tap that leads nowhere leaves its button armed and releases the tap lock.
    void OnLeft()
    {
        if (_currentRule == null) kx.Log.Error(dna.LogChannel.kScene, "_current_rule is null.");
        else if (kernel.SceneManager.RequestRewindScene()) return;
        _footer?.OnPressedButtonBack = OnLeft;
        kernel.SceneManager.ResetButtonControl();
    }

    void OnRight()
    {
        if (!kernel.SceneManager.RequestReplaceScene(scene.IDs.kCharaSelect)) _footer?.OnPressedButtonCharacter = OnRight;
    }

    void OnCenter()
    {
        if (_onPressedButtonCenter is { } action) action();
        else
        {
            _footer?.SetPressCenterButtonAction(OnCenter);
            kernel.SceneManager.ResetButtonControl();
        }
    }
}
