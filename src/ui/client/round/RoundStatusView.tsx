import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet } from 'react-native';
import * as CallbackUtils from '../../../core/utils/CallbackUtils';
import { monotonicNow } from '../../../platform/clock';

interface RoundStatusViewProps {
  readonly status: {
    readonly isStatusShown: boolean;
    /** When what there is to tell last changed. */
    readonly lastUpdateTime: number;
    readonly tellWaitingFor: () => void;
  };
}

/** Whoever touches the table just then meant something else, in ms. */
const SETTLED = 2000;
const DEBOUNCE = 1000;

/** While the table waits for others, a touch on it asks for whom. */
export const RoundStatusView = observer(function RoundStatusView({ status }: RoundStatusViewProps) {
  if (!status.isStatusShown) return null;
  const press = () => {
    if (monotonicNow() - status.lastUpdateTime > SETTLED) status.tellWaitingFor();
  };
  return (
    <Pressable
      style={StyleSheet.absoluteFill}
      onPress={CallbackUtils.debounce(press, DEBOUNCE)}
      tabIndex={-1}
      aria-hidden
    />
  );
});
