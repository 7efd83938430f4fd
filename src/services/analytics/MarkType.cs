namespace com.datamining;

/// <summary>The moments in a player's life that analytics counts.</summary>
public enum MarkType
{
    Registration, SuspendApplication, ResumeApplication, CompletedPlayTutorial, CompletedPlayTutorialInDetail, TermOfServiceAgree,
    PrivacyPolicyAgree, AccountLinkage, StartGame, ChangeLanguage, LaunchedApplication, Max,
}
