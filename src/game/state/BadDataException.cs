namespace Clv;

/// <summary>A save or the settings could not be read or written.</summary>
public class BadDataException : Exception
{
    public BadDataException() { }
    public BadDataException(string message) : base(message) { }
    public BadDataException(string message, Exception cause) : base(message, cause) { }
}
