import { Suit } from '../../../core/model/Suit';
import { SuitIcon } from '../../components/SuitIcon';

interface ContractTextProps {
  /** The text to show. If it begins with a suit, as in "♥ 7", the suit becomes an icon. */
  readonly text: string;
  readonly iconSize: number;
}

/** A bid as part of a text in the header. Its suit becomes an icon in colours made for a dark background. */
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
