namespace Clv;

/// <summary>The tugboat. It waits outside, because it is too tall for the exchange.</summary>
public class ExchangeTugboat : MooredTugboat;
