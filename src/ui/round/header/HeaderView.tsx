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
  /** A modal one covers the header, too. */
  readonly dialogs?: { readonly isModal: boolean };
}

/** The top of the table: what is played, and below it the seats. */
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
  /** Above the cards. */
  raised: { zIndex: 1000 },
});
