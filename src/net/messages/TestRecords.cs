using kx.gameplay.apinetwork;

namespace apinetwork;

// A request and an answer with every basic type, nested three deep, for testing the encoding. No endpoint sends them.

public class MsgTestRequest : RequestBase
{
    public int dummy;
}

public class MsgTestResponse : ResponseBase
{
    public Meta? meta;
    public List<Response>? response;
}

public class Meta
{
    public int status;
    public string errorTitle = "", errorMessage = "", token = "";
    public long responseDatetime;
    public int versionStatus;
}

public class ObjectValue3
{
    public short shortValue;
    public int intValue;
    public long longValue;
    public float floatValue;
    public double doubleValue;
    public bool boolValue;
    public string strValue = "";
    public long dateValue;
}

public class ObjectValue2 : ObjectValue3
{
    public ObjectValue3? objectValue;
}

public class ObjectValue : ObjectValue3
{
    public ObjectValue2? objectValue;
}

public class Response : ObjectValue3
{
    public ObjectValue? objectValue;
}
