using com.tessarunvald.level;

namespace Zarvo.Content;

// The second area is machinery: rebounds, belts, doors and tools.
public static partial class Courses
{
    /// <summary>A zigzag pier with a bumper across each corner.</summary>
    static void Cushion(Ground ground) => ground.Map("""
              #*#.#.#.#T
            #.6.6.656.6.#.
            #*6.6O6.6.6.#*
            #.6.6.6.6.66#.
              #.#*6.6.6.#p
        4.4h      6.6^6.
        4.4.      6.6o6.
        4.6p6.62#.6.6.64#.
          6.6.6.6o6>6.6.6.#*
          616.6.6.636.6.6.#.
          6.6.6.#*  #.#*#.
          6*6S6.
          6.6.6.
          #.#.#.
        """)
        .Rebound("12").Rebound("34").Rebound("56");

    /// <summary>Down a table of terraces, between mushrooms and flippers to the drain, and back up to the ring at the side.</summary>
    static void Pinball(Ground ground) => ground.Map("""
              #*#.#*
              #.6o#.
            #p6.6.6.#p
          #.#.626.64#.#.
        #.#.6.6.6.6.6.#.#.
        #*616.6m6.6.6.63#*
        #.6/6/6/6/6/6/6/#.
        #.7.7m7.7.7.7O7.#.
        #T7.7.7.7.7m7.7.#T
        #.7/7/7/7/7/7/7/#.
        #.8.8.8.8o8.8m8.#.
        #*8m8.8.8.8.8.8.#*
        #.8/8/8/8/8/8/8/#.
        #p9.9m9.9.9.9.9.#p
          #.9/9/9/9/9/#.
            a.a.a.a.a.
            a*a.aSa.a*
            #.a.a.a.#.
              #.#.#.
        """)
        .Rebound("12").Rebound("34");

    /// <summary>Three tracks behind three gates. The middle one leads to the ring and the cup, the eastern one round to them.</summary>
    static void SignalBox(Ground ground) => ground.Map("""
                  8.8h
            #*#.#.8.8.#.#*
          #.636.6.6<626.#.
          #.6.#.#*#*6.#.
          #.6O6.#.#.6.#.
          #.6.6.6.#.6^#.
          #.#.6.6.#.6.#p
          #.6s#.6o#.6.#.
          #.6.#.6.#.6.#.
          #.6^#.6.#.6^#.
          #p61#*61#*61#p
        #.6.6.6.6.6.6.6.#.
        #.6*6.6.6.6.6.6*#.
          #.6.6.6.6S6.#.
            #.6.6.6s6.#.
            #.#.#.#.#.#.
        """)
        .Put('1', "gate").Put('2', "gate", Directions.West).Put('3', "gate", Directions.South).Face(-18);

    /// <summary>A ring in each corner of a cushioned table, and a flower bed in the middle.</summary>
    static void Billiards(Ground ground) => ground.Map("""
        8T8.8.8*8.8.8*8.8T
        8.626.6.6.6.6.638.
        8.6.6o6.666.6o6.8.
        8*6.6.6.6.6.6.6.8*
        8.6.6.6.7*6.676.8.
        8p6.656.7p6.6.6.8p
        8.6.6.6.7*6.6.6.8.
        8*6.6o6.6.6.6O6.8*
        8.6.6.6.6.6.6.6.8.
        8.6.6.6S6.6.6.6.8.
        8.616.6.6.6.6.648.
        8*8.8.8.8.8.8.8.8*
        """)
        .Rebound("12341").Put('5', "gate").Put('6', "gate", Directions.East).Put('7', "gate", Directions.South).Face(-27);

    /// <summary>The belt does the walking, past every ring but the first. One shot through that one also gets on.</summary>
    static void Baggage(Ground ground) => ground.Map("""
            #T#*#.#.#.#p
          #.6.6O6.6.6.6.#.
          #*6.6.6.6.6.6.#*
          #.6.6.6.6.6.6.#.
            #.6*6.6.666p#.
                    6.
        4T  636.6o6.64
        4*  6.
            6.
            6.  #.#*#.
            626.6.6o67#.
          #T#.#.#.6.61#.
          #*6.6.6.6.6.#p
          #.6.6.6.6o6*#.
          #.6.6S6.6.6.#.
          #.6.6.6.6.6.#.
            #.#.#.#.#.
        """)
        .Belt("172346").Face(63);

    /// <summary>The far door sends the ball on as it came in: through the ring, and with spin to the cup.</summary>
    static void RedDoor(Ground ground) => ground.Map("""
            #*#.#.#*#T
          #.7.7.7.7O7.#.
          #*7.7.7.7.7.#.
          #.7.7.7.7.7.#*
          #.7.7o7.7.7.#.
          #.7.7r7.7.#*
          #p#.  #.#p        4.4h
        #.6.6.6.6.6.#.      4.4.
        #.6.6.6r6.6.#*
        #*6.6.6.6.6.#.
        #.6.6.6S6.6.#.
          #.6.6.6.#.
            #.#*#.
        """);

    /// <summary>One belt ends in sand, one at the red door. Behind that lie a ring and a belt straight into the blue door.</summary>
    static void SortingOffice(Ground ground) => ground.Map("""
        #T#.#*#.        #*#.#.#T#.
        #.7.7.7.#.#.#.#.#.7.7.7.7.#.
        #.7r7o7.777.787b#.7b7.7o7s#*
        #*7.7.7.#p#.#.#p#p7.7.7.7.#.
        #p#.#.#*        #.7.7.7.7s#.
                        #.#.7.7O7.#.
                                6/
          6.6h      #p  #p      6.
          6.6.      646.656r    6.
            #T#.    6.          6.
            #.6s6.  6.      4T  6.
            #.6.6.  6.          6.
              6.62  6o  6*6.6.6.6.
              6.6.  6.  6.6.6.6.6*
            #.6.61#.63#.6.6.#.
            #p6.6.6.6.6.6.6.#p
            #.#.6*6.6S6.6*#.#.
                #.6.6.6.#.
                  #.#.#.
        """)
        .Belt("12").Belt("345").Belt("78");

