namespace Clv;

/// <summary>A floor without a house. Which telephone stands on it depends on how one has played; who answers it is shown on the other side.</summary>
public class PhoneRoom : VexelBehavior
{
    public class Phone
    {
        public string name, template;
    }

    public class Recipient
    {
        public string name;
        /// <summary>All that shows this person.</summary>
        public Node root;
    }

    const int ManyRounds = 3;

    /// <summary>Seen from the air, in the second act.</summary>
    static readonly string[] sights =
    [
        "church", "diner", "bait-shop", "guitar-player", "gas-station", "davivur-mine", "vorozed-farmhouse", "museum", "airplane",
        "burned-out-house", "overgrown-subdivision", "family-moving-out", "still", "hard-winter",
    ];
    /// <summary>Met on the night shift, in the third.</summary>
    static readonly string[] colleagues =
    [
        "cliff", "connie", "danny", "davey", "dennis", "earl", "heather", "jermaine", "leah", "marge", "pamela", "ruben", "vincent", "raul", "ted", "karla", "zeke",
    ];
    public static readonly string allSights = Every("two:rozoze-overworld-saw-", sights), allColleagues = Every("three:distillery-met-skeleton-", colleagues);

    [Singleton] public static PhoneRoom main;

    public Phone[] phones = [];
    public Recipient[] recipients = [];
    public Node phonePosition, phoneStandPosition, phoneTable;
    /// <summary>What a caller turns to; at least two.</summary>
    public Node[] turnPositions = [];
    public float phoneStandOffset = 0.5f;
    /// <summary>Stands there whatever has happened.</summary>
    public string debugPhone = "";

    public string phoneName;
    Dictionary<string, Phone> phonesByName;
    Dictionary<string, Recipient> recipientsByName;

    static string Every(string family, string[] names) => string.Join('+', names.Select(name => family + name));

    protected override void Create()
    {
        phonesByName = phones.ToDictionary(p => p.name);
        recipientsByName = recipients.ToDictionary(r => r.name);
        phoneName = debugPhone.Length > 0 ? debugPhone : PhoneOfThisStory();
        Put(Templates.Make(phonesByName[phoneName].template));
        // So that people can speak of it.
        GameStateManager.SetGameVar("temp:phone-room-phone", phoneName);
    }

    static string PhoneOfThisStory()
    {
        if (GameStateManager.GetGameVar("two:bureau-runaround-counter").ToInteger() > ManyRounds) return "Counter";
        if (GameStateManager.CheckCondition(allSights, false) || GameStateManager.CheckCondition(allColleagues, false)) return "Swan";
        return GameStateManager.GetGameVar("one:dog-name").ToString() switch
        {
            "Ferry" => "Wheelhouse",
            "Sunday" => "Parlour",
            _ => "Seaside",
        };
    }

    void Put(Node phone)
    {
        var (at, turn) = (phone.LocalPosition, phone.LocalRotation);
        phone.SetParent(phonePosition);
        (phone.LocalPosition, phone.LocalRotation) = (at, turn);
    }

    protected override void Start()
    {
        foreach (var recipient in recipients) recipient.root.Active = false;
    }

    public void SetRecipient(string name)
    {
        var answers = recipientsByName[name];
        foreach (var recipient in recipients) recipient.root.Active = recipient == answers;
    }

    protected override void Update()
    {
        var before = phonePosition.Position + phoneStandOffset * (-phonePosition.Forward with { Y = 0 }).Normalized();
        if (Physics.Raycast(before, -Axis.Up, out var ground, mask: 1 << PlatformGround.groundLayer)) phoneStandPosition.Position = ground.Point;
    }
}
