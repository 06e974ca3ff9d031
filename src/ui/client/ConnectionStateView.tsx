import { observer } from 'mobx-react-lite';
import { type ComponentRef, useLayoutEffect, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { animate } from '../../platform/animation';
import { DisplayModel } from '../display/DisplayModel';
import { Colors } from '../theme/Colors';
import { Styles } from '../theme/Styles';
import type { ConnectionState } from './ConnectionState';

const texts = {
  DISCONNECTED: 'NOTIFICATION_DISCONNECTED',
  INTERNET_NOT_REACHABLE: 'NOTIFICATION_INTERNET_NOT_REACHABLE',
} as const;

interface ConnectionStateViewProps {
  readonly client: { readonly connectionState: ConnectionState };
  /**
   * The connection to the lobby or to the table. If it has been silent for too long, the server counts as
   * unreachable.
   */
  readonly room: { readonly isSilent: boolean };
}

/** A bar at the bottom of the screen. It is only shown while the internet or the server can't be reached. */
export const ConnectionStateView = observer(function ConnectionStateView({
  client: { connectionState },
  room,
}: ConnectionStateViewProps) {
  const isTold = connectionState.type === 'DISCONNECTED' || !room.isSilent;
  const type = isTold ? connectionState.type : 'INTERNET_NOT_REACHABLE';
  const bar = useRef<ComponentRef<typeof View>>(null);
  useLayoutEffect(() => {
    animate(bar.current, [{ opacity: 0 }, {}], { duration: 400, easing: 'linear' });
  }, [type]);
  if (type === 'CONNECTED' || type === 'RECONNECT') return null;
  return (
    <View ref={bar} role="status" style={styles.container}>
      <Text style={[styles.text, Styles.fonts.font_12, { marginBottom: DisplayModel.safeAreaBottom + 4 }]}>
        {LanguageTranslations[texts[type]]}
      </Text>
    </View>
  );
});

const styles = StyleSheet.create({
  container: { backgroundColor: Colors.text },
  text: { marginTop: 4, textAlign: 'center', color: Colors.onDark },
});
