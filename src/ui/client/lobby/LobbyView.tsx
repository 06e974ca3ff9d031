import { observer } from 'mobx-react-lite';
import type { ReactNode, Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { FloatActionButton } from '../../components/FloatActionButton';
import { DisplayModel } from '../../display/DisplayModel';
import { type TableList, type TableListInput, TableListView } from './TableListView';

export interface LobbyInput extends TableListInput {
  /** What stays above the tables: the leagues, and an administrator's row. */
  readonly headerView: ReactNode;
  readonly connectionStateView: ReactNode;
  /** Sets up a new table. */
  readonly createMatch: () => void;
}

interface LobbyViewProps {
  readonly lobby: LobbyInput;
  /** The list slides over it. */
  readonly cabinet?: ReactNode;
  readonly ref?: Ref<TableList>;
  readonly onScroll?: (offset: number) => void;
}

/** The tables that there are, and the way to a new one. */
export const LobbyView = observer(function LobbyView({ lobby, ...list }: LobbyViewProps) {
  const { headerView, connectionStateView, createMatch, currentLeague, user } = lobby;
  const { safeAreaBottom, safeAreaRight } = DisplayModel;
  const isOpen = currentLeague !== '2' || user.isProLeague;
  return (
    <View style={styles.container}>
      <View style={styles.container}>
        <TableListView input={lobby} header={headerView} {...list} />
        {isOpen && (
          <View style={[styles.create, { bottom: safeAreaBottom + 16, right: safeAreaRight + 16 }]}>
            <FloatActionButton icon="md-create-sharp" onPress={createMatch} testID="BUTTON_CREATE_TABLE" />
          </View>
        )}
      </View>
      {connectionStateView}
    </View>
  );
});

const styles = StyleSheet.create({
  container: { flex: 1 },
  create: { position: 'absolute', zIndex: 3 },
});
