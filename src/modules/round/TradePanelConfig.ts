import type { Bid } from '../../core/model/Bid';

/** The panel in which the user names a bid or the contract. */
export interface TradePanelConfig {
  /** The question, for screen readers. */
  readonly spokenHeader: string;
  /** The button beside the bids: to pass or, when the user names the contract, to give up. */
  readonly passButton: {
    readonly label: string;
    readonly callback?: () => void;
    readonly isDisabled?: boolean;
  };
  readonly onGo: (bid: Bid) => void;
  /** Whether the user can bid now. This changes while the panel is open. */
  readonly isEnabled: boolean;
}
