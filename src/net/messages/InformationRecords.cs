namespace apinetwork;

/// <summary>One notice in the notice list.</summary>
public class Information
{
    public int informationId, informationType;
    public bool weightFlg;
    public long issueDatetime, editDatetime;
    public string title = "", imgPath = "";
    public bool newFlg;
}

/// <summary>One notice with its body.</summary>
public class InformationDetail
{
    public int informationId, informationType;
    public bool weightFlg;
    public long issueDatetime, editDatetime;
    public string title = "", detail = "", imgPath = "";
    public bool newFlg;
    public int transitSceneId, transitSceneStateId;
}

/// <summary>One localised text.</summary>
public class TextDataInfo
{
    public int textId;
    public string text = "";
}
