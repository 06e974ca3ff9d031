import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { HeaderGroup } from '../../components/HeaderGroup';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';
import type { HeaderControlModel } from './HeaderControlModel';
import type { HeaderDisplayModel } from './HeaderDisplayModel';
import type { HeaderModel } from './HeaderModel';
import { SeatStrip } from './SeatStrip';

interface HeaderViewProps {
  readonly header: HeaderModel;
  readonly control: HeaderControlModel;
  readonly display: HeaderDisplayModel;
  /** A modal dialog also covers the header. */
  readonly dialogs?: { readonly isModal: boolean };
}

/** The top of the table: the bar with the title and, below it, the players. */
export const HeaderView = observer(function HeaderView({
  header,
  control,
  display,
  dialogs,
}: HeaderViewProps) {
  const isMounted = useRef(false);
  useEffect(() => {
    isMounted.current = true;
  }, []);
  return (
    <View style={[styles.container, Styles.styles.shadow, !dialogs?.isModal && styles.raised]}>
      <HeaderGroup {...control.headerConfig} />
      {display.isHeaderShow && (
        <SeatStrip header={header} height={display.expandedHeight} isStill={!isMounted.current} />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  container: { backgroundColor: Colors.text },
  /** Keeps the header above the cards. */
  raised: { zIndex: 1000 },
});
