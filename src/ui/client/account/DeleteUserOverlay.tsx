import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { Glyph } from '../../components/Glyph';
import { PressTarget } from '../../components/PressTarget';
import { ReadingColumn } from '../../components/ReadingColumn';
import { UIButton } from '../../components/UIButton';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';
import { DELETE_REASONS, type DeleteReason, type DeleteUserModel } from './DeleteUserModel';

interface DeleteUserOverlayProps {
  readonly model: DeleteUserModel;
  readonly onConfirm: () => void;
  readonly onClose: () => void;
}

const LABELS = {
  interest: 'ALERT_DELETE_USER_VARIANT_INTEREST',
  price: 'ALERT_DELETE_USER_VARIANT_PRICE',
  expectations: 'ALERT_DELETE_USER_VARIANT_EXPECTATIONS',
  other: 'ALERT_DELETE_USER_VARIANT_OTHER',
} as const satisfies Record<DeleteReason, string>;

/** Explains what deleting an account means, asks for the reason, and lets the user confirm. */
export const DeleteUserOverlay = observer(function DeleteUserOverlay({
  model: { reason, setReason },
  onConfirm,
  onClose,
}: DeleteUserOverlayProps) {
  const texts = LanguageTranslations;
  const { font_16 } = Styles.fonts;
  return (
    <ReadingColumn>
      <Text style={[styles.text, font_16]}>{texts.ALERT_DELETE_USER_TEXT}</Text>
      <View role="radiogroup">
        {DELETE_REASONS.map((code) => (
          <PressTarget
            key={code}
            role="radio"
            aria-checked={code === reason}
            style={styles.row}
            onPress={() => setReason(code)}
          >
            <Glyph
              name={code === reason ? 'radio-button-on' : 'radio-button-off'}
              size={24}
              color={Colors.text}
            />
            <Text style={[styles.text, font_16]}>{texts[LABELS[code]]}</Text>
          </PressTarget>
        ))}
      </View>
      <View style={styles.buttons}>
        <UIButton title={texts.BUTTON_CONTINUE} style="DANGER" isSingleUse onPress={onConfirm} />
        <UIButton title={texts.BUTTON_CLOSE} style="LIGHT" isSingleUse onPress={onClose} />
      </View>
    </ReadingColumn>
  );
});

const styles = StyleSheet.create({
  text: { color: Colors.text, lineHeight: 22 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 48 },
  buttons: { gap: 12, marginTop: 24, alignSelf: 'center', width: 240, maxWidth: '100%' },
});
