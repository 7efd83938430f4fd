namespace com.tutorial;

public enum BeforePlayReceiverType { Tessarunvald, SceneManager, SceneSingleAreaSelecting, Max }

/// <summary>Gets ready when a tutorial's script begins. There is at most one receiver of each type.</summary>
public interface IBeforePlayReceiver
{
    BeforePlayReceiverType GetTutorialType();
    bool BeforeTutorialPlay();
}
