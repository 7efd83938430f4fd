namespace kernel;

/// <summary>The camera that all scenes share.</summary>
public static class UniqueCamera
{
    /// <param name="layer">The mask of the layers that it draws.</param>
    public static void SetLayer(int layer) => Global.scenemanager?.SetFilterForUniqueCamera(layer);
}
