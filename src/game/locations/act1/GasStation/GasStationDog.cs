namespace Clv;

public class GasStationDog : VexelBehavior { }
