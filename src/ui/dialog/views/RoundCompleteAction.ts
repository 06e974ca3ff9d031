import type { GlyphName } from '../../components/IconConfig';

/** One way on from the end of a deal. */
export interface RoundCompleteAction {
  /** Written as a getter it follows the language. */
  readonly label: string;
  readonly icon: GlyphName;
  readonly callback: () => void;
}
