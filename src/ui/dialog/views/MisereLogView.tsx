import { observer } from 'mobx-react-lite';
import type { MisereLogData } from '../../../modules/round/MisereLogData';
import type { CardDeck } from '../../../modules/settings/CardDeck';

interface MisereLogViewProps {
  readonly data: MisereLogData | undefined;
  readonly table: { readonly cardWidth: number; readonly cardDeck: CardDeck };
}

export const MisereLogView = observer(function MisereLogView(_: MisereLogViewProps) {
  return null;
});
