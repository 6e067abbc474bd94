namespace Clv;

/// <summary>A raft with a telephone. The story so far selects the telephone. During a call, the other half of the split screen shows the recipient.</summary>
public class PhoneRoom : VexelBehavior
{
    public class Phone
    {
        public string name, template;
    }

    public class Recipient
    {
        public string name;
        /// <summary>The parent of the recipient and their room.</summary>
        public Node root;
    }

    /// <summary>A longer runaround in the bureau of act 2 selects the phone "Counter".</summary>
    const int RunaroundLimit = 3;

    /// <summary>Sights seen from the air in act 2.</summary>
    static readonly string[] sights =
    [
        "church", "diner", "bait-shop", "guitar-player", "gas-station", "davivur-mine", "vorozed-farmhouse", "museum", "airplane",
        "burned-out-house", "overgrown-subdivision", "family-moving-out", "still", "hard-winter",
    ];
    /// <summary>Colleagues met on the night shift in act 3.</summary>
    static readonly string[] colleagues =
    [
        "cliff", "connie", "danny", "davey", "dennis", "earl", "heather", "jermaine", "leah", "marge", "pamela", "ruben", "vincent", "raul", "ted", "karla", "zeke",
    ];
    public static readonly string AllSightsCondition = JoinConditions("two:rozoze-overworld-saw-", sights), AllColleaguesCondition = JoinConditions("three:distillery-met-skeleton-", colleagues);

    [Singleton] public static PhoneRoom main;

    public Phone[] phones = [];
    public Recipient[] recipients = [];
    public Node phonePosition, phoneStandPosition, phoneTable;
    /// <summary>Nodes that the player character turns to during a call.</summary>
    public Node[] turnPositions = [];
    public float phoneStandOffset = 0.5f;
    /// <summary>If set, this phone is used regardless of the story.</summary>
    public string debugPhone = "";

    public string phoneName;
    Dictionary<string, Phone> phonesByName;
    Dictionary<string, Recipient> recipientsByName;

    static string JoinConditions(string prefix, string[] names) => string.Join('+', names.Select(name => prefix + name));

    protected override void Create()
    {
        phonesByName = phones.ToDictionary(p => p.name);
        recipientsByName = recipients.ToDictionary(r => r.name);
        phoneName = debugPhone.Length > 0 ? debugPhone : ChoosePhone();
        PlacePhone(Templates.Create(phonesByName[phoneName].template));
        // Conversations mention the phone.
        GameStateManager.SetGameVar("temp:phone-room-phone", phoneName);
    }

    static string ChoosePhone()
    {
        if (GameStateManager.GetGameVar("two:bureau-runaround-counter").ToInteger() > RunaroundLimit) return "Counter";
        if (GameStateManager.CheckCondition(AllSightsCondition, false) || GameStateManager.CheckCondition(AllColleaguesCondition, false)) return "Swan";
        return GameStateManager.GetGameVar("one:dog-name").ToString() switch
        {
            "Ferry" => "Wheelhouse",
            "Sunday" => "Parlour",
            _ => "Seaside",
        };
    }

    void PlacePhone(Node phone)
    {
        var (position, rotation) = (phone.LocalPosition, phone.LocalRotation);
        phone.SetParent(phonePosition);
        (phone.LocalPosition, phone.LocalRotation) = (position, rotation);
    }

    protected override void Start()
    {
        foreach (var recipient in recipients) recipient.root.IsActive = false;
    }

    public void SetRecipient(string name)
    {
        var selected = recipientsByName[name];
        foreach (var recipient in recipients) recipient.root.IsActive = recipient == selected;
    }

    protected override void Update()
    {
        var standPosition = phonePosition.Position + phoneStandOffset * (-phonePosition.Forward with { Y = 0 }).Normalized();
        if (Physics.Raycast(standPosition, -Axis.Up, out var ground, mask: 1 << PlatformGround.groundLayer)) phoneStandPosition.Position = ground.Point;
    }
}
