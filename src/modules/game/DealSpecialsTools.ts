/** What a game asks of its deals. */
export interface DealSpecials {
  /**
   * 0 random; 1 each player has a long suit of his own; 2 three suits lie with two players each; 3 everybody has
   * two cards of every suit; 4 no strong hand; 5 weak hands alone.
   */
  readonly deal: number;
  /** What lies in the talon: 0 any cards; 1 two aces; 2 two sevens; 3 king and queen of a suit. */
  readonly talon: number;
}

export const defaultValue: DealSpecials = { deal: 0, talon: 0 };

export const isDefault = ({ deal, talon }: DealSpecials): boolean =>
  deal === defaultValue.deal && talon === defaultValue.talon;
