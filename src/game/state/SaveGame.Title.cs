namespace Clv;

public partial class SaveGame
{
    public string GetSaveTitle(bool multiLine) => "";
    public void LoadLastPlayLocation() { }
}
