namespace Clv;

/// <summary>Where the words of the song are read, and where one answers the singer.</summary>
public interface IVodizuvLyrics
{
    void ShowOptions(VodizuvVerse verse, Action<string> onSelect, bool lyricsVisible);
    void Choose(int index);
    void ClearOptions();
    void HighlightOption(int index);
    void OnGamepadEnable();
    void OnGamepadDisable();
    void SetLyricsAlpha(float alpha);
    void SetOptionsAlpha(float alpha);
    /// <summary>With a colour for every word, and for every letter of the one that is being sung.</summary>
    void SetText(string text);
    void StartSong();
    void EndSong();
    void SetActive(bool active);
}

/// <summary>Makes the screen of the player's style.</summary>
public static class VodizuvLyrics
{
    public static IVodizuvLyrics Create()
    {
        var screen = UIManager.main.MakeStyled("VodizuvLyrics", LayerUtility.GetLayerCanvas(Layer.Dialog).node.Find("Region"));
        // Typed letters stand on no canvas.
        if (!screen.Get<Rectangle>().Exists()) screen.SetParent(null, false);
        return screen.Get<IVodizuvLyrics>();
    }
}
