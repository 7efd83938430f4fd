using com.tessarunvald.level;
using com.tessarunvald.level.collision;

namespace Zarvo.Content;

// The third area is weather: ice, whirls, rising air and wind.
public static partial class Courses
{
    /// <summary>A long floe without a rail. Only a gentle stroke is still on it at the far end.</summary>
    static void ThinIce(Ground ground) => ground.Map("""
                        #T#*
              6*6.6.6.6.6.6.#.
            6T6.6o6.6i6.6.6O#*
              6.6.6.6.6.6.6.
            6.6.6.6.6.
            6.6.6.6.6.    4T
        4T  6.6.6I6.6.    4*
            6.6.6.6.6.
            6.6.6.6.6.6*
          6*6.6.6.6.6.
            6.6.6I6.6.
            6.6.6.6.6.  3*
            6.6.6.6.6.
            6p6.6.6.6p
              6.6S6.
              6.6.6.
        """);

    /// <summary>A bowl with a whirl at its bottom, which carries the ball from the ring to the cup.</summary>
    static void Whirlpool(Ground ground) => ground.Map("""
              #T#*#.#*#T
            #*7.7.7.7.7.#*
          #T7.6/6/6/6/6/7.#T
        #.7.6/6/6.6.6.6/6/7.#.
        #.7.6/6.6.6.6.6.6/7.#.
        #*7.6/6.6.6.6.6.6/7.#*
        #.7.6/6.6.616.6O6/7.#.
        #p7.6/6.6.6.6.6.6/7.#p
          #.#.6.6.6o6.6.#.#.
            #.6.6.6.6.6.#.
            #*6.6.6S6.6.#*
            #.#.6.6.6.#.#.
                #.#.#.
        """)
        .Put('1', "whirl", size: 2);

    /// <summary>A lane with four bends. The puddles wash the spin off; the twist ring gives it back.</summary>
    static void Corkscrew(Ground ground) => ground.Map("""
          #*#.#.#.#.#*#T  #T#*#T
        #.6.6.6.6.6.6.6.#.6.6.6.#.
        #*6.6.6.6~6o6.6.#*6.6.6O#*
        #.6.6o6.#.6.6.6.#.6.6.6.#.
        #p6.6.6.#*6.6.6.6.6.6.6.#.
        #.6.6W6.#.6.6.6.6.6~6.6.#.
        #*6.6.6.#*6.6.6o6.6.6.6.#*
        #.6.6S6.#.#.#.#*#.#.#*#.
        #.6.6.6.#.
          #.#.#.
        """);

    /// <summary>One long sheet of ice. The whirl and the sand lie beside the way from ring to ring, for the stone that strays.</summary>
    static void Curling(Ground ground) => ground.Map("""
            #T#*#.#*#T
          #.6.6.6.6.6.#.
        #.6.6.6.6.6.6.6.#.
        #*6.6s6.6.6o6.6O#*
        #.6.6.6.6.6.6.6.#.
          #p6.6.6i6.6.#p
          #.6.6.6.6.6.#.
          #.6.6w6.6.6+#.
          #*6.6.6.6.6.#*
          #.6.6.6.6.6.#.
          #.6.6.6.6.6.#.
          #*6.6.6o6.6.#*
          #.6.6.6.6.6.#.
          #.6.6.6.6.6.#.
          #*6.6.6I6.6.#*
          #.6.6.6.6.6.#.
          #.6.6.6.6.6.#.
          #p6.6.6.6.6.#p
            6.6.6S6.6.
            #.6.6.6.#.
              #.#.#.
        """);

    /// <summary>No flight reaches the cliff, but the rising air lifts a ball that rolls through it.</summary>
    static void Updraft(Ground ground) => ground.Map("""
          #T#*#T
        #.b.b.b.#T#.fT
        #*bOb.b.b.b.f.fh
        #.b.b.b.b.b.f.f.
          b*b.b.bob.b.a/#.
          #.b.b.b.b.b*9/#.
            #p6u6u6u#p8/#*
            #.6u6u6u#.7/#.
            #*6u6u6u#.6/#.
            #.6.6.6.6.6.6.#.
            #T6.6.6.6.6.6.#T
            #.6.6.6.#.#.#.#*
            #*6.6.6.#*
            #.6.6S6.#.
            #.6.6.6.#.
              #.#.#.
        """);

    /// <summary>A horseshoe: fly across its mouth through the wind, or roll round it out of the wind's reach.</summary>
    static void Crosswind(Ground ground) => ground.Map("""
          #T#*#.          #*#T
        #.6.6.6.6p6.6.6p6.6.6.#.
        #*6.6.6.6.6.6o6.6.6.6.#*
        #.6.6.6.6.6.6.6.6.6.6.#.
        #.6.6.6.#p#.#.#p6.6.6.#.
        #*6.6.6o#.      6.6.6.#.
        #.6.6.6.#.4p    6.6O6.#p
        #*6.6.6.        6.6.6.#*
        #.6.6.6.        6.6.6.#.
        #.6*6.6S        #.#*#.
        #.6.6.6.
          #.#.#.
        """);

