using rna.localdata;
using static kx.core.Path.PathType;

namespace rna;

/// <summary>How this device logs in.</summary>
public sealed class UserAuth() : BaseData<dna.UserAuth>("uha", isSecret: true);
/// <summary>Tells whether the login belongs to this device.</summary>
public sealed class UserIdInfo() : BaseData<dna.UserIdInfo>("ouii", isSecret: true);
public sealed class UserState() : BaseData<dna.UserState>("usd");
public sealed class UserStateInfo() : BaseData<dna.UserStateInfo>("usdi");
public sealed class ServerVersion() : BaseData<dna.ServerVersion>("svn", eTemporaryCache);
public sealed class LanguageVersion() : BaseData<dna.LanguageVersion>("lvn", eTemporaryCache);
/// <summary>Plays that the server has not heard of yet.</summary>
public sealed class SoloPlayData() : BaseData<dna.SoloPlayData>("sapd");
