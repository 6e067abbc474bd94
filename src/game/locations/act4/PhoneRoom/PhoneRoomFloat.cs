namespace Clv;

/// <summary>A floating object round the raft.</summary>
public class PhoneRoomFloat : DriftingObject;
