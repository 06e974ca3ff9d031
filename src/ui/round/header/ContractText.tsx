import { Suit } from '../../../core/model/Suit';
import { SuitIcon } from '../../components/SuitIcon';

interface ContractTextProps {
  /** As in "♥ 7"; or a word. */
  readonly text: string;
  readonly iconSize: number;
}

/** A bid within a text on a dark ground, where the colours of the suits are lighter. */
export function ContractText({ text, iconSize }: ContractTextProps) {
  const suit = Suit.ALL.find((candidate) => text.startsWith(Suit.toString(candidate)));
  if (suit === undefined) return text;
  return (
    <>
      <SuitIcon suit={suit} size={iconSize} />
      {text.slice(1)}
    </>
  );
}
