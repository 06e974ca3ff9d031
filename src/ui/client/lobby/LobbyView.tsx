import { observer } from 'mobx-react-lite';
import { type ReactNode, type Ref, useLayoutEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import * as CallbackUtils from '../../../core/utils/CallbackUtils';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { Glyph } from '../../components/Glyph';
import { PressTarget } from '../../components/PressTarget';
import { DisplayModel } from '../../display/DisplayModel';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';
import { aboveButton, keepNoticesAt } from '../../toast/noticePlace';
import { type TableList, type TableListInput, TableListView } from './TableListView';

export interface LobbyInput extends TableListInput {
  /** A row that only administrators see. It stays visible while the list of tables scrolls. */
  readonly adminView: ReactNode;
  /** The tabs of the leagues. They also stay visible while the list of tables scrolls. */
  readonly leagueView: ReactNode;
  readonly connectionStateView: ReactNode;
  /** Lets the user choose the rules of a new table. */
  readonly createMatch: () => void;
}

interface LobbyViewProps {
  readonly lobby: LobbyInput;
  /**
   * The account panel, if scrolling should move the list of tables over it. `undefined` if the panel always
   * stays visible above the list.
   */
  readonly cabinet?: ReactNode;
  readonly ref?: Ref<TableList>;
  readonly onScroll?: (offset: number) => void;
}

/** The list of online tables, with a button to open a new one. */
export const LobbyView = observer(function LobbyView({ lobby, ...list }: LobbyViewProps) {
  const { adminView, leagueView, connectionStateView, createMatch, currentLeague, user } = lobby;
  const { safeAreaBottom, safeAreaRight, isLandscape } = DisplayModel;
  const isOpen = currentLeague !== '2' || user.isProLeague;
  const isButtonLow = isOpen && !isLandscape;
  useLayoutEffect(() => {
    if (isButtonLow) return keepNoticesAt(aboveButton);
  }, [isButtonLow]);
  // In landscape orientation, the button for a new table is in the header. At the bottom of the screen, it
  // would cover the seats that users press to enter a table.
  const header = (
    <>
      {user.isAdmin && adminView}
      {isLandscape ? (
        <View style={[styles.header, { paddingRight: safeAreaRight + 8 }]}>
          <View style={styles.container}>{leagueView}</View>
          {isOpen && <CreateButton onPress={createMatch} />}
        </View>
      ) : (
        leagueView
      )}
    </>
  );
  return (
    <View style={styles.container}>
      <View style={styles.container}>
        <TableListView input={lobby} header={header} isOpen={isOpen} {...list} />
        {isButtonLow && (
          <View style={[styles.create, { bottom: safeAreaBottom + 16 }]}>
            <CreateButton onPress={createMatch} />
          </View>
        )}
      </View>
      {connectionStateView}
    </View>
  );
});

const CreateButton = observer(function CreateButton({ onPress }: { readonly onPress: () => void }) {
  return (
    <PressTarget style={styles.button} onPress={CallbackUtils.debounce(onPress)} testID="BUTTON_CREATE_TABLE">
      <Glyph name="md-create-sharp" size={20} color="white" />
      <Text style={[styles.label, Styles.fonts.font_16]}>{LanguageTranslations.LOBBY_CREATE}</Text>
    </PressTarget>
  );
});

const styles = StyleSheet.create({
  container: { flex: 1 },
  header: { flexDirection: 'row', alignItems: 'center', backgroundColor: Colors.text },
  create: {
    position: 'absolute',
    right: 16,
    zIndex: 3,
    borderRadius: 24,
    boxShadow: '0 2px 8px rgba(0,0,0,0.4)',
  },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 44,
    paddingHorizontal: 20,
    borderRadius: 24,
    backgroundColor: Colors.accent,
  },
  label: { color: 'white', fontWeight: '500' },
});
