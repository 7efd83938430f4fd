namespace dna.stage;

/// <summary>One block of the developers' block map.</summary>
public class Block
{
    public bool slope;
}
