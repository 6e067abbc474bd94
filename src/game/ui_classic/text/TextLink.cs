/// <summary>Words of a typed text, and the name that they lead to.</summary>
public record TextLink(string text, string name);
