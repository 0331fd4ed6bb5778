namespace Quarnel;

/// <summary>Explains that the exchange page pays no money.</summary>
public sealed class WithdrawalRulesHint : Window;
