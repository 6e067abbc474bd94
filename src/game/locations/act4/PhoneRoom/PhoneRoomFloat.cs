namespace Clv;

/// <summary>Something that was not fetched, and lies about where it was.</summary>
public class PhoneRoomFloat : DriftingObject;
