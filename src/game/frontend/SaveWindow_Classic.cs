using MenuWindow = Clv.UI.Classic.MenuWindow;
using Window = Clv.UI.Classic.Window;

namespace Clv;

/// <summary>The save slots in the Classic style: an image for each of them, and the title and age of the selected save. A small menu asks what to do with it.</summary>
public partial class SaveWindow_Classic : Window, IDismissable
{
    /// <summary>Render queue of the window's background. Its images have the same one, and its texts the next.</summary>
    public static int queue = 3500;
    /// <summary>Smoothing time of the arrow, in seconds.</summary>
    const float SmoothTime = 0.1f;
    /// <summary>Opacity of the window's content behind a menu.</summary>
    const float DimmedOpacity = 0.1f;
    /// <summary>Change of <see cref="dim_a"/> per second.</summary>
    const float DimSpeed = 8;
    /// <summary>Delay before the chosen save is loaded, in seconds.</summary>
    const float LoadDelay = 2;

    public SaveSlotSelection selector;
    /// <summary>File that contains the menu "Confirm".</summary>
    public TextAsset menu;
    public List<Texture> textures = [];
    public TextureMesh[] slots = new TextureMesh[3];
    public TextureMesh line, arrow;
    public TextMeta header, location, time;
    public Node content;
    /// <summary>The slot that was selected last, and the slot for which the menu was opened.</summary>
    public int slot, chosenSlot;
    public Hint hint;
    /// <summary>Image of the highlighted slot, or null.</summary>
    public TextureMesh selected;
    public MenuWindow menuw;
    /// <summary>The truck in the scene behind the window. It drives away when the player has chosen a slot.</summary>
    public ClipPlayer truck;
    public ScreenTrigger outside;
    public bool dim, relayout, press;
    /// <summary>Position of the arrow from -1 to 1, its speed, and its target.</summary>
    public float slot_a, slot_v, slot_t;
    public float dim_a = 1;
    readonly ScreenTrigger[] triggers = new ScreenTrigger[3];
    Dictionary<string, Texture> textureByName;

    public Message _(string messageId) => selector._(messageId);
    public Message _(string us, string tid) => SaveSlotSelection._(us, tid);

    protected override void Create()
    {
        base.Create();
        textureByName = textures.ToDictionary(texture => texture.Name);
        content = Find("Content");
        slot = chosenSlot = SaveSlotSelection.LastSlot;
        for (int i = 0; i < slots.Length; i++)
        {
            slots[i] = content.Find("Slot" + i).Get<TextureMesh>();
            triggers[i] = slots[i].Get<ScreenTrigger>();
        }
        (line, arrow) = (content.Find("Line").Get<TextureMesh>(), content.Find("Arrow").Get<TextureMesh>());
        line.color = arrow.color = new Colour(0.2f, 0.2f, 0.2f);
        (header, location, time) = (FindText("Header"), FindText("Location"), FindText("Time"));
        outside = overlay_t;
        box_r.material.queue = glow_r.material.queue = overlay_r.material.queue = queue;
        menuw = Templates.Create("MenuWindow").Get<MenuWindow>();
        menuw.node.name = "_SaveMenu";
        menuw.data = menu;
        // This window has the input already, and keeps it after the menu has closed.
        menuw.escapeScene = false;
        menuw.Load();
        menuw.Register(this);

        TextMeta FindText(string name) => content.Find(name).Get<TextMeta>();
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

    /// <summary>A press beside the window has no effect.</summary>
    public void Escape() { }

    // The Escape key closes the menu, but not the window with the slots.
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

    // ---- update

    protected override void Update()
    {
        base.Update();
        content.IsActive = renderers;
        if (renderers) Show();
        if (!renderers || GameStateManager.paused) ClearHint();
        // The gamepad's hint was removed while a menu was open.
        else if (!hint.Exists() && Gamepad.Live(this)) DropHint();
    }

    void Show()
    {
        slot_t = slot - 1;
        dim = menuw.visible || GameStateManager.paused;
        slot_a = Maths.DampedSpring(slot_a, slot_t, ref slot_v, SmoothTime);
        dim_a = Motion.MoveTowards(dim_a, dim ? DimmedOpacity : 1, DimSpeed * Clock.Delta);
        float opacity = dim_a * alpha;
        foreach (var image in slots) image.color = (image == selected ? ColorTheme.focus : ColorTheme.primary) with { A = opacity };
        line.color.A = arrow.color.A = opacity;
        foreach (var text in new[] { header, location, time }) text.mesh.tint = Colour.White.Faded(opacity);
        arrow.node.LocalPosition = arrow.node.LocalPosition with { X = slots[2].node.LocalPosition.X * slot_a };
    }
}
