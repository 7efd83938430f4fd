/*
 * Lets creators for different scene types share one dictionary and be called without knowing the
 * type.
 */
namespace kx.gameplay.scene;

public interface ICreator
{
    Scene CreateSceneInstance();
}

public interface ICreator<T>
{
    T CreateScene();
}

public class Creator<T> : ICreator<T>, ICreator where T : Scene, new()
{
    public T CreateScene() => new();
    public Scene CreateSceneInstance() => CreateScene();
}