    /// <summary>Off the ramp and under the parasol to the village. Without it the ball drops into the sand of the valley.</summary>
    static void Parasol(Ground ground) => ground.Map("""
            8.8h#*#T
            8.8.6.6.6.#.
          #T6.6.6.6.6O#*
          #.6.6.6.6.6.#.
          #*6.6.6o6.6.#.
            6.6.6.6.6.#T
            #.5/5/5/#.
            #.4/4/4/#.
            #*4.4.4.#*
            #.4.4s4.#.
            #.4.4.4.#.
            #*4.4.4.#*
            #.4.4.4.#.
            #.4.4.4.#.
            #.apajap#.
            #Ta.a.a.#*
            #*a.aPa.#.
            #.a.a.a.#.
            #.a.aSa.#*
            #.a.a.a.#.
              #.#.#.
        """);

    /// <summary>Three streams carry the ball from rock to rock, each at a right angle to the last. Rails lead it into them.</summary>
    static void JetStream(Ground ground) => ground.Map("""
                          #T#*#.#*#T
                          #.8.8.8.#.
                          #*8.8O8.#*
                          #.8.8.8.#.
                          #p8.8.8.#p


                            414141

        #T#*#.#*#T        #p8.8.8.#p
        #.8.8.8.8.  42    8.8.8.8.#.
        #*8.8o8.8.  42    8.8.8o8.#*
        #.8.8.8.8.  42    8.8.8.8.#.
        #p#.8.#.#p        #.8.8.8.#*
                          #.#.#*#.#.

            41

        #p#.8.#.#p
        #.8.8.8.#.
        #.8.8P8.#.
        #*8.8.8.#*
        #.8.8S8.#.
        #.8.8.8.#.
          #.#.#.
        """)
        .Put('1', "jet").Put('2', "jet", Directions.East);

    /// <summary>One long run on ice, down all slopes and through two turns.</summary>
    static void Bobsleigh(Ground ground) => ground.Map("""
                    #.#p#*#p
                    #.7.7.7.#.
                    #.7.7.7.#.
                    #*7.7O7.#*
                    #.7/7/7/#.
                    #p8.8.8.#p
                    #.8/8/8/#.
        #*#.#*#.#*#.#.9.9.9.#.
        #.a.a.a.9/9.9.9.9^9.#*
        #.a.a1a>9/9.9i9.929o#.
        #.a.a.a.9/9.9.9.9.9.#.
        #*a.a.a.#.#.#.#*#.#p
        #.a.aoa.#.
        #.a.aia.#.    5T
        #.a/a/a/#.  5T5*
        #pb/b/b/#p
        #.c.c^c.#.
        #*c.c.c.#*
        #.c.c.c.#.
        #.c.cSc.#.
        #*c.c.c.#*
          #.#.#.
        """)
        .Put('1', "curve", Directions.East).Put('2', "curve");

    /// <summary>Four tools and three slots. Crates shut the short way down; the open one goes round a bend.</summary>
    static void Toolbox(Ground ground) => ground.Map("""
          #T#*#.#*#.#.#*#T
        #.6.6.6.6.6.6.6.6.#.
        #*6.6.6.6.6.6O6.6.#*
        #.6.6.6.6.6.6.6.6.#.
          #p#.#.#.#*#.6/6/#.
                    #.7.7.#.
                    #.7/7/#.
            #.#.#.#.#*8.8.#*
            #.8.8.8.8.8.8R#.
            #.8.8.8.8.8.8.#.
            #*#.8c8c#.8.8.#*
            #.8.8.8.8.8.8o#.
            #p8P8o8.8.8.8.#p
            #.8.8.8.8.8.8.#.
            #*8.8K8.8W#*#.
            #.8.8.8.8.#.
            #*8.8S8.8*#.
            #.8.8.8.8.#*
              #.#.#.#.
        """);

    /// <summary>Narrow bridges between small towers, in a storm that takes whatever leaves the ground.</summary>
    static void StormBridge(Ground ground) => ground.Map("""
        9p9.9.    9.9.9p
        9.9O9.9.9.9.9o9.
        9T9.9.    9.9.9.
                    9.
              4p    9.      5T
                    9.
        9p9.9.    9.9.9.
        9.9o9.9.9.9.9o9.
        9.9.9.    9.9.9T
          9.
          9.      6T
        9p9.9p    6*
        9.9S9.
        9.9.9.
        """);

    /// <summary>A terrace for each area: the garden, the harbour behind its door, and the peak beyond the stream.</summary>
    static void Summit(Ground ground) => ground.Map("""
            #T#*#.#.8.8h
            #.c.c.c.8.8.
            #*c.cOc.#*
            #.c.c.c.#.
            #pa/a/a/#p
            #.a.aoa.a.#.
            #*a.a.a.a.#*
            #.a.a.a.a.#.
            #*#.#.#.#.#*


              818181

          cpc.c.c.c.cp
          #.c.c.c.c.#.
        #*c.c.c.c.c.#*
        #.c.c.c.c.c.#.
        #*c.c.coc.c.#*
        #.c.c.c.c.c.#.
        #*#.c.c.c.#.#*
          #pc.crc.#p
          #.#.#.#.#.
          #.6.6r6.#.
          #*6.6.6.#*
        #*6.6.6.6.6.#*
        #.6.6.6o6.6.#.
        #*6.6.6.6.6.#*
          6*6.6S6.6*
          #.6.6.6.#.
            #.#.#.
        """)
        .Put('1', "jet");
}
