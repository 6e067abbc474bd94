namespace Clv;

/// <summary>Marks the dog of this scene. It has no behaviour of its own.</summary>
public class GasStationDog : VexelBehavior { }
