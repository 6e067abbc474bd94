using MenuWindow = Clv.UI.Classic.MenuWindow;
using Window = Clv.UI.Classic.Window;

namespace Clv;

/// <summary>Three pictures, one for each journey, with what the chosen one is called and how long ago it was. A small menu asks what to do with it.</summary>
public partial class SaveWindow_Classic : Window, IDismissable
{
    /// <summary>What the window's parts are drawn after.</summary>
    public static int queue = 3500;
    const float smoothing = 0.1f, dimmed = 0.1f, dimSpeed = 8, patience = 2;

    public SaveSlotSelection selector;
    /// <summary>Its menu "Confirm" stands here.</summary>
    public TextAsset menu;
    public List<Texture> textures = [];
    public TextureMesh[] slots = new TextureMesh[3];
    public TextureMesh line, arrow;
    public TextMeta header, location, time;
    public Node content;
    /// <summary>The one that was pointed at last, and the one that the menu asks about.</summary>
    public int slot, chosenSlot;
    public Hint hint;
    /// <summary>Under the pointer or the gamepad, or none.</summary>
    public TextureMesh selected;
    public MenuWindow menuw;
    /// <summary>On the road behind: drives on with whoever has chosen.</summary>
    public ClipPlayer truck;
    public ScreenTrigger outside;
    public bool dim, relayout, press;
    /// <summary>Where the arrow is, from -1 to 1, how fast it goes, and where to.</summary>
    public float slot_a, slot_v, slot_t;
    public float dim_a = 1;
    readonly ScreenTrigger[] triggers = new ScreenTrigger[3];
    Dictionary<string, Texture> textureByName;

    public Message _(string messageId) => selector._(messageId);
    public Message _(string us, string tid) => SaveSlotSelection._(us, tid);

    protected override void Create()
    {
        base.Create();
        textureByName = textures.ToDictionary(texture => texture.name);
        content = Find("Content");
        slot = chosenSlot = SaveSlotSelection.LastSlot;
        for (int i = 0; i < slots.Length; i++)
        {
            slots[i] = content.Find("Slot" + i).Get<TextureMesh>();
            triggers[i] = slots[i].Get<ScreenTrigger>();
        }
        (line, arrow) = (content.Find("Line").Get<TextureMesh>(), content.Find("Arrow").Get<TextureMesh>());
        line.color = arrow.color = new Colour(0.2f, 0.2f, 0.2f);
        (header, location, time) = (Text("Header"), Text("Location"), Text("Time"));
        outside = overlay_t;
        box_r.material.queue = glow_r.material.queue = overlay_r.material.queue = queue;
        menuw = Templates.Make("MenuWindow").Get<MenuWindow>();
        menuw.node.name = "_SaveMenu";
        menuw.data = menu;
        // The slots have the input before and after.
        menuw.escapeScene = false;
        menuw.Load();
        menuw.Register(this);

        TextMeta Text(string name) => content.Find(name).Get<TextMeta>();
    }

    protected override void Start()
    {
        slot_t = slot_a = slot - 1;
        header.SetText(LocManager.main.FinalLocStringFixes(_("choose").body));
        ShowSlot();
        Layout();
    }

    public override void Open()
    {
        base.Open();
        Gamepad.Add(this);
    }

    public override void Close()
    {
        base.Close();
        Gamepad.Remove(this);
    }

    /// <summary>A touch beside the window neither chooses nor leaves.</summary>
    public void Escape() { }

    // The question about a journey goes with the key, the window does not.
    int IDismissable.dismissOrder => Layer.Windows * 1000;
    bool IDismissable.dismissPass => !menuw.visible;

    bool IDismissable.Dismiss()
    {
        menuw.Escape();
        return true;
    }

    void ShowSlot()
    {
        location.SetText(LocManager.main.FinalLocStringFixes(selector.titles[slot]));
        time.SetText(LocManager.main.FinalLocStringFixes(selector.times[slot]));
    }

    // ---- every frame

    protected override void Update()
    {
        base.Update();
        content.Active = renderers;
        if (renderers) Show();
        if (!renderers || GameStateManager.paused) ClearHint();
        // A menu has been closed.
        else if (!hint.Exists() && Gamepad.Live(this)) DropHint();
    }

    void Show()
    {
        slot_t = slot - 1;
        dim = menuw.visible || GameStateManager.paused;
        slot_a = Maths.DampedSpring(slot_a, slot_t, ref slot_v, smoothing);
        dim_a = Motion.MoveTowards(dim_a, dim ? dimmed : 1, dimSpeed * Clock.Delta);
        float opacity = dim_a * alpha;
        foreach (var picture in slots) picture.color = (picture == selected ? ColorTheme.focus : ColorTheme.primary) with { A = opacity };
        line.color.A = arrow.color.A = opacity;
        foreach (var text in new[] { header, location, time }) text.mesh.tint = Colour.White.Faded(opacity);
        arrow.node.LocalPosition = arrow.node.LocalPosition with { X = slots[2].node.LocalPosition.X * slot_a };
    }
}
