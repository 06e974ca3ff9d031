import { observer } from 'mobx-react-lite';
import { type ComponentRef, type Ref, useImperativeHandle, useRef } from 'react';
import { StyleSheet, Text, TextInput, type TextInputProps, View } from 'react-native';
import { InfoButton } from '../../components/InfoButton';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';

interface FormFieldProps extends Pick<TextInputProps, 'value' | 'onChangeText' | 'autoComplete' | 'onFocus'> {
  readonly ref?: Ref<{ focus(): void }>;
  readonly label: string;
  /** The kind of text that belongs in the field. On-screen keyboards and password managers adapt to it. */
  readonly inputMode?: 'text' | 'email';
  readonly isSecret?: boolean;
  readonly maxLength?: number;
  /** Whether the Return key goes to the next field or sends the form. On-screen keyboards label it so. */
  readonly returnKey: 'next' | 'go';
  readonly onReturn: () => void;
  readonly error?: string | undefined;
  /** A text that is shown below the field if there is no error. */
  readonly note?: string | undefined;
  /** Shows an explanation of the field. Without this function, the field has no info button. */
  readonly onInfo?: (() => void) | undefined;
}

/** A text field of a form, with room below it for an error or a note. */
export const FormField = observer(function FormField({
  ref,
  label,
  isSecret = false,
  returnKey,
  onReturn,
  error,
  note,
  onInfo,
  ...input
}: FormFieldProps) {
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  useImperativeHandle(ref, () => ({ focus: () => field.current?.focus() }));
  return (
    <View>
      <View style={styles.row}>
        <TextInput
          ref={field}
          {...input}
          aria-label={label}
          placeholder={label}
          placeholderTextColor={Colors.muted}
          secureTextEntry={isSecret}
          autoCapitalize="none"
          autoCorrect={false}
          spellCheck={false}
          enterKeyHint={returnKey}
          submitBehavior="submit"
          onSubmitEditing={onReturn}
          style={[
            Styles.fonts.input,
            styles.input,
            !Styles.isBigger && styles.thin,
            error !== undefined && styles.wrong,
          ]}
        />
        {onInfo && <InfoButton subject={label} onInfo={onInfo} />}
      </View>
      <Text
        numberOfLines={2}
        role="status"
        style={[styles.note, Styles.fonts.font_12, error && styles.error]}
      >
        {error ?? note ?? ''}
      </Text>
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  input: { flex: 1, minWidth: 0, minHeight: 46 },
  thin: { fontWeight: '300' },
  wrong: { borderBottomColor: Colors.danger },
  note: { minHeight: 20, paddingTop: 3, color: Colors.muted },
  error: { color: '#C62828' },
});
