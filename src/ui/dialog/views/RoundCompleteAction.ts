import type { GlyphName } from '../../components/IconConfig';

/** A button that is shown after a deal. */
export interface RoundCompleteAction {
  /** The text of the button. Write it as a getter, so that it follows a change of language. */
  readonly label: string;
  readonly icon: GlyphName;
  readonly callback: () => void;
}
