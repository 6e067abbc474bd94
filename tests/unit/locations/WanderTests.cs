/*
 * Looks for dead ends by tapping through many scenes at random. Each row enters a scene with a
 * given state of the story, hands TapAnywhere a seed and a way to enter again, and finally
 * requires through ExpectToGoOn that the game can continue. The rows are independent of each
 * other, so a new place or a new point in the story needs only another row.
 */
namespace Tests.Locations;

/// <summary>Every place gets a line: its scene, what the story knows by then, and a seed.</summary>
public class WanderTests : TapStage
{
    /// <summary>
    /// The story joins its variables with "+". An entry is name=value with the act in front, or a
    /// bare name such as met-raverav, and a value may contain spaces, as "Behind the truck" does. A
    /// scene appears several times where the story changes what can be done there: the Distillery
    /// rows start with nothing, then add the graveyard, then the meeting with Vidizazov, then
    /// storage, carts and a waypoint. Seeds need not be unique, since scene, story and seed
    /// together name a failing case.
    /// </summary>
    [Theory]
    [InlineData("Overworld", "", 2)]
    [InlineData("OverworldActTwo", "", 6)]
    [InlineData("OverworldActThree", "", 7)]
    [InlineData("Riverworld", "", 8)]
    [InlineData("RozozeOverworld", "", 9)]
    [InlineData("HardWinterWreck", "", 18)]
    [InlineData("HighwayAirplane", "", 18)]
    [InlineData("BarberShop", "", 3)]
    [InlineData("LayBy", "", 4)]
    [InlineData("LayByActThree", "", 5)]
    [InlineData("VorozedFarm", "", 1)]
    [InlineData("VorozedFarm", VorozedFarmStage.Alone, 2)]
    [InlineData("VorozedFarm", VorozedFarmStage.Two, 3)]
    [InlineData("Museum", "", 12)]
    [InlineData("DavivurValleyIntro", "", 3)]
    [InlineData("DavivurMinePortal", "met-raverav", 5)]
    [InlineData("DavivurMineRemains", "", 4)]
    [InlineData("DavivurValleyOutro", "", 7)]
    [InlineData("DavivurValleyOutro", "davivur-mine-heard-about-archivists", 9)]
    [InlineData("Storage", "", 21)]
    [InlineData("MeteorSighting", "", 22)]
    [InlineData("MeteorCrater", "", 23)]
    [InlineData("Bureau", "two:bureau-saw-zari-intro=true", 23)]
    [InlineData("Bureau", "two:bureau-saw-zari-intro=true+two:bureau-intercepted-by-rick=true+two:bureau-elevator-active=true+two:storage-ravida-collapsed=true", 24)]
    [InlineData("BureauActThree", "", 22)]
    [InlineData("ZadazersKitchen", "", 35)]
    [InlineData("Bar", "", 30)]
    [InlineData("Museum", "two:museum-floor=upper", 10)]
    [InlineData("Museum", "two:museum-floor=upper+two:museum-location=rozoze", 11)]
    [InlineData("Forest", "", 12)]
    [InlineData("ForestKitchen", "", 15)]
    [InlineData("Distillery", "", 31)]
    [InlineData("Distillery", "three:distillery-completed-graveyard=true", 32)]
    [InlineData("Distillery", "three:distillery-completed-graveyard=true+three:distillery-met-vidizazov=true", 33)]
    [InlineData("Distillery", "three:distillery-completed-graveyard=true+three:distillery-met-vidizazov=true+three:distillery-saw-storage=true+three:distillery-saw-carts=true+three:distillery-shuttle-waypoint=Still", 34)]
    [InlineData("Zaveri", "", 34)]
    [InlineData("Zaveri", "three:hotmk-talked-to-donald-after-hard-winter=true", 35)]
    [InlineData("Zaveri", "three:zaveri-skip-to-resources=true", 36)]
    [InlineData("Bureau", "", 11)]
    [InlineData("Hotmk", "one:raverav-companion=true+three:breakdown-happened=true", 41)]
    [InlineData("Hotmk", "three:hotmk-entry-point=donald+three:hotmk-met-donald=true", 42)]
    [InlineData("Hotmk", "three:hotmk-entry-point=zaveri+three:zaveri-played-full=true+three:distillery-completed-graveyard=true", 43)]
    [InlineData("Hotmk", "three:hotmk-entry-point=fixed-bridge+three:zaveri-played-full=true+three:hotmk-talked-to-donald-and-zari-after-zaveri=true", 44)]
    [InlineData("TavernActThree", "three:breakdown-happened=true+three:raverav-companion=true", 31)]
    [InlineData("OrrinTesksVan", "three:raverav-companion=true", 32)]
    [InlineData("DriveinTheater", "three:breakdown-happened=true", 33)]
    [InlineData("MuseumParking", "", 34)]
    [InlineData("MuseumParking", "three:museum-parking-met-visitors=true+three:museum-parking-watched-boat-with-flora=true", 35)]
    [InlineData("Distillery", "three:raverav-companion=true+three:distillery-completed-graveyard=true+three:distillery-met-vidizazov=true+three:distillery-saw-storage=true+three:distillery-saw-carts=true+three:distillery-shuttle-waypoint=Behind the truck", 31)]
    [InlineData("Distillery", "three:raverav-companion=true+three:distillery-completed-graveyard=true+three:distillery-met-vidizazov=true+three:distillery-saw-storage=true+three:distillery-saw-carts=true+three:distillery-shuttle-waypoint=Parked+three:distillery-completed-truck-sequence=true", 32)]
    public void After500DeedsOneCanStillGoOn(string scene, string story, int seed)
    {
        // The scene has to be there before the first tap. For the row with seed 10 this is the
        // Museum with its floor set to "upper".
        Come(scene, story);
        // The callback captures the same scene and story, so entering again leads back to the
        // starting point of this row and not to that of another.
        TapAnywhere(seed, () => Come(scene, story));
        // Checked last, on whatever state the taps have left behind, and not on a freshly entered
        // scene.
        ExpectToGoOn();
    }
}
