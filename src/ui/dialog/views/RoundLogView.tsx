import { observer } from 'mobx-react-lite';
import type { RoundLogData } from '../../../modules/round/RoundLogData';

export const RoundLogView = observer(function RoundLogView(_: { data: RoundLogData }) {
  return null;
});
