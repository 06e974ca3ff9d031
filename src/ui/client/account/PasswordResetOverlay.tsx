import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { ReadingColumn } from '../../components/ReadingColumn';
import { UIButton } from '../../components/UIButton';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';
import { FormField } from './FormField';
import type { PasswordResetModel } from './PasswordResetModel';

/** The form to request a new password. */
export const PasswordResetOverlay = observer(function PasswordResetOverlay({
  form,
}: {
  readonly form: PasswordResetModel;
}) {
  const texts = LanguageTranslations;
  const email = useRef<{ focus(): void }>(null);
  const { label, isAction, callback } = form.button;
  return (
    <ReadingColumn role="form" style={styles.container}>
      <FormField
        label={texts.PASSWORD_RESET_USERNAME_PLACEHOLDER}
        value={form.username}
        onChangeText={form.setUsername}
        autoComplete="username"
        returnKey="next"
        onReturn={() => email.current?.focus()}
      />
      <FormField
        ref={email}
        label={texts.PASSWORD_RESET_EMAIL_PLACEHOLDER}
        value={form.email}
        onChangeText={form.setEmail}
        autoComplete="email"
        inputMode="email"
        returnKey={isAction ? 'go' : 'next'}
        onReturn={callback}
      />
      <Text role="status" style={[styles.status, Styles.fonts.font_14]}>
        {form.statusText}
      </Text>
      <View style={styles.button}>
        <UIButton title={label} style={isAction ? 'ORANGE' : 'PLAIN'} onPress={callback} />
      </View>
    </ReadingColumn>
  );
});

const styles = StyleSheet.create({
  container: { maxWidth: 420, paddingTop: 12 },
  status: { minHeight: 80, marginVertical: 8, color: Colors.secondary, lineHeight: 20 },
  button: { alignSelf: 'flex-end', minWidth: 140 },
});
