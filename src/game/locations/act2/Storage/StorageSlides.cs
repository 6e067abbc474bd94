namespace Clv;

/// <summary>The slides on the screen. During a conversation, the janitor changes them only on request.</summary>
public class StorageSlides : VexelBehavior
{
    const string ShownVariable = "temp:slide";

    public Node slides;
    /// <summary>Name of a slide, and the condition that leaves it out: its object has been taken, or Ravida has not met the janitor yet.</summary>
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

    /// <summary>Makes the janitor show this slide next.</summary>
    public void Ask(string slideName)
    {
        requestedSlide = slideName;
        janitor.ChangeSlide();
    }

    public void OnRemoveSlide() => slides.Children[currentIndex].IsActive = false;

    public void OnPlaceSlide()
    {
        int nextIndex = requestedSlide != null ? slides.Children.ToList().FindIndex(slide => slide.name == requestedSlide) : GetNextIndex(currentIndex);
        requestedSlide = null;
        Show(nextIndex);
    }

    int GetNextIndex(int slideIndex)
    {
        slideIndex = (slideIndex + 1) % slides.Children.Count;
        return slides.Children[slideIndex].name == claimedSlide && GameStateManager.CheckCondition(claimedCondition, false) ? GetNextIndex(slideIndex) : slideIndex;
    }

    void Show(int slideIndex)
    {
        currentIndex = slideIndex;
        for (int i = 0; i < slides.Children.Count; i++) slides.Children[i].IsActive = i == slideIndex;
        GameStateManager.SetGameVar(ShownVariable, slides.Children[slideIndex].name);
    }
}
