import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { UIButton } from '../../components/UIButton';
import type { AlertConfig } from '../../overlay/AlertConfig';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';
import type { LobbyModel } from './LobbyModel';

interface AdminBlockProps {
  readonly lobby: Pick<LobbyModel, 'onlineUsers' | 'send'>;
  readonly alert: (config: AlertConfig) => void;
}

/** A row above the tables that only administrators see. Its own texts are not translated. */
export const AdminBlock = observer(function AdminBlock({ lobby, alert }: AdminBlockProps) {
  const announce = () =>
    alert({
      title: 'WARNING',
      text: 'This will send a server restart announcement to every room. Proceed?',
      cancelButton: { label: LanguageTranslations.BUTTON_CANCEL },
      okButton: {
        label: LanguageTranslations.BUTTON_OK,
        callback: () => lobby.send({ type: 'RESTART_IMMINENT' }),
      },
    });
  return (
    <View style={styles.container}>
      <View style={styles.button}>
        <UIButton style="DANGER" title="Announce restart" onPress={announce} />
      </View>
      <Text style={[styles.text, Styles.fonts.font_14]}>Online: {lobby.onlineUsers}</Text>
    </View>
  );
});

const styles = StyleSheet.create({
  container: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 8, backgroundColor: 'white' },
  button: { width: 220 },
  text: { color: Colors.text },
});
