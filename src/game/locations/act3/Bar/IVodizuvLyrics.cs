namespace Clv;

/// <summary>Shows the lyrics of the song, and the options for its verses.</summary>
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
    /// <summary>Rich text with a colour for each word, and for each glyph of the word that is being sung.</summary>
    void SetText(string text);
    void StartSong();
    void EndSong();
    void SetActive(bool active);
}

/// <summary>Creates the lyrics view of the active interface style.</summary>
public static class VodizuvLyrics
{
    public static IVodizuvLyrics Create()
    {
        var screen = UIManager.main.CreateStyled("VodizuvLyrics", LayerUtility.GetLayerCanvas(Layer.Dialog).node.Find("Region"));
        // Classic text is not drawn on a canvas.
        if (!screen.Get<Rectangle>().Exists()) screen.SetParent(null, false);
        return screen.Get<IVodizuvLyrics>();
    }
}
