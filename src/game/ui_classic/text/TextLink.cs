/// <summary>Words of a Classic text, and the name that they link to.</summary>
public record TextLink(string text, string name);
