import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import type { BySide } from '../../../modules/game/BySide';
import type { Side } from '../../../modules/game/Side';
import { useHasPassed } from '../../components/useHasPassed';
import { DisplayModel } from '../../display/DisplayModel';
import { TableMatchUserView } from '../match/TableMatchUserView';
import type { TableSideStatus } from '../match/TableSideStatus';
import type { UserType } from '../UserType';
import type { StatusType } from './StatusType';

interface RoundNotReadyViewProps {
  readonly status: {
    readonly sides: readonly Side[];
    readonly usersBySide: BySide<UserType>;
    readonly statusBySide: BySide<StatusType>;
  };
}

/**
 * How long to wait for the deal before showing the players instead, in ms. Usually the deal arrives earlier.
 */
const SHOW_DELAY = 1000;
const SIZE = 60;

/** Shown in place of a deal that hasn't arrived yet: who is at the table, and who is ready. */
export const RoundNotReadyView = observer(function RoundNotReadyView({ status }: RoundNotReadyViewProps) {
  const isShown = useHasPassed(SHOW_DELAY);
  const rows: readonly (readonly Side[])[] = [['North'], ['West', 'East'], ['South']];
  return (
    <View style={[styles.container, { marginBottom: DisplayModel.safeAreaBottom }]}>
      {isShown &&
        rows
          .map((row) => row.filter((side) => status.sides.includes(side)))
          .filter((row) => row.length > 0)
          .map((row) => (
            <View key={row.join()} style={styles.row}>
              {row.map((side) => (
                <View key={side} style={styles.seat}>
                  <TableMatchUserView
                    user={status.usersBySide[side]}
                    status={sideStatus(status.usersBySide[side], status.statusBySide[side])}
                    size={SIZE}
                    isAtRight={side === 'East'}
                  />
                </View>
              ))}
            </View>
          ))}
    </View>
  );
});

function sideStatus(user: UserType | undefined, status: StatusType | undefined): TableSideStatus {
  if (!user) return { type: 'Bot' };
  switch (status?.type) {
    case undefined:
      return { type: 'Empty' };
    case 'AWAY_ONLINE':
      return { type: 'NotInRoom' };
    case 'AWAY_OFFLINE':
      return { type: 'Offline' };
    case 'CONFIRMATION':
      return { type: 'Online', isReady: status.confirmation !== 'NONE' };
    default:
      return { type: 'Bot' };
  }
}

const styles = StyleSheet.create({
  container: { flex: 1, pointerEvents: 'none' },
  row: { flex: 1, flexDirection: 'row' },
  seat: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
