import type { Bid } from '../../core/model/Bid';

/** The panel in which the user names a bid or the contract. */
export interface TradePanelConfig {
  /** What is asked, for who hears the panel. */
  readonly spokenHeader: string;
  /** Beside the bids: to pass, or to give up. Its label follows the language. */
  readonly passButton: {
    readonly label: string;
    readonly callback?: () => void;
    readonly isDisabled?: boolean;
  };
  readonly onGo: (bid: Bid) => void;
  /** A bid is awaited; changes while the panel stands. */
  readonly isEnabled: boolean;
}