    /// <summary>The causeway is short and takes its toll in thorns. The long way has spare rings and a belt.</summary>
    static void TollRoad(Ground ground) => ground.Map("""
          #.#T#*#.
          #.6.6.6.#.
          #*6O6.6.6.6.6.6.6.#*
          #.6.6.6.6.6.6.6.6.6.
          #.6.6x#.#.    6.6+6.
          #.6x6.#.      #.6.64
          #.6.6.#.      #.6.6.
          #p6.6.6.6.#.#p#.6.6.
          #T6.6.6.6.6.6.6.6.63
          #*6.6.6o6.6.6.6.6+6.
          #.6.6.6.6.8.8h#.6.6.
            #.#.6x#.8.8.#.6.62
              #.6.#.    #.6.6.
              #.6.#.3T  #.6.6.
            #p6.6.6.6.#p#.6.61
            6*6.6.6.6.6.6.6+6.
            6.6.6o6.6.6.6.6.6*
            #.6.6.6.6.#.
            #T6.6.6.6.#.
            #*6.6S6.6.#*
            #.6.6.6.6.#.
              #.#.#.#.
        """)
        .Belt("12").Belt("34");

    /// <summary>Crates shut the front of the warehouse. One shot with the hammer saves the way round the wall to its open side.</summary>
    static void BreakIn(Ground ground) => ground.Map("""
          HTH.H*H.H.H.8.8h
          H.6.6o6.6.6.8.8.
          H*6.6.6.6.6.6.#*
          H.6.6.6.6.6.6O#.
          H.6.6.6.H.6.6.#.
          Hp6c6c6cH*6.6.#p
        #.6.6.6.6.6.6.6.#.
        #*6.6.6o6.6.6+6.#.
        #.6.6.6.6.6.6.6.#*
        #*6.6.6K6.6*#.#.
        #.6.6.6.6.6.#.
          #*6.6S6.#*
          #.6.6.6.#.
            #.#.#.
        """);

    /// <summary>Take the rocket, and fire it where the pier ends. Who falls short lands on the sandbank; the boardwalk goes round it.</summary>
    static void RocketPier(Ground ground) => ground.Map("""
        #T#*#.#.#.#.#.
        #.6.6.6.6.626.6.#.
        #.6.6.6.6.6.6.6.#T
        #*6O6.6.6.6.6.616.#.#.
          #.6*6.6.6.6o6.6.6.6.6.
            #.#.4/4/4/4/4/#.6.6.
              #.4.4.4.4.4.  6.6+
            4T#.4.4.4.4.4.  6.6.
            4*#.4s4.4s4.4s  6.6.
                #p6.6.6.#p  6+6.
                #.6.6.6.#.  6.6.
                #.6.6R6.#.#.6.6.#.
                #.6.6.6.6.6.6.6*#.
                #.6.6S6.6.6.6.#.
                #.6.6.6.6.6.#.
                  #.#.#.#.#.
        """)
        .Rebound("12");

    /// <summary>Three ships abreast: the cannon of the first, the drum of the second, the cup on the third.</summary>
    static void Broadside(Ground ground) => ground.Map("""
          9T#.#.#*#.#.#.9p
        9*9.7.7.7.7s7.7.7.7.
        9p9.7.7.7.7.7.7.7T7.7*
          9.7.7.7.7O7.7.7.7.
            7.7.7.7.7.7.7.


              6.6.6.6.6.6.8.8h
            6.6.6.6o6.6.6.8.8.8p
          6*6.6T6.6d6.6.6.8*8.
            6.6.6.6.6.6.6.8.


        8.8h6.6.6.6.6.6.6p
        8.8.6.6.6.616.6.6.6.
        8p8*6.6.6o6.6.6T6.6.6*
          8.6.6.6.6.6.6.6.6.
            6.6.6S6.6.6.6.
              6.6.6.6.6.
        """)
        .Put('1', "cannon");

    /// <summary>Smash the crates or walk round them, ride the belt to the ferry, and let its cannon send you home.</summary>
    static void LastFerry(Ground ground) => ground.Map("""
                                #.#p#.#*
        #.#*#.#.#.#T#.#.#.#*  #.6.6.6.6.#.
        #.616.6.6.6.6.6.6o6.626.6o6.6.6.#.
        #p6c6.6.6.6.6.6.6.#p  #.6.6.6.6.#.
        #.6.6.6.6.6.6.6.#.    #p63#.#.#.#p
        #.6.6.6.6.6.6.6.#.
        #*6.6.6.6.6.6.6.#.
        #.6.6.6.6.6.6.6.#.      #.6.6.#*
        #.6.6o6.6.6.6.6.#p#.#p#.6.6.6.6.#.
        #*6.6K6.6.6.6.6.6.6.6.6.6s6.6.6.#*
        #.6.6.6.6*6.6.6.#p#.#p#.6O6.6.6.#.
        #.6.6S6.#.#.#.#.      #.6.6.6.6.#.
        #.6.6.6.#.            #.6.6.6.6.#T
          #.#.#.                #.#.#*#.
        """)
        .Belt("12").Put('3', "cannon", Directions.South);
}
