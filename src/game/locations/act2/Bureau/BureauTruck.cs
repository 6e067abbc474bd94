/*
 * Behaves just as WaitingTruck does, under its own type.
 */
namespace Clv;

public class BureauTruck : WaitingTruck;
