using com.datamining;

namespace kernel;

/// <summary>Raises analytics marks from anywhere. False before the scene manager is ready.</summary>
public static class DataMining
{
    public static bool Mark(MarkType markType, params int[] arguments) => MarkParameter(markType, null, null, arguments);

    public static bool MarkParameter(MarkType markType, string[]? names, string[]? ids, params int[] arguments) =>
        Global.scenemanager?.MarkForDataMining(markType, arguments, names, ids) ?? false;
}
