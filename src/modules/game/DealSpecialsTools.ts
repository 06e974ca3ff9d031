/** Which special deals the players have chosen for a game. */
export interface DealSpecials {
  /**
   * How the hands are dealt. 0: at random; 1: each player gets a different long suit; 2: three suits are
   * divided between two players each; 3: everybody gets at least two cards of every suit; 4: no strong hands;
   * 5: only weak hands.
   */
  readonly deal: number;
  /** What lies in the talon. 0: any cards; 1: two aces; 2: two sevens; 3: king and queen of one suit. */
  readonly talon: number;
}

export const defaultValue: DealSpecials = { deal: 0, talon: 0 };

export const isDefault = ({ deal, talon }: DealSpecials): boolean =>
  deal === defaultValue.deal && talon === defaultValue.talon;
