import { observer } from 'mobx-react-lite';
import { StyleSheet, TextInput } from 'react-native';
import { PIN_CODE_LENGTH } from '../../../common/tableRules';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { Styles } from '../../theme/Styles';

interface PinCodeViewProps {
  readonly model: {
    readonly pinCode: string;
    readonly setPinCode: (pinCode: string) => void;
  };
}

/** The input field for the PIN code of a private table. */
export const PinCodeView = observer(function PinCodeView({ model }: PinCodeViewProps) {
  const { fonts } = Styles;
  return (
    <TextInput
      style={[fonts.input, fonts.font_28, styles.input]}
      aria-label={LanguageTranslations.START_GAME_ALERT_PIN_CODE_REQUIRED_HEADER}
      value={model.pinCode}
      onChangeText={model.setPinCode}
      maxLength={PIN_CODE_LENGTH}
      inputMode="numeric"
      autoComplete="off"
      selectTextOnFocus
      autoFocus
    />
  );
});

const styles = StyleSheet.create({ input: { textAlign: 'center', padding: 8, outlineWidth: 0 } });
