namespace Clv;

/// <summary>The slides on the screen. The janitor changes them, except during conversations.</summary>
public class StorageSlides : VexelBehavior
{
    const string ShownVariable = "temp:slide";

    public Node slides;
    /// <summary>Name of a slide, and the condition that leaves it out: its object has been taken, or the player has not met the janitor yet.</summary>
    public string claimedSlide = "", claimedCondition = "";
    StorageJanitor janitor;
    int currentIndex;
    string requestedSlide;

    protected override void Start()
    {
        janitor = Get<StorageJanitor>();
        Show(0);
    }

    protected override void Update() => janitor.pauseCeremony = DialogManager.main.dialogRunning;

    /// <summary>Shows a slide at once, to ask a character about it.</summary>
    public void Ask(string name)
    {
        requestedSlide = name;
        janitor.ChangeSlide();
    }

    public void OnRemoveSlide() => slides.Children[currentIndex].IsActive = false;

    public void OnPlaceSlide()
    {
        int next = requestedSlide != null ? slides.Children.ToList().FindIndex(slide => slide.name == requestedSlide) : GetNextIndex(currentIndex);
        requestedSlide = null;
        Show(next);
    }

    int GetNextIndex(int slide)
    {
        slide = (slide + 1) % slides.Children.Count;
        return slides.Children[slide].name == claimedSlide && GameStateManager.CheckCondition(claimedCondition, false) ? GetNextIndex(slide) : slide;
    }

    void Show(int slide)
    {
        currentIndex = slide;
        for (int i = 0; i < slides.Children.Count; i++) slides.Children[i].IsActive = i == slide;
        GameStateManager.SetGameVar(ShownVariable, slides.Children[slide].name);
    }
}
