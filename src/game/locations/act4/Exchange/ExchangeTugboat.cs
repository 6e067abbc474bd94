namespace Clv;

/// <summary>The tugboat, which is too tall for this, waits outside.</summary>
public class ExchangeTugboat : MooredTugboat;
