namespace Zarvo.Content;

/// <summary>The courses of the game, each as the program that builds it. The README beside this file says how to change one.</summary>
public static partial class Courses
{
    public static readonly IReadOnlyList<CourseProgram> All =
    [
        new("test_hole", TestHole.Build), new("practice_green", PracticeGreen),

        new("first", First), new("bend", Bend), new("hill", Hill), new("drop", Drop),
        new("island", Island), new("hedge", Hedge, HasAce: true), new("banana", Banana, HasAce: true), new("three_bells", ThreeBells),
        new("express", Express), new("leapfrog", Leapfrog), new("roundabout", Roundabout, HasAce: true), new("lighthouse", Lighthouse),

        new("cushion", Cushion, 2, HasAce: true), new("pinball", Pinball, 2), new("signal_box", SignalBox, 2),
        new("billiards", Billiards, 2), new("baggage", Baggage, 2), new("red_door", RedDoor, 2, HasAce: true),
        new("sorting_office", SortingOffice, 2), new("toll_road", TollRoad, 2), new("break_in", BreakIn, 2), new("rocket_pier", RocketPier, 2),
        new("broadside", Broadside, 2, HasAce: true), new("last_ferry", LastFerry, 2),

        new("thin_ice", ThinIce, 3), new("whirlpool", Whirlpool, 3, HasAce: true), new("corkscrew", Corkscrew, 3), new("curling", Curling, 3),
        new("updraft", Updraft, 3), new("crosswind", Crosswind, 3), new("parasol", Parasol, 3), new("jet_stream", JetStream, 3),
        new("bobsleigh", Bobsleigh, 3, HasAce: true), new("toolbox", Toolbox, 3), new("storm_bridge", StormBridge, 3), new("summit", Summit, 3),

        new("tug_of_war", TugOfWar), new("carousel", Carousel, 2), new("back_door", BackDoor, 2), new("ice_bowl", IceBowl, 3),
    ];
}
