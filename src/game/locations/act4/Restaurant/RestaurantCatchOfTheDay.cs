/*
 * Decides on a species, color and size, and shows the one catch on the hook that fits. Start first
 * generates the values if chaos is set, then hides the active catches and reactivates the first of
 * the right species. ChaoticallyGenerateCatch seeds CLVRandom from game variables before it draws,
 * and stores each result as a game variable.
 */
using static Clv.RestaurantCatch;

namespace Clv;

/// <summary>Chooses the dish of the day from the state of the simulation in act 3: its resources and the number of deaths. The same values always give the same dish.</summary>
public class RestaurantCatchOfTheDay : VexelBehavior
{
    public class ColorDef
    {
        public string name = "";
        public Colour color = Colour.White;
    }

    /// <summary>Amount of mold from which the catch is large.</summary>
    const int LargeThreshold = 67;
    /// <summary>Amount of mold from which the catch is medium-sized.</summary>
    const int MediumThreshold = 34;
    static readonly string[] emotions = ["mopey", "lonely", "thoughtful"];
    static readonly string[] feels = ["warm", "cold", "slippery", "sandpapery"];
    static readonly string[] smells = ["friend", "dust", "butter"];

    [Singleton] public static RestaurantCatchOfTheDay main;

    public ColorDef[] colors = [];
    /// <summary>If false, the scene's values are used.</summary>
    public bool chaos = true;
    public Species species;
    public Color color;
    public Size size;

    public RestaurantCatch[] catches = [];
    public RestaurantCatch catchofday;
    public readonly Dictionary<string, Colour> colorLookup = [];

    protected override void Create()
    {
        foreach (var definition in colors) colorLookup.Add(definition.name, definition.color);
    }

    protected override void Start()
    {
        // Has to come first, because the color and species are read below.
        if (chaos) ChaoticallyGenerateCatch();
        // Catches that are already inactive in the scene are left out and can't be chosen.
        catches = [.. RestaurantHook.main.node.GetAllInChildren<RestaurantCatch>().Where(c => c.node.IsActiveInScene)];
        foreach (var hidden in catches) hidden.node.IsActive = false;
        // Throws if colors has no entry with the name of the chosen color.
        Material.Global.Set("_RestaurantCatchColor", colorLookup[color.ToString()]);
        catchofday = Array.Find(catches, c => c.species == species);
        // Without an active catch of this species, all of them stay hidden.
        if (catchofday == null) return;
        catchofday.node.IsActive = true;
        (catchofday.color, catchofday.size) = (color, size);
        catchofday.Configure();
    }

    public void ChaoticallyGenerateCatch()
    {
        // A new seed before each draw makes the species depend on realism alone, and the color on
        // romance alone.
        CLVRandom.seed = GetResource("realism");
        species = ChooseRandom<Species>();
        CLVRandom.seed = GetResource("romance");
        color = ChooseRandom<Color>();
        // The arms are tested in order: 33 is small, 34 and 66 are medium, 67 is large.
        size = GetResource("mold") switch { >= LargeThreshold => Size.Large, >= MediumThreshold => Size.Medium, _ => Size.Small };
        StoreProperty("species", species.ToString());
        StoreProperty("color", color.ToString());
        StoreProperty("size", size.ToString());

        // One seed serves three draws in a row, so changing their order would change the results
        // for the same number of deaths.
        CLVRandom.seed = GameStateManager.GetGameVar("three:zaveri-death-count").ToInteger();
        StoreProperty("emotion", CLVRandom.Choose(emotions));
        StoreProperty("feel", CLVRandom.Choose(feels));
        StoreProperty("smell", CLVRandom.Choose(smells));
    }

    static int GetResource(string resource) => GameStateManager.GetGameVar("three:zaveri-resources-" + resource).ToInteger();

    static T ChooseRandom<T>() where T : struct, Enum
    {
        // The values come in numeric order, so adding or reordering enum members changes the dish
        // that a seed gives.
        var all = Enum.GetValues<T>();
        return all[CLVRandom.Range(0, all.Length)];
    }

    static void StoreProperty(string name, string value) => GameStateManager.SetGameVar("restaurant-catch-" + name, value);

    protected override void OnDestroyed() => Material.Global.Remove("_RestaurantCatchColor");
}
